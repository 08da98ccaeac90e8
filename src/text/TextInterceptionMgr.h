#pragma once
#include <string>

#include "engine/ui/text/Text.h"

/// Fits texts into one line: what is too long ends in "...". Sizes are in units, fonts those of `TextStyle`.
class TextInterceptionMgr {
 public:
  static std::string InterceptionText(const std::string& text, float rectWidth, int fontSize, int font);
  /// The same: both know colours.
  static std::string InterceptionRichText(const std::string& text, float rectWidth, int fontSize, int font);
  /// Fits a label's own text into the width that it would like to have.
  static void InterceptionText(Text& label);
  /// Whether the label has no room for its text.
  static bool NeedsEllipsis(const Text& label);
  static bool IsOverSize(float textBoxWidth, float preferredWidth);
  /// As wide as this many Chinese characters.
  static std::string InterceptionTextToChars(const std::string& text, int fontSize, int chineseCharNum, int font);
  /// What a text takes up when its lines are at most `rectWidth` long.
  static glm::vec2 GetTextPreferredRectSize(const std::string& text, float rectWidth, int fontSize, int font,
                                            float lineSpace);

  // In the font and size of the last text that was fitted.
  static float GetPreferredWidth(const std::string& text);
  static float GetPreferredHeight(const std::string& text, float width);
};
