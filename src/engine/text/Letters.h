#pragma once
#include <string>
#include <string_view>

// The letters of a UTF-8 text, each of one to four bytes. Places are numbers of bytes, and may be behind the last one.

/// The beginning of the letter that has this byte: texts are cut there only.
size_t LetterStart(std::string_view text, size_t place);
/// At the end it stays there; the other one at the beginning.
size_t NextLetter(std::string_view text, size_t place);
size_t PreviousLetter(std::string_view text, size_t place);

/// Reads the letter at this place and goes on behind it. What is no valid text becomes U+FFFD.
char32_t TakeLongLetter(std::string_view text, size_t& place);
inline char32_t TakeLetter(std::string_view text, size_t& place) {
  return static_cast<signed char>(text[place]) >= 0 ? text[place++] : TakeLongLetter(text, place);
}

/// Of any language, whatever the system's own is.
std::string InSmallLetters(std::string_view text);
std::string InCapitals(std::string_view text);
