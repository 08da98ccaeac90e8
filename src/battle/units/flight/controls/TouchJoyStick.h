#pragma once
#include <optional>

#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/render/Rect.h"

/// The stick on the screen. A finger that comes down near the stick takes it, wherever the finger then goes, and takes
/// it again after the plane has fallen, or after a pause.
class TouchJoyStick : public Component {
 public:
  /// Its knob; may be none.
  Ref<SceneObject> Front;
  /// How far the knob moves, in units.
  float SpriteRadius = 150;
  /// How far the finger moves for a full deflection, in units.
  float Radius = 170;
  /// The side of the square in which a finger takes it, as a share of the screen's width.
  float FixPositionScale = 0.2f;

  /// To the right and up, each -1 to 1.
  glm::vec2 Output{0};
  /// The square in which a finger takes it, in pixels. Nothing else listens to fingers there.
  Rect RestrictRect() const;

  void Update() override;
  void OnDisable() override;

 private:
  void InputTouch();
  bool IsTakenBy(const Touch& touch) const;
  void MoveStick(glm::vec2 totalMove);
  void ResetStick();

  std::optional<int> _fingerId;  // that holds it
};
