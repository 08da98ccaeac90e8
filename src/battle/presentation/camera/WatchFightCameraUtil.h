#pragma once
#include "battle/presentation/camera/OrbitControl.h"

class UnitManager;

/// Shows a unit to a player who only watches: the camera turns to it, flies there and stays with it, seen from ahead.
/// With a second unit, the first is seen from behind, with the second beyond it. Without any unit, the camera looks at
/// the place where somebody fell.
class WatchFightCameraUtil : public Component {
 public:
  static constexpr int LateOrder = 1;  // the units have moved by then

  /// How fast a finger turns it up and down, and aside.
  glm::vec2 speedScale{1};

  /// `atOnce`: the player has asked for another plane. If there is a second unit, too, the camera jumps there.
  void Init(const Ref<UnitManager>& plane, const Ref<UnitManager>& subPlane, bool atOnce = false);
  void LookBack(glm::vec3 place);
  /// Whether the camera is with the unit, and only follows it.
  bool HasArrived() const;
  /// Holds still for so many seconds before it moves on.
  void Pause(float seconds);
  /// The player has seen nothing of the battle yet: the camera is with the first unit at once.
  void Begin();

  void OnEnable() override;
  void LateUpdate() override;

 private:
  void OnFingerDrag(DragGesture& drag);
  bool IsShown() const;
  float DefaultDis() const;
  float DefaultHeight() const;
  glm::vec3 DefaultEuler() const;
  glm::vec3 FocusPos() const;
  glm::quat View() const;  // towards the unit
  bool TurnToTarget();
  void Approach();
  void Arrive();  // without a flight

  Ref<UnitManager> _plane, _subPlane;
  std::optional<glm::vec3> _place;
  OrbitControl _orbit;
  glm::vec3 _euler{0};
  float _height = 0;              // from the unit up to the point that the camera looks at
  float _pause = 0, _turned = 0;  // seconds that are left, and that it has turned
  float _flown = 0;               // seconds since it began to fly to its place
  bool _isFirst = false;
};
