#pragma once
#include "engine/ui/text/Text.h"

/// Cuts texts for a label.
class TextComponentUtils {
 public:
  /// The width of the text in one line.
  static float GetPreferredWidth(const Ref<Text>& textComponent, const std::string& text);
  /// A text that is too wide ends in "...".
  static std::string GetTextEllipsis(const Ref<Text>& textComponent, const std::string& text, float maxWidth);
};

/// Lets dots grow in the label of its object, one a second.
class TextEllipsisAnimation : public Component {
 public:
  Ref<::Text> Text;

  void Awake() override;
  void Update() override;

 private:
  float _ellipsisValue = 0;
};
