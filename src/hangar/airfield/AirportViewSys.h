#pragma once
#include "core/math/Threshold.h"
#include "engine/object/SceneObject.h"
#include "hangar/airfield/AirportPlanesArrangement.h"

class Camera;
struct Touch;

/// The airfield: parks the fleet, and lets the player look at it. One finger turns the view, two of them zoom. It
/// stands on the root of the camera's rig; the pivot lies between the two.
class AirportViewSys : public Component {
 public:
  static constexpr int LateOrder = -10;  // before what looks towards the camera

  /// Stand there when a developer opens the scene without a player.
  std::vector<int> testPlanes{101, 101, 101, 101, 301, 301, 301, 301, 301, 301, 301, 101, 310, 310, 310};
  /// By default the first camera below this object.
  Ref<Camera> Cam;
  int initLookAngle = 180;
  float initPivotEulerX = 0;
  Threshold TiltNormal{0, 20};
  /// Degrees for an inch of a finger's way.
  glm::vec2 TurnSpeed{70};
  float LerpScale = 0.1f;
  /// The finger's way across, or up and down, doesn't count.
  bool LockX = false, LockY = false;
  /// Units a second.
  float ZoomSpeed = 10;
  /// A camera that was zoomed too far comes back after this time.
  float ZoomReturnDelay = 1;
  float ZoomReturnSmoothing = 0.4f;

  /// Looks at this point instead of the fleet's middle. The camera glides there.
  void SetPivot(glm::vec3 position);
  void SetPivotX(float x);

  /// How near and how far the camera may be. The angles are those of the view.
  static Threshold RangeOf(float fleetLength, float yaw, float tilt);

  void Start() override;
  void Update() override;
  void LateUpdate() override;

 private:
  Routine Park(std::vector<PlaneArrangementInfo> planes);
  static void ParkPlane(const PlaneArrangementInfo& info, const Ref<SceneObject>& place);
  void Turn(const Touch& finger);
  void Zoom(const Touch& first, const Touch& second);
  void Release();

  Ref<SceneObject> _pivot;
  glm::vec3 _pivotPosition{0}, _pivotSpeed{0};
  float _fleetLength = 80;
  float _lookAngle = 0, _tiltAngle = 0;
  float _distance = 0;

  int _finger = -1;  // that turns the view
  glm::vec2 _input{0};
  float _apart = 0;  // between two fingers, in the last frame
  float _pinch = 0;  // 1 while they spread, -1 while they close
  double _lastPinch = 0;
};
