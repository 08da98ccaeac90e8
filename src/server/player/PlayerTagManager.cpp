#include "server/player/PlayerTagManager.h"

#include "engine/text/Text.h"

/// What may stand for each digit; no character is there twice. Players have tags made of it: it stays as it is.
static constexpr std::string_view kCharacters[] = {"7QX",  "3AKZ", "0M",  "8BHTW", "1EP",
                                                   "6CRY", "9DV",  "2FN", "5GJ",   "4LU"};

std::string PlayerTagManager::Encode(int id, int length) {
  std::string tag = Format("{0:D" + std::to_string(length) + "}", static_cast<unsigned>(id));
  unsigned pick = static_cast<unsigned>(id) + 3;
  for (char& digit : tag) {
    const std::string_view characters = kCharacters[digit - '0'];
    digit = characters[pick % characters.size()];
    pick += 5;
  }
  return tag;
}

int PlayerTagManager::Decode(const std::string& playTag) {
  std::string digits = playTag;
  for (char& character : digits) {
    const auto* found = std::ranges::find_if(kCharacters, [&](auto all) { return all.find(character) != all.npos; });
    if (found == std::end(kCharacters)) return 0;
    character = static_cast<char>('0' + (found - kCharacters));
  }
  return ParseNumber<int>(digits).value_or(0);
}
