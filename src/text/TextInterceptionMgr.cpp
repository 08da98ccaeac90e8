#include "text/TextInterceptionMgr.h"

#include "engine/ui/TextBlock.h"

std::string TextInterceptionMgr::InterceptionText(const std::string& text, float rectWidth, int fontSize, int font) {
  static const std::string ellipsis = "...";
  static TextBlock block;  // keeps its memory
  const TextStyle style{font, static_cast<float>(fontSize)};
  block.Set(text, style, 0, true);
  if (block.Size.x <= rectWidth) return text;

  const auto& letters = block.Letters;
  const float room = rectWidth - MeasureText(ellipsis, style).x;
  size_t kept = 0;
  while (letters[kept].X + letters[kept].Advance <= room) kept++;  // one of them lies beyond
  return text.substr(0, letters[kept].Offset) + ellipsis;
}

std::string TextInterceptionMgr::InterceptionTextToChars(const std::string& text, int fontSize, int chineseCharNum,
                                                         int font) {
  return InterceptionText(text, static_cast<float>(fontSize * chineseCharNum), fontSize, font);
}

glm::vec2 TextInterceptionMgr::GetTextPreferredRectSize(const std::string& text, float rectWidth, int fontSize,
                                                        int font, float lineSpace) {
  constexpr float slack = 2;  // below the last line
  TextBlock block;
  block.Set(text, {font, static_cast<float>(fontSize), lineSpace}, rectWidth, true);
  return {rectWidth, block.Size.y + slack};
}
