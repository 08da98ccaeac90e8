#include "engine/text/Text.h"

static std::string Shortest(double value, int digits) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  char text[32];
  std::snprintf(text, sizeof text, "%.*G", digits, value);
  return text;
}

/// Rounds the decimal digits themselves, since 2.25 and 1.005 have no exact binary form to round.
static std::string Fixed(double value, int decimals, int digits) {
  if (!std::isfinite(value)) return Shortest(value, digits);
  char scientific[40];
  std::snprintf(scientific, sizeof scientific, "%.*e", digits - 1, std::abs(value));
  std::string number;  // all digits, the decimal point behind the first `whole` of them
  number += scientific[0];
  number.append(scientific + 2, digits - 1);
  int whole = std::atoi(std::strchr(scientific, 'e') + 1) + 1;
  if (whole < 1) {
    number.insert(0, 1 - whole, '0');
    whole = 1;
  }
  const size_t length = whole + decimals;
  const bool roundsUp = length < number.size() && number[length] >= '5';
  number.resize(length, '0');
  if (roundsUp) {
    size_t i = length;
    while (i > 0 && number[i - 1] == '9') number[--i] = '0';
    if (i > 0) {
      ++number[i - 1];
    } else {
      number.insert(0, 1, '1');
      ++whole;
    }
  }
  const bool isZero = number.find_first_not_of('0') == std::string::npos;
  if (decimals > 0) number.insert(whole, 1, '.');
  return value < 0 && !isZero ? "-" + number : number;
}

std::string NumberText(float value) { return Shortest(value, 7); }
std::string NumberText(double value) { return Shortest(value, 15); }
std::string FixedText(float value, int decimals) { return Fixed(value, decimals, 7); }
std::string FixedText(double value, int decimals) { return Fixed(value, decimals, 15); }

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
    const auto first = static_cast<unsigned char>(text[i++]);
    const int more = first < 0x80                    ? 0
                     : first >= 0xC2 && first < 0xE0 ? 1
                     : first >= 0xE0 && first < 0xF0 ? 2
                     : first >= 0xF0 && first < 0xF5 ? 3
                                                     : -1;
    char32_t c = more == 0 ? first : more > 0 ? first & (0x3F >> more) : 0xFFFD;
    for (int k = 0; k < more; k++) {
      if (i == text.size() || (text[i] & 0xC0) != 0x80) {
        c = 0xFFFD;
        break;
      }
      c = c << 6 | (text[i++] & 0x3F);
    }
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    if (more > 0 && c != 0xFFFD && (c < smallest[more] || c > 0x10FFFF || (c >= 0xD800 && c < 0xE000))) c = 0xFFFD;
    if (c < 0x10000) {
      result += static_cast<char16_t>(c);
    } else {
      result += static_cast<char16_t>(0xD800 + ((c - 0x10000) >> 10));
      result += static_cast<char16_t>(0xDC00 + ((c - 0x10000) & 0x3FF));
    }
  }
  return result;
}
