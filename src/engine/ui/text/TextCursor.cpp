#include "engine/ui/text/TextCursor.h"

#include "engine/object/Clock.h"

void TextCursor::Changed() {
  _since = Clock::Real();
  MarkVertices();
}

bool TextCursor::IsVisible() const {
  constexpr double kBlink = 0.53;  // seconds
  return std::fmod(Clock::Real() - _since, 2 * kBlink) < kBlink;
}

void TextCursor::LateUpdate() {
  if (std::exchange(_wasVisible, IsVisible()) != IsVisible()) MarkVertices();
}

void TextCursor::FillMesh(VertexList& mesh) {
  const ColorBytes caret(255, 255, 255), mark(0x51, 0xA2, 0xF7, 0x60);
  constexpr float kWidth = 3;
  const Rect area = Box().Area();
  const float middle = area.Center().y, low = middle - Height / 2, high = middle + Height / 2;
  const auto add = [&](float from, float to, float bottom, float top, ColorBytes color) {
    mesh.AddQuad({{area.Min.x + from, bottom}, {area.Min.x + to, top}}, color, {});
  };
  if (MarkTo > MarkFrom) add(MarkFrom, MarkTo, low, high, mark);
  if (LineTo > LineFrom) add(LineFrom, LineTo, low, low + kWidth, caret);
  if (IsVisible()) add(Caret, Caret + kWidth, low, high, caret);
}
