#include "engine/text/Letters.h"

#include <cwctype>

#include "engine/text/Text.h"

/// Whether a letter that has begun before goes on here.
static bool GoesOn(std::string_view text, size_t place) { return place < text.size() && (text[place] & 0xC0) == 0x80; }

size_t LetterStart(std::string_view text, size_t place) {
  while (place > 0 && GoesOn(text, place)) place--;
  return place;
}
size_t NextLetter(std::string_view text, size_t place) {
  if (place < text.size()) place++;
  while (GoesOn(text, place)) place++;
  return place;
}
size_t PreviousLetter(std::string_view text, size_t place) { return place > 0 ? LetterStart(text, place - 1) : 0; }

char32_t TakeLongLetter(std::string_view text, size_t& place) {
  constexpr char32_t kWrong = 0xFFFD;
  const auto first = static_cast<unsigned char>(text[place++]);
  if (first < 0xC2 || first > 0xF4) return kWrong;
  const int more = first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
  char32_t letter = first & (0x3F >> more);
  for (int i = 0; i < more; i++) {
    if (!GoesOn(text, place)) return kWrong;
    letter = letter << 6 | (text[place++] & 0x3F);
  }
  constexpr char32_t kSmallest[] = {0, 0x80, 0x800, 0x10000};
  const bool isHalfPair = letter >= 0xD800 && letter < 0xE000;
  return letter < kSmallest[more] || letter > 0x10FFFF || isHalfPair ? kWrong : letter;
}

static std::string Changed(std::string_view text, wint_t (*change)(wint_t, locale_t)) {
  static const locale_t allLanguages = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  std::u16string units = ToUtf16(text);
  for (char16_t& unit : units) unit = static_cast<char16_t>(change(unit, allLanguages));
  return ToUtf8(units);
}
std::string InSmallLetters(std::string_view text) { return Changed(text, towlower_l); }
std::string InCapitals(std::string_view text) { return Changed(text, towupper_l); }
