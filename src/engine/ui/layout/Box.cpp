/*
 * Turns anchors, pivot, anchored position and size delta into a size and a local position. Place
 * does this from the parent's finished size and goes on to the children only when its own size or
 * pivot has changed, so changes run down the tree. The setters store their fields with Keep and
 * then have the box placed once. In the other direction, OnPlaceWritten works the anchored
 * position out when the object is moved directly.
 */
#include "engine/ui/layout/Box.h"

#include "engine/tween/Animate.h"
#include "engine/tween/TweenAnimation.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Layout.h"

Box& Box::Need(SceneObject& object) {
  if (Box* box = Of(object)) return *box;
  return object.Add<Box>();
}

Box* Box::Outer() const {
  const Ref<SceneObject> parent = Owner().Parent();
  return parent ? Of(*parent) : nullptr;
}

// ---------------------------------------------------------------- size and place

glm::vec2 Box::OuterSize() const {
  const Box* outer = Outer();
  return outer ? outer->_size : glm::vec2(0);
}

// The parent's pivot is the origin here. In a parent 400 wide with pivot 0.5, anchors 0 and 1 and
// an own pivot of 0.25 give 400 * (0.25 - 0.5) = -100.
glm::vec2 Box::Reference() const {
  const Box* outer = Outer();
  if (!outer) return glm::vec2(0);
  return outer->_size * (glm::mix(AnchorMin.Get(), AnchorMax.Get(), Pivot.Get()) - outer->Pivot.Get());
}

void Box::Place() {
  const bool isNew = !std::exchange(_placed, true);
  const glm::vec2 size = OuterSize() * (AnchorMax.Get() - AnchorMin.Get()) + SizeDelta.Get();
  const glm::vec2 position = Reference() + AnchoredPosition.Get();

  SceneObject& owner = Owner();
  const glm::vec3 before = owner.LocalPosition();
  if (position != glm::vec2(before)) {
    // Tells OnPlaceWritten that this is no move from outside, which would have to be turned back
    // into an anchored position.
    _writing = true;
    owner.SetLocalPosition({position, before.z});
    _writing = false;
  }

  // Children are measured from this box's size and pivot, so a mere move leaves them as they are.
  // The first time goes on regardless, since the size may equal the initial zero.
  if (size == _size && Pivot.Get() == _placedPivot && !isNew) return;
  const bool isResized = size != _size;
  _size = size;
  _placedPivot = Pivot;
  if (_graphic) _graphic->MarkVertices();
  if (isResized && (_layout || _fitter)) Layout::Mark(*this);
  PlaceBelow(owner);
}

void Box::PlaceBelow(const SceneObject& object) {
  for (int i = 0; i < object.ChildCount(); i++) {
    const SceneObject& child = object.Child(i);
    if (Box* inner = Of(child)) {
      inner->Place();
    } else {
      PlaceBelow(child);
    }
  }
}

// The parent's layout group has to hear of a change made here. PlaceAlong calls Place instead, so
// a group that places its children doesn't mark itself again.
void Box::Changed() {
  if (!_placed) return;
  Place();
  if (Box* outer = Outer(); outer && outer->_layout) Layout::Mark(*outer);
}

void Box::OnPlaceWritten() {
  if (_writing || !_placed) return;
  AnchoredPosition.Keep(glm::vec2(Owner().LocalPosition()) - Reference());
}

void Box::OnTreeChange() {
  Place();
  Canvas::MarkOrder(Owner());
  Layout::Mark(*this);
}

void Box::Awake() { Place(); }
void Box::OnEnable() { Layout::Mark(*this); }
void Box::OnDisable() { Layout::Mark(*this); }

// ---------------------------------------------------------------- reading

glm::vec2 Box::Size() const {
  // The methods that place boxes read _size directly and so don't start a layout in the midst of
  // their work.
  Layout::Finish();
  return _size;
}

Rect Box::Area() const {
  const glm::vec2 size = Size();
  const glm::vec2 min = -Pivot.Get() * size;
  return {min, min + size};
}

std::array<glm::vec3, 4> Box::WorldCorners() const {
  const Rect area = Area();
  const SceneObject& owner = Owner();
  return {owner.PointToWorld({area.Min, 0}), owner.PointToWorld({area.Min.x, area.Max.y, 0}),
          owner.PointToWorld({area.Max, 0}), owner.PointToWorld({area.Max.x, area.Min.y, 0})};
}

// ---------------------------------------------------------------- writing

void Box::SetOffsetMin(glm::vec2 offset) {
  // Moves the lower left corner while the upper right stays. With size delta 100, pivot 0.5 and
  // position 0, going from -50 to -30 gives 80 and 10, and the upper offset is still 50.
  const glm::vec2 change = offset - OffsetMin();
  SizeDelta.Keep(SizeDelta.Get() - change);
  AnchoredPosition.Keep(AnchoredPosition.Get() + change * (1.0f - Pivot.Get()));
  Changed();
}

void Box::SetOffsetMax(glm::vec2 offset) {
  const glm::vec2 change = offset - OffsetMax();
  SizeDelta.Keep(SizeDelta.Get() + change);
  AnchoredPosition.Keep(AnchoredPosition.Get() + change * Pivot.Get());
  Changed();
}

/// Scripts may give any number as an axis.
static int Axis(int axis) { return axis == 0 ? 0 : 1; }

void Box::SetSize(int axis, float size) {
  axis = Axis(axis);
  glm::vec2 delta = SizeDelta;
  // What the anchors span is taken off: 300 wanted between anchors 0 and 1 of a parent 400 wide
  // gives -100. Nothing is placed yet; that is left to the caller.
  delta[axis] = size - OuterSize()[axis] * (AnchorMax.Get()[axis] - AnchorMin.Get()[axis]);
  SizeDelta.Keep(delta);
}

void Box::SetSizeKeepAnchors(int axis, float size) {
  SetSize(axis, size);
  Changed();
}

void Box::SetOwnSize(glm::vec2 size) {
  AnchorMax.Keep(AnchorMin);
  SizeDelta.Keep(size);
  Changed();
}

void Box::PlaceAlong(int axis, float position, float size) {
  axis = Axis(axis);
  glm::vec2 min = AnchorMin, max = AnchorMax, delta = SizeDelta, anchored = AnchoredPosition;
  // The axis number is also the anchor: 0 is the left edge, 1 the top.
  min[axis] = max[axis] = static_cast<float>(axis);
  delta[axis] = size;
  const float pivot = Pivot.Get()[axis];
  // Upright, the position counts downwards: 10 below the top with size 40 and pivot 0.25 gives -10
  // - 30 = -40.
  anchored[axis] = axis == 0 ? position + size * pivot : -position - size * (1 - pivot);
  AnchorMin.Keep(min);
  AnchorMax.Keep(max);
  SizeDelta.Keep(delta);
  AnchoredPosition.Keep(anchored);
  Place();
}

// ---------------------------------------------------------------- tweens

Tween AnchorTo(const Ref<Box>& box, glm::vec2 position, float seconds) {
  return Animate(
      box, [=] { return box->AnchoredPosition.Get(); }, position, seconds,
      [=](glm::vec2 place) { box->AnchoredPosition = place; });
}
Tween AnchorTo(const Ref<Box>& box, int axis, float position, float seconds) {
  axis = Axis(axis);
  return Animate(
      box, [=] { return box->AnchoredPosition.Get()[axis]; }, position, seconds,
      [=](float along) {
        // Read anew at each step, so that whatever moves the other axis meanwhile isn't undone.
        glm::vec2 place = box->AnchoredPosition;
        place[axis] = along;
        box->AnchoredPosition = place;
      });
}
Tween SizeTo(const Ref<Box>& box, glm::vec2 size, float seconds) {
  return Animate(
      box, [=] { return box->SizeDelta.Get(); }, size, seconds, [=](glm::vec2 now) { box->SizeDelta = now; });
}

static const TweenKind kinds[] = {
    {"AnchorTo", [](SceneObject& object, const Value& to,
                    float seconds) { return AnchorTo(&Box::Need(object), FromValue<glm::vec2>(to), seconds); }},
    {"SizeTo", [](SceneObject& object, const Value& to,
                  float seconds) { return SizeTo(&Box::Need(object), FromValue<glm::vec2>(to), seconds); }},
};
