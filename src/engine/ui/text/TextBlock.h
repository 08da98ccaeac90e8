#pragma once
#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "engine/render/ColorBytes.h"
#include "engine/render/Rect.h"
#include "engine/ui/layout/Alignment.h"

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
    int Offset;  // in the text
    float X;     // from the left end of its line
    float Advance;
    /// Of a part that the text itself colours.
    ColorBytes Tint;
    bool IsTinted;
  };
  struct Line {
    int First, End;              // letters
    int FirstOffset, EndOffset;  // in the text
    float Width;
    glm::vec2 TopLeft{0};  // once it has been placed
  };

  /// Lines are at most `width` long; 0 breaks them only where the text does. With `markup`, "<color=#RRGGBB>" or
  /// "<color=#RRGGBBAA>" and "</color>" colour the letters between them.
  void Set(std::string_view text, const TextStyle& style, float width = 0, bool markup = false);
  /// Puts the lines into a rectangle, or beyond its edges when they are too long.
  void Place(const Rect& area, Alignment alignment);

  // Of a text that has been placed; offsets count its bytes.
  /// A rectangle without width in front of a letter, as high as the line.
  Rect CaretAt(int offset) const;
  /// The nearest gap between letters.
  int OffsetAt(glm::vec2 place) const;

  TextStyle Style;
  std::vector<Letter> Letters;
  std::vector<Line> Lines;
  glm::vec2 Size{0};
  /// A word was longer than the width, so it had to be cut.
  bool CutsWord = false;

  /// In units of the type size: a line's height, and how far its baseline lies below its top.
  static constexpr float LineHeight = 1.25f, Baseline = 1;

 private:
  void EndLine(int end, int offset, float width);
  void BeginLine(int first, int offset) { Lines.push_back({first, first, offset, offset, 0}); }
};

glm::vec2 MeasureText(std::string_view text, const TextStyle& style, float width = 0);
