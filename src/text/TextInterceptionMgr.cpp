/*
 * Cuts a text that is too wide for its line at a letter and ends it in dots. The other fitting
 * calls only work out a width or a size and pass it to the four-argument InterceptionText, which
 * also leaves its style behind. GetPreferredWidth and GetPreferredHeight measure in that style, so
 * a fitting call in the wanted font and size must come first.
 */
#include "text/TextInterceptionMgr.h"

#include "engine/ui/text/TextBlock.h"

// Overwritten on each fit, even when the text comes back uncut; GetTextPreferredRectSize leaves it
// alone.
static TextStyle style;  // of the last text that was fitted

std::string TextInterceptionMgr::InterceptionText(const std::string& text, float rectWidth, int fontSize, int font) {
  static const std::string ellipsis = "...";
  static TextBlock block;  // keeps its memory
  style = {font, static_cast<float>(fontSize)};
  block.Set(text, style, 0, true);
  if (!IsOverSize(rectWidth, block.Size.x)) return text;

  // The dots take their share first, so the result still fits. With a width of 100 and dots of 12,
  // the first letter that ends beyond 88 is dropped with all that follows it.
  const float room = rectWidth - MeasureText(ellipsis, style).x;
  for (const TextBlock::Letter& letter : block.Letters) {
    if (letter.X + letter.Advance > room) return text.substr(0, letter.Offset) + ellipsis;
  }
  return text;  // nothing to be seen, in a place without any width
}

std::string TextInterceptionMgr::InterceptionRichText(const std::string& text, float rectWidth, int fontSize,
                                                      int font) {
  return InterceptionText(text, rectWidth, fontSize, font);
}

void TextInterceptionMgr::InterceptionText(Text& label) {
  const std::string& text = label.Content;
  label.Content = InterceptionText(text, label.PreferredWidth(text), static_cast<int>(label.Style.Get().Size), 0);
}

bool TextInterceptionMgr::NeedsEllipsis(const Text& label) {
  return IsOverSize(label.Box().Size().x, label.PreferredWidth(label.Content.Get()));
}
bool TextInterceptionMgr::IsOverSize(float textBoxWidth, float preferredWidth) { return textBoxWidth < preferredWidth; }

std::string TextInterceptionMgr::InterceptionTextToChars(const std::string& text, int fontSize, int chineseCharNum,
                                                         int font) {
  // Size 24 and 5 characters give a width of 120.
  return InterceptionText(text, static_cast<float>(fontSize * chineseCharNum), fontSize, font);
}

glm::vec2 TextInterceptionMgr::GetTextPreferredRectSize(const std::string& text, float rectWidth, int fontSize,
                                                        int font, float lineSpace) {
  constexpr float slack = 2;  // below the last line
  TextBlock block;
  // The width is returned as it was given; only the height is measured.
  block.Set(text, {font, static_cast<float>(fontSize), lineSpace}, rectWidth, true);
  return {rectWidth, block.Size.y + slack};
}

float TextInterceptionMgr::GetPreferredWidth(const std::string& text) { return MeasureText(text, style).x; }
float TextInterceptionMgr::GetPreferredHeight(const std::string& text, float width) {
  return MeasureText(text, style, width).y;
}
