#include "ui/hud/KeyNames.h"

#include "engine/input/Input.h"
#include "engine/ui/text/Text.h"
#include "text/LanguageManager.h"

void KeyNames::OnEnable() {
  std::string names;
  const bool isName = std::ranges::any_of(Keys, [](char c) { return c >= 'a' && c <= 'z'; });
  for (const char c : Keys) {
    const bool isPlace = !isName && c >= 'A' && c <= 'Z';
    names += isPlace ? Input::LetterAt(static_cast<Key>(static_cast<int>(Key::A) + c - 'A')) : std::string(1, c);
  }
  if (const std::string local = "Key" + Keys; isName && LanguageManager::ContainsKey(local)) {
    names = LanguageManager::GetValue(local);
  }
  Get<Text>()->Content = !Button.empty() && Input::PlaysWithController() ? Button : names;
}
