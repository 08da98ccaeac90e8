#pragma once
#include <string>
#include <string_view>

// The letters of a UTF-8 text, each of one to four bytes. Places are numbers of bytes, and may be behind the last one.

/// Where the letter begins that the byte at `place` belongs to: texts are cut at such places only.
size_t LetterStart(std::string_view text, size_t place);
/// The place of the next letter, or the text's end; and that of the previous one, or 0.
size_t NextLetter(std::string_view text, size_t place);
size_t PreviousLetter(std::string_view text, size_t place);

/// Reads the letter at this place and goes on behind it. Invalid bytes become U+FFFD.
char32_t TakeLongLetter(std::string_view text, size_t& place);
inline char32_t TakeLetter(std::string_view text, size_t& place) {
  return static_cast<signed char>(text[place]) >= 0 ? text[place++] : TakeLongLetter(text, place);
}

/// Work for every language, whatever the system's own is.
std::string InSmallLetters(std::string_view text);
std::string InCapitals(std::string_view text);
