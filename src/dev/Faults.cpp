#include "dev/Faults.h"

#include "engine/object/Scene.h"
#include "engine/type/Log.h"
#include "engine/ui/text/Text.h"
#include "text/I18N.h"

static std::vector<std::string> logged;

std::vector<std::string> Faults::Logged() {
  [[maybe_unused]] static const int listener = Log::Listen([](const Log::Entry& entry) {
    if (entry.Type != LogType::Log && entry.Type != LogType::Warning) logged.push_back(entry.Text);
  });
  return std::exchange(logged, {});
}

/// Some pages take keys and texts alike, and look both up.
static bool IsMissingKey(const std::string& shown) {
  if (!I18N::Missing.contains(shown) || shown.find(' ') != shown.npos) return false;
  if (std::ranges::none_of(shown, [](unsigned char c) { return std::isalpha(c) != 0; })) return false;
  if (std::ranges::any_of(shown, [](unsigned char c) { return c >= 0x80; })) return false;  // Chinese has no spaces
  return std::ranges::none_of(I18N::Texts(), [&](const auto& text) { return text.second == shown; });
}

std::vector<std::string> Faults::KeysShown() {
  std::vector<std::string> keys;
  if (I18N::Missing.empty()) return keys;
  const auto canvas = FindObject("Canvas");
  if (!canvas) return keys;
  for (const auto& text : canvas->GetAllInChildren<Text>()) {
    if (IsMissingKey(text->Content)) keys.push_back(text->Content);
  }
  return keys;
}
