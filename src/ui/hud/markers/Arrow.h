#pragma once
#include "engine/ui/layout/Box.h"

/// The base of arrows around the middle of the screen, which point to what the player can't see. Each is parked far
/// away until there is something to show.
class Arrow : public Component {
 public:
  /// Its picture, which slides out from the middle.
  Ref<Box> ArrowEntity;
  Ref<SceneObject> Src, Target;
  float DistanceModule = 1;

  /// Called each frame after the cameras have moved. False when there is nothing to show.
  virtual bool UpdateArror();
  void Park();

  void Awake() override;

 protected:
  /// Whether the arrow is also there when the player sees its target.
  virtual bool PointsAlways() const { return false; }

 private:
  void Turn(glm::vec3 relativePoint, bool atOnce);
  void Slide(float depth);
  void Resize(float sqrDistance);

  float lastRotateZAngle = 0, arrowLocalYVelocity = 0;
  glm::vec2 _arrowSize{0};
  float _scaleModule = 1;
};

/// Points to a missile that comes for the player.
class MissileArrow : public Arrow {
 protected:
  bool PointsAlways() const override { return true; }
};
