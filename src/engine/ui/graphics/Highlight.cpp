/*
 * Lightens the control under the pointer and frames the focused one. `ShowHover` and `ShowFocus`
 * record the objects in the shared `shown`, then call `Refresh` for the object that loses the mark
 * and the one that gets it. `Refresh` adds, updates or removes the `Highlight` there, and its
 * `FillMesh` draws from the values set.
 */
#include "engine/ui/graphics/Highlight.h"

#include "engine/object/Maths.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Canvas.h"

namespace {

constexpr float kHover = 0.08f, kPressed = 0.2f;  // how much lighter
constexpr float kLine = 6, kCut = 16;             // units; the corners are cut like those of the sprites
constexpr float kCutShare = 0.1875f;              // the cut of small controls: 12 units at a height of 64
const ColorBytes kFocus(0x9F, 0xD0, 0xFF);

struct {
  Weak<SceneObject> hovered, focused;
  bool isPressed = false;
} shown;

using Outline = std::vector<glm::vec2>;

/// Clockwise, with cut corners at the top left and the bottom right.
Outline OutlineOf(const Rect& area, float inset) {
  const glm::vec2 min = area.Min + inset, max = area.Max - inset;
  const glm::vec2 size = area.Size();
  const float cut =
      std::max(0.0f, std::min({kCut, size.x * kCutShare, size.y * kCutShare}) - inset * 0.5858f);  // 2 - sqrt(2)
  return {{{min.x, min.y},
           {min.x, max.y - cut},
           {min.x + cut, max.y},
           {max.x, max.y},
           {max.x, min.y + cut},
           {max.x - cut, min.y}}};
}

Outline CircleIn(const Rect& area, float inset) {
  constexpr int kCorners = 48;
  Outline circle;
  for (int i = 0; i < kCorners; i++) {
    const float angle = glm::two_pi<float>() * static_cast<float>(i) / kCorners;
    circle.push_back(area.Center() + (area.Size() / 2.f - inset) * glm::vec2(std::sin(angle), std::cos(angle)));
  }
  return circle;
}

Vertex Corner(glm::vec2 place, ColorBytes color) { return {.Position = {place, 0}, .Color = color}; }

}  // namespace

void Highlight::ShowHover(const Ref<Selectable>& control, bool isPressed) {
  // A control that cannot be used counts as none, so it also loses a highlight it had.
  const Ref<SceneObject> now = control && control->CanInteract() ? &control->Owner() : nullptr;
  const Ref<SceneObject> last = shown.hovered.Get();
  if (last == now && shown.isPressed == isPressed) return;
  // `Refresh` reads `shown`, so the new state has to be stored before either object is refreshed.
  shown.hovered = now;
  shown.isPressed = isPressed;
  Refresh(last);
  Refresh(now);
}

void Highlight::ShowFocus(const Ref<Selectable>& control) {
  const Ref<SceneObject> now = control ? &control->Owner() : nullptr;
  const Ref<SceneObject> last = shown.focused.Get();
  if (last == now) return;
  shown.focused = now;
  Refresh(last);
  Refresh(now);
}

void Highlight::Refresh(const Ref<SceneObject>& object) {
  if (!object) return;
  const float fill = object != shown.hovered.Get() ? 0 : shown.isPressed ? kPressed : kHover;
  const bool hasFrame = object == shown.focused.Get();
  auto highlight = object->Get<Highlight>();
  // A round highlight stays even with nothing to draw, because removing it would lose its `Round`
  // setting.
  if (fill == 0 && !hasFrame && !(highlight && highlight->Round)) return DestroyNow(highlight);
  if (!highlight) highlight = &object->Add<Highlight>();
  highlight->_fill = fill;
  highlight->_hasFrame = hasFrame;
  highlight->MarkVertices();
}

void Highlight::FillMesh(VertexList& mesh) {
  const Rect area = Box().Area();
  // An area to "tap anywhere" is no control to point at.
  if (area.Size().x > ::Canvas::Reference.x / 2 && area.Size().y > ::Canvas::Reference.y / 2) return;
  const auto shape = Round ? &CircleIn : &OutlineOf;
  const Outline outer = shape(area, 0), inner = shape(area, kLine);
  if (_fill > 0) {
    const ColorBytes light(255, 255, 255, static_cast<uint8_t>(_fill * 255));
    // A fan around the first corner, which fills the shape because it is convex: six corners give
    // four triangles.
    for (size_t i = 2; i < outer.size(); i++) {
      mesh.AddTriangle(Corner(outer[0], light), Corner(outer[i - 1], light), Corner(outer[i], light));
    }
  }
  if (!_hasFrame) return;
  for (size_t i = 0; i < outer.size(); i++) {
    // Wraps around to close the ring. Both outlines have the same number of corners, so equal
    // indices face each other.
    const size_t next = (i + 1) % outer.size();
    mesh.AddQuad(
        {Corner(outer[i], kFocus), Corner(outer[next], kFocus), Corner(inner[next], kFocus), Corner(inner[i], kFocus)});
  }
}
