/*
 * Plays a short swipe from a free point of the screen. `ReadDirection` turns a key or a stick's
 * push into one of four directions, `_wanted` keeps it until the finger is up, and `Play` then
 * draws the swipe over several frames.
 */
#include "engine/input/KeySwipe.h"

#include "engine/input/Input.h"
#include "engine/object/Maths.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"

/// The point nearest to the middle of the screen where no part of the interface lies.
static std::optional<glm::vec2> FindFreePoint() {
  const glm::vec2 screen(Screen::Width(), Screen::Height()), middle = screen / 2.f;
  constexpr int kRings = 10;
  const float apart = middle.y / kRings;
  for (int ring = 0; ring < kRings; ring++) {
    // Ring 0 is the middle alone, ring 9 has 54 points. On a screen 1080 high the rings are 54
    // pixels apart, so the last is 486 from the middle.
    const int count = std::max(1, ring * 6);
    for (int i = 0; i < count; i++) {
      const float angle = glm::two_pi<float>() * static_cast<float>(i) / static_cast<float>(count);
      const glm::vec2 point = middle + glm::vec2(std::cos(angle), std::sin(angle)) * (apart * static_cast<float>(ring));
      if (!Canvas::FirstHitAt(point).Graphic) return point;
    }
  }
  return {};
}

void KeySwipe::OnEnable() {
  PlayedFinger::OnEnable();
  _stickIsOut = true;  // a stick that was pushed before, as during a film, means no swipe
}

// A swipe under way may run over the interface; without `IsDown`, `PlayAll` could cancel it
// midway.
bool KeySwipe::IsWithinReach() const { return IsDown() || FindFreePoint(); }

glm::vec2 KeySwipe::ReadDirection() {
  constexpr float kOut = 0.7f, kBack = 0.3f;
  const glm::vec2 stick = Input::RightStick(), size = glm::abs(stick);
  const float push = std::max(size.x, size.y);
  if (push < kBack) _stickIsOut = false;
  // One push gives one swipe: after 0.8 the stick has to fall below 0.3 before it counts again, so
  // trembling around 0.7 does nothing.
  if (push > kOut && !std::exchange(_stickIsOut, true)) {
    return size.x > size.y ? glm::vec2(glm::sign(stick.x), 0) : glm::vec2(0, glm::sign(stick.y));
  }
  if (Input::KeyDown(Left)) return {-1, 0};
  if (Input::KeyDown(Right)) return {1, 0};
  if (Input::KeyDown(Up)) return {0, 1};
  if (Input::KeyDown(Down)) return {0, -1};
  return {0, 0};
}

void KeySwipe::Play() {
  constexpr int kFrames = 3;
  if (const glm::vec2 direction = ReadDirection(); direction != glm::vec2(0)) _wanted = direction;
  if (IsDown()) {
    // The press has its own frame, three moves follow at a third, two thirds and the whole way,
    // and the lift comes in the frame after.
    if (_frames == kFrames) return Lift();
    _frames++;
    return Move(_from + _way * (static_cast<float>(_frames) / kFrames));
  }
  if (_wanted == glm::vec2(0)) return;
  // Cleared even when no swipe can start, so that an old wish doesn't come true later.
  const glm::vec2 direction = std::exchange(_wanted, {0, 0});
  const auto from = Input::Typing() || Input::Lost() ? std::nullopt : FindFreePoint();
  if (!from) return;
  _from = *from;
  _way = direction * (static_cast<float>(Screen::Height()) / 3);
  _frames = 0;
  Press(_from);
}
