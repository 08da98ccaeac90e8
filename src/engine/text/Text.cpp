#include "engine/text/Text.h"

#include <charconv>

#include "engine/text/DateTime.h"
#include "engine/text/Letters.h"
#include "engine/text/NumberSigns.h"
#include "engine/type/Error.h"

// ---------------------------------------------------------------- numbers

static std::string Shortest(double value, int digits) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  if (value == 0) return "0";
  char text[32];
  char* const end = std::to_chars(text, std::end(text), value, std::chars_format::general, digits).ptr;
  std::replace(text, end, 'e', 'E');
  return {text, end};
}

/// Puts decimals behind a text of digits, or takes some away: halves are rounded away from zero. `whole` digits stand
/// before the point.
static std::string RoundDigits(std::string digits, int whole, int decimals, bool negative) {
  if (whole < 1) {
    digits.insert(0, 1 - whole, '0');
    whole = 1;
  }
  const size_t length = whole + decimals;
  const bool roundsUp = length < digits.size() && digits[length] >= '5';
  digits.resize(length, '0');
  if (roundsUp) {
    size_t i = length;
    while (i > 0 && digits[i - 1] == '9') digits[--i] = '0';
    if (i > 0) {
      ++digits[i - 1];
    } else {
      digits.insert(0, 1, '1');
      ++whole;
    }
  }
  const bool isZero = digits.find_first_not_of('0') == std::string::npos;
  if (decimals > 0) digits.insert(whole, 1, '.');
  return negative && !isZero ? "-" + digits : digits;
}

/// Rounds the decimal digits themselves, since 2.25 and 1.005 have no exact binary form to round.
static std::string Fixed(double value, int decimals, int digits) {
  if (!std::isfinite(value)) return Shortest(value, digits);
  char scientific[40];  // "2.25000000000000e+00"
  const char* end =
      std::to_chars(scientific, std::end(scientific), std::abs(value), std::chars_format::scientific, digits - 1).ptr;
  std::string number(scientific, 1);
  number.append(scientific + 2, digits - 1);
  const char* exponent = scientific + digits + 2;
  if (*exponent == '+') exponent++;
  int power = 0;
  std::from_chars(exponent, end, power);
  return RoundDigits(number, power + 1, decimals, value < 0);
}

std::string NumberText(float value) { return Shortest(value, 7); }
std::string NumberText(double value) { return Shortest(value, 15); }
std::string FixedText(float value, int decimals) { return Fixed(value, decimals, 7); }
std::string FixedText(double value, int decimals) { return Fixed(value, decimals, 15); }

template <>
std::optional<int64_t> ParseNumber(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  int64_t number;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

template <class T>
static std::optional<T> ParseDecimal(std::string_view text) {
  text = Trim(text);
  std::string ungrouped;
  if (text.find(',') != text.npos) {
    ungrouped = text;
    std::erase(ungrouped, ',');
    text = ungrouped;
  }
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  // The standard library would also read "inf" and "nan".
  if (text.find_first_not_of("-.0123456789eE+") != text.npos) return {};
  T number;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}
template <>
std::optional<float> ParseNumber(std::string_view text) {
  return ParseDecimal<float>(text);
}
template <>
std::optional<double> ParseNumber(std::string_view text) {
  return ParseDecimal<double>(text);
}

double Round(double value, int decimals) {
  const double scale = std::pow(10.0, decimals);
  const double scaled = value * scale;
  return std::isfinite(scaled) ? std::nearbyint(scaled) / scale : value;
}

// ---------------------------------------------------------------- placeholders

static std::string FixedText(const Value& value, int decimals) {
  if (const float* number = value.Peek<float>()) return FixedText(*number, decimals);
  if (const double* number = value.Peek<double>()) return FixedText(*number, decimals);
  std::string text = std::to_string(*value.To<int64_t>());
  return decimals > 0 ? text + "." + std::string(decimals, '0') : text;
}

/// Fills up with zeros to so many digits before the point. If none are asked for, a single zero there is removed.
static void FillDigits(std::string& number, size_t digits) {
  const size_t sign = number.starts_with('-');
  const size_t length = std::min(number.find('.'), number.size()) - sign;
  if (length < digits) number.insert(sign, digits - length, '0');
  if (digits == 0 && length == 1 && number[sign] == '0') number.erase(sign, 1);
}

/// "1234567.5" with the signs of a language: "1.234.567,5".
static void Spell(std::string& number, const NumberSigns& signs) {
  if (number.find_first_not_of("+-.0123456789") != number.npos) return;  // "Infinity", "1E+20"
  const size_t first = number.find_first_not_of("+-");
  const size_t point = std::min(number.find('.'), number.size());
  if (point < number.size()) number.replace(point, 1, signs.Point);
  if (point - first < signs.LeastDigits) return;
  for (size_t at = point; at > first + 3;) number.insert(at -= 3, signs.Group);
}

static std::string HexadecimalText(const Value& value, bool inCapitals) {
  uint64_t bits = *value.To<int64_t>();
  // A negative number shows the bits of its own width.
  if (value.Kind() == ValueKind::Int32) bits &= 0xFFFFFFFF;
  if (value.Kind() == ValueKind::Int16) bits &= 0xFFFF;
  char text[16];
  char* const end = std::to_chars(text, std::end(text), bits, 16).ptr;
  if (inCapitals)
    std::transform(text, end, text, [](char c) { return c >= 'a' ? static_cast<char>(c - 'a' + 'A') : c; });
  return {text, end};
}

static bool IsNumber(const Value& value) {
  switch (value.Kind()) {
    case ValueKind::Byte:
    case ValueKind::Int16:
    case ValueKind::Int32:
    case ValueKind::Int64:
    case ValueKind::Float:
    case ValueKind::Double:
    case ValueKind::Enumeration:
      return true;
    default:
      return false;
  }
}

static Value Hundredths(const Value& share) {
  if (const float* number = share.Peek<float>()) return *number * 100;
  return share.To(0.0) * 100;
}

static constexpr NumberSigns kPlainSigns;

/// "00", "0.#", "0.0#", "#,##0": as many decimals as there are places, without the zeros that only fill a "#". "," sets
/// the thousands apart, "+" asks for the sign of positive numbers, too, and "%" turns a share into hundredths.
static std::string PatternText(const Value& value, const std::string_view form, const NumberSigns* language) {
  const bool hasSign = form.starts_with('+'), isShare = form.ends_with('%');
  const std::string_view pattern = form.substr(hasSign, form.size() - hasSign - isShare);
  const size_t point = std::min(pattern.find('.'), pattern.size());
  std::string whole(pattern.substr(0, point));
  const bool isGrouped = !whole.starts_with(',') && !whole.ends_with(',') && std::erase(whole, ',') > 0;
  const size_t digits = std::ranges::count(whole, '0');
  const std::string_view decimals = pattern.substr(std::min(point + 1, pattern.size()));
  const size_t needed = std::min(decimals.find('#'), decimals.size());
  if (whole.empty() || whole != std::string(whole.size() - digits, '#') + std::string(digits, '0') ||
      decimals.find_first_not_of('#', needed) != decimals.npos ||
      decimals.substr(0, needed).find_first_not_of('0') != decimals.npos) {
    throw FormatError("Numbers have no form \"" + std::string(form) + "\".");
  }
  std::string number = FixedText(isShare ? Hundredths(value) : value, static_cast<int>(decimals.size()));
  for (size_t optional = decimals.size() - needed; optional > 0 && number.ends_with('0'); optional--) number.pop_back();
  if (number.ends_with('.')) number.pop_back();
  FillDigits(number, digits);
  if (isGrouped || (language && digits < 2)) Spell(number, language ? *language : kPlainSigns);
  if (isShare) number += language ? language->Percent : "%";
  return hasSign && !number.starts_with('-') ? "+" + number : number;
}

/// The most digits or columns that a text may ask for, since scripts and content write such texts, too.
static constexpr int kMostPlaces = 1000;

static std::string FormText(const Value& value, std::string_view form, const NumberSigns* language) {
  if (const auto* record = value.Peek<Record>(); record && *record->Class == typeid(DateTime) && !form.empty()) {
    return static_cast<const DateTime*>(record->Data.get())->ToString(form);
  }
  if (!IsNumber(value)) return value.Text();

  // "N2" or "n2"; "N" alone has the usual two decimals.
  const bool isLetter = form.size() == 1;
  int places = 0;
  const char* end = form.data() + form.size();
  const bool hasPlaces = form.size() > 1 && std::from_chars(form.data() + 1, end, places).ptr == end && places >= 0 &&
                         places <= kMostPlaces;
  const int decimals = isLetter ? 2 : places;
  std::string number;
  switch (isLetter || hasPlaces ? form.front() : '\0') {
    case 'D':
    case 'd':
      number = FixedText(value, 0);
      FillDigits(number, std::max(places, 1));
      return number;
    case 'X':
    case 'x':
      number = HexadecimalText(value, form.front() == 'X');
      FillDigits(number, std::max(places, 1));
      return number;
    case 'F':
    case 'f':
      number = FixedText(value, decimals);
      break;
    case 'N':
    case 'n':
      number = FixedText(value, decimals);
      if (!language) language = &kPlainSigns;
      break;
    case 'P':
    case 'p':
      number = FixedText(Hundredths(value), decimals);
      if (!language) language = &kPlainSigns;
      Spell(number, *language);
      return number + std::string(language->Percent);
    default:
      if (!form.empty()) return PatternText(value, form, language);
      number = value.Text();
  }
  if (language) Spell(number, *language);
  return number;
}

/// One placeholder without its braces: "0", "0,-50", "0:D2".
static std::string FillPlaceholder(std::string_view placeholder, std::span<const Value> values,
                                   const NumberSigns* language) {
  const size_t colon = std::min(placeholder.find(':'), placeholder.size());
  const std::vector<std::string_view> place = Split(placeholder.substr(0, colon), ',');
  const auto index = ParseNumber<size_t>(place[0]);
  const auto width = place.size() > 1 ? ParseNumber<int>(place[1]) : 0;
  if (!index || !width || *width < -kMostPlaces || *width > kMostPlaces || place.size() > 2) {
    throw FormatError("\"{" + std::string(placeholder) + "}\" is no placeholder.");
  }
  if (*index >= values.size()) {
    throw FormatError("The text has a place for value " + std::string(place[0]) + ", but there are only " +
                      std::to_string(values.size()) + " values.");
  }

  const size_t form = std::min(colon + 1, placeholder.size());
  std::string text = FormText(values[*index], placeholder.substr(form), language);
  if (*width != 0) {
    const size_t length = ToUtf16(text).size();
    const size_t wanted = std::abs(*width);
    if (length < wanted) text.insert(*width > 0 ? 0 : text.size(), wanted - length, ' ');
  }
  return text;
}

static std::string Fill(std::string_view text, std::span<const Value> values, const NumberSigns* language) {
  std::string result;
  for (size_t i = 0; i < text.size(); i++) {
    const char c = text[i];
    if (c != '{' && c != '}') {
      result += c;
    } else if (i + 1 < text.size() && text[i + 1] == c) {
      result += c;
      i++;
    } else {
      const size_t end = c == '{' ? text.find('}', i) : text.npos;
      if (end == text.npos) throw FormatError("A brace stands alone in \"" + std::string(text) + "\".");
      result += FillPlaceholder(text.substr(i + 1, end - i - 1), values, language);
      i = end;
    }
  }
  return result;
}

std::string Format(std::string_view text, std::span<const Value> values) { return Fill(text, values, nullptr); }
std::string Format(std::string_view text, std::span<const Value> values, const NumberSigns& signs) {
  return Fill(text, values, &signs);
}

// ---------------------------------------------------------------- 16-bit units

static void AppendUtf8(std::string& text, char32_t c) {
  if (c < 0x80) {
    text += static_cast<char>(c);
  } else if (c < 0x800) {
    text += {static_cast<char>(0xC0 | c >> 6), static_cast<char>(0x80 | (c & 0x3F))};
  } else if (c < 0x10000) {
    text += {static_cast<char>(0xE0 | c >> 12), static_cast<char>(0x80 | (c >> 6 & 0x3F)),
             static_cast<char>(0x80 | (c & 0x3F))};
  } else {
    text += {static_cast<char>(0xF0 | c >> 18), static_cast<char>(0x80 | (c >> 12 & 0x3F)),
             static_cast<char>(0x80 | (c >> 6 & 0x3F)), static_cast<char>(0x80 | (c & 0x3F))};
  }
}

std::string ToUtf8(std::u16string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); i++) {
    char32_t c = text[i];
    const bool pair = c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && text[i + 1] >= 0xDC00 && text[i + 1] < 0xE000;
    if (pair) {
      c = 0x10000 + ((c - 0xD800) << 10) + (text[++i] - 0xDC00);
    } else if (c >= 0xD800 && c < 0xE000) {
      c = 0xFFFD;
    }
    AppendUtf8(result, c);
  }
  return result;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string result;
  for (size_t i = 0; i < text.size();) {
    const char32_t c = TakeLetter(text, i);
    if (c < 0x10000) {
      result += static_cast<char16_t>(c);
    } else {
      result += static_cast<char16_t>(0xD800 + ((c - 0x10000) >> 10));
      result += static_cast<char16_t>(0xDC00 + ((c - 0x10000) & 0x3FF));
    }
  }
  return result;
}

// ---------------------------------------------------------------- parts

std::string_view Trim(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n\v\f";
  const size_t first = text.find_first_not_of(blanks);
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  for (size_t at; (at = text.find(separator)) != text.npos; text.remove_prefix(at + 1)) {
    parts.push_back(text.substr(0, at));
  }
  parts.push_back(text);
  return parts;
}

bool EqualsAnyCase(std::string_view a, std::string_view b) {
  const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 'a' - 'A') : c; };
  return std::ranges::equal(a, b, {}, lower, lower);
}

std::string PlaceOf(std::string_view text, size_t offset) {
  const std::string_view before = text.substr(0, offset);
  const size_t lineStart = before.rfind('\n') + 1;  // 0 in the first line
  const auto line = std::ranges::count(before, '\n') + 1;
  return "line " + std::to_string(line) + ", column " + std::to_string(ToUtf16(before.substr(lineStart)).size() + 1);
}
