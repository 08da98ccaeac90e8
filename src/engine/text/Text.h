#pragma once
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/type/Value.h"

// Texts as files hold them: the same in every locale, with a decimal point. `NumberSigns` is for what players read.

// ---------------------------------------------------------------- numbers

/// The shortest text with up to 7 (float) or 15 (double) digits: "0.1", "1E-05", "Infinity". Never "-0".
std::string NumberText(float value);
std::string NumberText(double value);
/// A fixed number of decimals, rounded from those 7 or 15 digits, halves away from zero: 2.25 gives "2.3".
std::string FixedText(float value, int decimals);
std::string FixedText(double value, int decimals);
/// Reads a whole number: blanks around, one sign, digits. Floats also have point and exponent, and "," is skipped.
/// Empty when the text is no number, or none that fits.
template <class T>
std::optional<T> ParseNumber(std::string_view text) {
  const auto number = ParseNumber<int64_t>(text);
  return number && std::in_range<T>(*number) ? std::optional(static_cast<T>(*number)) : std::nullopt;
}
template <>
std::optional<int64_t> ParseNumber(std::string_view text);
template <>
std::optional<float> ParseNumber(std::string_view text);
template <>
std::optional<double> ParseNumber(std::string_view text);
/// Rounds to a number of decimals, halves to the even neighbour: 2.5 gives 2.
double Round(double value, int decimals = 0);

// ---------------------------------------------------------------- placeholders

/// Puts the values in the places of "{0}", "{1}". "{0,5}" fills up with blanks on the left, "{0,-5}" on the right.
/// Numbers and dates take a form after a colon; its letter may be a small one:
///   D2      at least 2 digits               X2         the same, hexadecimal
///   F2, F   2 decimals                      N0, #,##0  thousands apart: "1,234,567"
///   00      at least 2 digits, no decimals  0.0#       at least 1 decimal, at most 2
///   0%, P0  a share in hundredths: "50%"    +0         also with the sign of a positive number
///   yyyy-MM-dd HH:mm:ss                   see DateTime
/// "{{" and "}}" stand for braces. Throws FormatError for a stray brace and for a value that is missing.
std::string Format(std::string_view text, std::span<const Value> values);
template <class T>
concept OneValue = !std::convertible_to<const T&, std::span<const Value>>;
template <OneValue... A>
std::string Format(std::string_view text, const A&... values) {
  const auto toValue = []<class T>(const T& v) {
    if constexpr (std::constructible_from<Value, const T&>) {
      return Value(v);
    } else {
      return ToValue(v);
    }
  };
  const Value list[] = {toValue(values)..., Value()};
  return Format(text, std::span(list, sizeof...(A)));
}

// ---------------------------------------------------------------- 16-bit units

/// The game counts 16-bit units wherever it measures, cuts or hashes a text: the text is converted for that only.
/// Invalid bytes become U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

// ---------------------------------------------------------------- parts

/// Without the blanks around it.
std::string_view Trim(std::string_view text);
/// The parts between the separators, empty ones too: an empty text has one empty part.
std::vector<std::string_view> Split(std::string_view text, char separator);
/// Forbidden for a temporary text, which its parts would outlive.
template <std::same_as<std::string> T>
void Split(T&& text, char separator) = delete;
/// Whether two texts differ in the case of Latin letters at most.
bool EqualsAnyCase(std::string_view a, std::string_view b);
/// Where an error lies in a file: "line 3, column 17".
std::string PlaceOf(std::string_view text, size_t offset);
