#include "ui/widgets/buttons/TextComponentUtils.h"

#include "engine/object/Clock.h"
#include "engine/text/Letters.h"

float TextComponentUtils::GetPreferredWidth(const Ref<Text>& textComponent, const std::string& text) {
  return textComponent ? textComponent->PreferredWidth(text) : 0;
}

std::string TextComponentUtils::GetTextEllipsis(const Ref<Text>& textComponent, const std::string& text,
                                                float maxWidth) {
  if (GetPreferredWidth(textComponent, text) <= maxWidth) return text;
  const auto next = [&](size_t at) { return NextLetter(text, at); };
  // The letter after the cut leaves room for the dots.
  size_t end = 0;
  while (end < text.size() && GetPreferredWidth(textComponent, text.substr(0, next(next(end)))) <= maxWidth) {
    end = next(end);
  }
  return end == text.size() ? text : text.substr(0, end) + "...";
}

void TextEllipsisAnimation::Awake() { Text = Get<::Text>(); }
void TextEllipsisAnimation::Update() {
  static constexpr const char* frames[] = {"     ", ".    ", "..   ", "... ", ".... "};
  _ellipsisValue += Clock::Frame();
  Text->Content = frames[static_cast<int>(_ellipsisValue) % 5];
}
