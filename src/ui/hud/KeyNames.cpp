#include "ui/hud/KeyNames.h"

#include "engine/input/Input.h"
#include "engine/ui/text/Text.h"
#include "text/LanguageManager.h"

void KeyNames::OnEnable() { Get<Text>()->Content = Of(Keys, Button); }

std::string KeyNames::Of(const std::string& keys, const std::string& button) {
  if (!button.empty() && Input::PlaysWithController()) return button;
  std::string names;
  const bool isName = std::ranges::any_of(keys, [](char c) { return c >= 'a' && c <= 'z'; });
  for (const char c : keys) {
    const bool isPlace = !isName && c >= 'A' && c <= 'Z';
    names += isPlace ? Input::LetterAt(static_cast<Key>(static_cast<int>(Key::A) + c - 'A')) : std::string(1, c);
  }
  const std::string local = "Key" + keys;
  return isName && LanguageManager::ContainsKey(local) ? LanguageManager::GetValue(local) : names;
}
