#include "app/scenes/KeyboardMove.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void KeyboardMove::Update() {
  static constexpr struct {
    Key Held;
    glm::vec3 Way;
  } kMoves[] = {{Key::W, {0, 0, 1}}, {Key::S, {0, 0, -1}}, {Key::A, {-1, 0, 0}}, {Key::D, {1, 0, 0}}};
  for (const auto& move : kMoves) {
    if (Input::KeyHeld(move.Held)) {
      Owner().SetPosition(Owner().Position() + Owner().DirectionToWorld(move.Way * (Speed * Clock::Frame())));
    }
  }

  // Up and down about its own axis, sideways about the world's: so the horizon stays level.
  const float angle = RotateSpeed * Clock::Frame();
  const float pitch = angle * static_cast<float>(Input::KeyHeld(Key::Down) - Input::KeyHeld(Key::Up));
  const float yaw = angle * static_cast<float>(Input::KeyHeld(Key::Right) - Input::KeyHeld(Key::Left));
  if (pitch != 0 || yaw != 0) {
    Owner().SetRotation(Euler({0, yaw, 0}) * Owner().Rotation() * Euler({pitch, 0, 0}));
  }
}
