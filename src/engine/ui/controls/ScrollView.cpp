/*
 * Keeps a content object behind a viewport and compares both as rectangles in the viewport's
 * space. Drags, `SetPosition` and `Show` move the content at once, while the wheel and flicks
 * leave a distance or a speed that `LateUpdate` hands to `Glide` while no finger holds the view.
 * `LateUpdate` then compares what is seen with what was last told, sets fade and bars, and raises
 * `Changed`, so moves made from elsewhere count too.
 */
#include "engine/ui/controls/ScrollView.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/tween/Animate.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/layout/Box.h"

constexpr float kLossASecond = 0.86f;  // of a flick's speed
constexpr float kSlowest = 8;          // units a second: then it stands
constexpr float kNotch = 160;          // units

void ScrollView::Validate() {
  if (!Viewport) Viewport = Owner().Find("Viewport");
  if (!Content && Viewport) Content = Viewport->Find("Content");
  if (!HorizontalBar) HorizontalBar = Owner().Find("Horizontal");
  if (!VerticalBar) VerticalBar = Owner().Find("Vertical");
}
void ScrollView::Awake() { Validate(); }

// ---------------------------------------------------------------- the position

Rect ScrollView::View() const { return Box::Need(*Viewport).Area(); }
Rect ScrollView::Inside() const {
  const Rect area = Box::Need(*Content).Area();
  const glm::vec2 place = Content->LocalPosition(), scale = Content->LocalScale();
  return {place + area.Min * scale, place + area.Max * scale};
}
glm::vec2 ScrollView::Hidden() const {
  constexpr float kLeast = 0.01f;  // rounding is no extent
  if (!IsComplete()) return glm::vec2(0);
  const glm::vec2 hidden = Inside().Size() - View().Size();
  return {hidden.x > kLeast ? hidden.x : 0, hidden.y > kLeast ? hidden.y : 0};
}

// With the view from 0 to 400 and the content from -150 to 850, 600 units are hidden and the
// result is 150 / 600 = 0.25. Content pulled beyond an end gives values outside 0 to 1.
glm::vec2 ScrollView::Position() const {
  const glm::vec2 hidden = Hidden();
  glm::vec2 position(0, 1);
  for (const int axis : {0, 1}) {
    if (hidden[axis] > 0) position[axis] = (View().Min[axis] - Inside().Min[axis]) / hidden[axis];
  }
  return position;
}

void ScrollView::SetPosition(glm::vec2 position) {
  SetPosition(0, position.x);
  SetPosition(1, position.y);
}
void ScrollView::SetPosition(int axis, float position) {
  const float hidden = axis == 0 || axis == 1 ? Hidden()[axis] : 0;
  if (hidden <= 0 || !std::isfinite(position)) return;
  glm::vec2 way(0);
  // `Position` solved for the place: with 600 units hidden, the view from 0 and the content from
  // -600, position 0.5 gives 0 - 300 + 600 = 300.
  way[axis] = View().Min[axis] - position * hidden - Inside().Min[axis];
  _gripped += way;  // a finger that drags it goes on from there
  // Or `LateUpdate` would take this jump for speed of the finger.
  _last += way;
  // Tweens go on, since `ScrollTo` calls this from its own.
  _speed[axis] = _wheel[axis] = 0;
  MoveContent(way);
}

void ScrollView::MoveContent(glm::vec2 way) {
  if (way == glm::vec2(0)) return;
  // Before the first `LateUpdate` nothing was told yet. Noting the old state lets that frame see a
  // move and raise `Changed`.
  if (!_seen) _seen = Seen();
  Content->SetLocalPosition(Content->LocalPosition() + glm::vec3(way, 0));
}

// Positive when the content lies too far right or up, negative when too far left or down.
// Subtracting it brings the content back.
float ScrollView::Beyond(int axis, const Rect& view, const Rect& content) const {
  float low = content.Min[axis] - view.Min[axis], high = content.Max[axis] - view.Max[axis];
  // Content that is smaller than the viewport rests where its pivot puts it.
  if (const float free = low - high; free > 0) {
    // Both ends now give the same distance from the resting place. In a view from 0 to 400,
    // content from 250 to 350 with pivot 1 has 300 free, and both become -50.
    const float pivot = Box::Need(*Content).Pivot.Get()[axis];
    low -= free * pivot;
    high += free * (1 - pivot);
  }
  return low > 0 ? low : std::min(high, 0.0f);
}

// ---------------------------------------------------------------- fingers

void ScrollView::OnTouch(PointerEvent& event) {
  // A player who stops a moving list with a finger does not mean the row below it.
  constexpr float kFast = 100;
  if (glm::length(_speed) > kFast) event.Clicks = false;
  StopMovement();
}

bool ScrollView::CanDrag() const {
  const glm::vec2 hidden = Hidden();
  return (Horizontal && hidden.x > 0) || (Vertical && hidden.y > 0);
}
bool ScrollView::WantsDrag(const PointerEvent& event) {
  const glm::vec2 way = glm::abs(event.Position - event.PressPosition);
  // Only the axis with the longer way counts, and a tie goes to upright. So an upright list
  // refuses a sideways pull.
  const int axis = way.x > way.y ? 0 : 1;
  return Scrolls(axis) && Hidden()[axis] > 0;
}

// Beyond its end the content follows a pull ever less, and never by more than the viewport.
constexpr float kGive = 0.55f;
// In a viewport of 400 a pull of 400 shows as 220 / 1.55, about 142 units.
static float Follow(float pull, float size) { return pull * kGive / (1 + std::abs(pull) * kGive / size); }
// The inverse of `Follow`. The floor of 0.05 keeps the divisor above zero when the content lies a
// whole viewport or more beyond.
static float PullFor(float beyond, float size) {
  return beyond / (kGive * std::max(1 - std::abs(beyond) / size, 0.05f));
}

void ScrollView::OnBeginDrag(PointerEvent& event) {
  if (_finger || !IsComplete()) return;
  _finger = event.Finger;
  _grip = event.In(*Viewport);
  _gripped = Content->LocalPosition();
  const Rect view = View();
  for (const int axis : {0, 1}) {  // the content may still be on its way back
    const float beyond = Beyond(axis, view, Inside());
    // `_gripped` is the place without resistance, so what shows beyond the end is turned back into
    // the pull behind it. Otherwise the content would jump at the first drag.
    if (beyond != 0) _gripped[axis] += PullFor(beyond, view.Size()[axis]) - beyond;
  }
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!_finger) OnBeginDrag(event);  // the finger before it was lifted
  if (_finger != event.Finger || !IsComplete()) return;
  const Rect view = View(), content = Inside();
  const glm::vec2 hidden = Hidden(), pull = event.In(*Viewport) - _grip;
  glm::vec2 way(0);
  for (const int axis : {0, 1}) {
    if (!Scrolls(axis) || hidden[axis] <= 0) continue;
    // Reckoned from the grip, not from the last frame, so that resistance applies once to the
    // whole pull.
    way[axis] = _gripped[axis] + pull[axis] - Content->LocalPosition()[axis];
    const Rect pulled{content.Min + way, content.Max + way};
    const float beyond = Beyond(axis, view, pulled);
    if (beyond != 0) way[axis] += Follow(beyond, view.Size()[axis]) - beyond;
  }
  MoveContent(way);
}

void ScrollView::OnEndDrag(PointerEvent& event) {
  // `_speed` stays as `LateUpdate` measured it, and `Glide` carries it on.
  if (_finger == event.Finger) _finger.reset();
}

void ScrollView::StopMovement() {
  _speed = _wheel = glm::vec2(0);
  KillTweens(this);
}
void ScrollView::OnDisable() {
  _speed = _wheel = glm::vec2(0);
  _finger.reset();
}

bool ScrollView::ScrollBy(float notches) {
  const glm::vec2 hidden = Hidden();
  const int axis = Vertical && hidden.y > 0 ? 1 : 0;
  if (!Scrolls(axis) || hidden[axis] <= 0) return false;
  // Read before `StopMovement` clears it, so that quick notches add up: with -40 still to go, one
  // more upwards makes -200.
  const float way = _wheel[axis] + (axis == 0 ? notches : -notches) * kNotch;
  StopMovement();
  _wheel[axis] = way;
  return true;
}

void ScrollView::Show(const SceneObject& object) {
  constexpr float kMore = 60;  // units of what follows
  if (!IsComplete()) return;
  const Rect view = View();
  const auto corners = Box::Of(object)->WorldCorners();
  const glm::vec2 min = Viewport->PointToLocal(corners[0]), max = Viewport->PointToLocal(corners[2]);
  glm::vec2 way(0);
  for (const int axis : {0, 1}) {
    if (!Scrolls(axis) || Hidden()[axis] <= 0) continue;
    // In a view from 0 to 400, an object from -100 to -20 moves by 160 and then spans 60 to 140.
    way[axis] = std::max(view.Min[axis] + kMore - min[axis], 0.0f) + std::min(view.Max[axis] - kMore - max[axis], 0.0f);
    // At the content's end the margin gives way.
    way[axis] -= Beyond(axis, view, {Inside().Min + way, Inside().Max + way});
  }
  if (way == glm::vec2(0)) return;
  StopMovement();
  MoveContent(way);
}

bool ScrollView::TakeKey(const KeyStroke& stroke) {
  const float pages = stroke.Key == Key::PageUp ? 1.0f : stroke.Key == Key::PageDown ? -1.0f : 0.0f;
  return pages != 0 && IsComplete() && ScrollBy(pages * View().Size().y / kNotch);
}

// ---------------------------------------------------------------- each frame

void ScrollView::Glide(float seconds) {
  const Rect view = View();
  glm::vec2 way(0);
  for (const int axis : {0, 1}) {
    if (!Scrolls(axis)) continue;
    const float beyond = Beyond(axis, view, Inside());
    float& speed = _speed[axis];
    float& wheel = _wheel[axis];

    // The wheel ends where the content does; a flick goes beyond and springs back.
    const float rolled = wheel * (1 - std::exp(-15 * seconds));
    wheel -= rolled;
    if (std::abs(wheel) < 0.5f) wheel = 0;
    way[axis] = rolled;
    if (rolled != 0) {
      const Rect next{Inside().Min + way, Inside().Max + way};
      const float over = Beyond(axis, view, next);
      way[axis] -= over;
      if (over != 0) wheel = 0;
      continue;
    }

    // After a second 14% is left: 1000 becomes 140.
    speed *= std::pow(1 - kLossASecond, seconds);
    if (beyond != 0) speed *= std::exp(-12 * seconds);
    if (std::abs(speed) < kSlowest) speed = 0;
    way[axis] = speed * seconds;
    // The last half unit goes at once, as the shrinking steps alone would never quite arrive.
    if (beyond != 0) way[axis] -= std::abs(beyond) < 0.5f ? beyond : beyond * (1 - std::exp(-10 * seconds));
  }
  MoveContent(way);
}

void ScrollView::ShowBar(int axis) {
  const Ref<SceneObject>& bar = axis == 0 ? HorizontalBar : VerticalBar;
  const Ref<SceneObject> handle = bar ? bar->Find("Handle") : nullptr;
  if (!handle) return;
  const float hidden = Hidden()[axis], size = View().Size()[axis];
  bar->SetActive(hidden > 0);
  constexpr float kShortest = 0.08f;  // or nobody sees it beside a long list
  const float share = std::max(size / (size + hidden), kShortest);
  // With 400 of 1000 units in view the share is 0.4, and at position 1 the handle spans 0.6 to 1.
  const float from = std::clamp(Position()[axis], 0.0f, 1.0f) * (1 - share);
  Box& box = Box::Need(*handle);
  glm::vec2 min = box.AnchorMin, max = box.AnchorMax;
  min[axis] = from;
  max[axis] = from + share;
  box.AnchorMin = min;
  box.AnchorMax = max;
}

void ScrollView::FadeSides(const Rect& content) {
  const auto mask = Viewport->Get<Mask>();
  if (!mask) return;
  const Rect view = View();
  // With `Fade` 40 and 15 units hidden behind a side, that side fades over 15, so the fade grows
  // in smoothly.
  const glm::vec2 low = glm::clamp(view.Min - content.Min, 0.0f, Fade),
                  high = glm::clamp(content.Max - view.Max, 0.0f, Fade);
  mask->Fade = {.Left = low.x, .Bottom = low.y, .Right = high.x, .Top = high.y};
}

/// How long fingers have moved since the last frame: after a hang of the device that is longer than the frame counts.
static float SecondsOfFinger() {
  static int frame = 0;
  static double before = 0, now = 0;
  // Shared by all views: the first call in a frame moves the times on, later ones get the same
  // span.
  if (std::exchange(frame, Clock::FrameCount()) != Clock::FrameCount()) before = std::exchange(now, DeviceClock::Now());
  return static_cast<float>(now - before);
}

void ScrollView::LateUpdate() {
  if (!IsComplete()) return;
  const float seconds = Clock::UnscaledFrame(), fingers = SecondsOfFinger();
  if (seconds > 0) {
    if (_finger) {
      const glm::vec2 speed = (glm::vec2(Content->LocalPosition()) - _last) / std::max(fingers, seconds);
      // A short flick is as fast as a long one.
      _speed = _speed == glm::vec2(0) ? speed : glm::mix(_speed, speed, 1 - std::exp(-20 * seconds));
    } else {
      Glide(seconds);
    }
  }
  _last = Content->LocalPosition();

  const auto now = Seen();
  const bool hasMoved = _seen && *_seen != now, isNew = !_seen;
  // Stored before `Changed` is raised, so a handler that scrolls is noticed in the next frame.
  _seen = now;
  if (Fade > 0) FadeSides(now[1]);
  if (hasMoved || isNew) {
    for (const int axis : {0, 1}) ShowBar(axis);
  }
  if (hasMoved) Changed(Position());
}

Tween ScrollTo(const Ref<ScrollView>& view, glm::vec2 position, float seconds) {
  // Comes first, since it would also end the new tween.
  view->StopMovement();
  return Animate(
      view, [=] { return view->Position(); }, position, seconds, [=](glm::vec2 now) { view->SetPosition(now); });
}
