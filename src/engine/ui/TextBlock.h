#pragma once
#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "engine/render/ColorBytes.h"

struct TextStyle {
  int Font = 0;  // 0 regular, 1 bold
  float Size = 32;
  /// Multiplies the step from line to line.
  float LineSpacing = 1;
  /// A text that does not fit its rectangle shrinks to this size at most; 0 never shrinks.
  float MinSize = 0;
  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

/// A text broken into lines. What is drawn and what is measured both come from here, in units and without regard to the
/// screen, so a text breaks alike everywhere.
class TextBlock {
 public:
  struct Letter {
    char32_t Sign;
    float X;  // from the left end of its line
    /// Of a part that the text itself colours.
    ColorBytes Tint;
    bool IsTinted;
  };
  struct Line {
    int First, End;  // letters
    float Width;
  };

  /// Lines are at most `width` long; 0 breaks them only where the text does. With `markup`, "<color=#RRGGBB>" or
  /// "<color=#RRGGBBAA>" and "</color>" colour the letters between them.
  void Set(std::string_view text, const TextStyle& style, float width = 0, bool markup = false);

  std::vector<Letter> Letters;
  std::vector<Line> Lines;
  glm::vec2 Size{0};
  /// A word was longer than the width, so it had to be cut.
  bool CutsWord = false;

  /// In units of the type size: a line's height, and how far its baseline lies below its top.
  static constexpr float LineHeight = 1.25f, Baseline = 1;

 private:
  void EndLine(int end, float width);
};

glm::vec2 MeasureText(std::string_view text, const TextStyle& style, float width = 0);
