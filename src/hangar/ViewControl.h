#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/object/SceneObject.h"

struct DragGesture;

/// What a camera circles, and how.
struct CameraOrbitParams {
  Ref<SceneObject> target;
  /// Degrees for 60 pixels that a finger moves, where single touches are read.
  float xSpeed = 250, ySpeed = 120;
  float yMinLimit = -20, yMaxLimit = 80;
  /// Which share of a whole turn a drag across the screen makes.
  float xSpeedScale = 0.5f, ySpeedScale = 0.25f;
};

/// How the player turns the view: by touches that `ViewControl` reads itself, or by drags.
enum class TouchScheme { TouchScheme1 = 0, TouchScheme2 = 1 };

enum class ViewStatus { Normal = 0, Focusing = 1, Focused = 2, Backing = 3 };

/// A camera that glides towards what stands in the middle. Then the player turns it around that, and it goes on for a
/// little when he lets go. Poses are a distance and the angles of the view.
class ViewControl : public Component {
 public:
  /// What is moved: the camera, or an object above it, so that the middle need not be that of the picture.
  Ref<SceneObject> orbitCamera;
  CameraOrbitParams cameraOribitParams;
  TouchScheme activeTouchScheme3 = TouchScheme::TouchScheme2;
  float initDistance = 25, focusDistance = 19.6f;
  glm::vec3 initEuler{18, 0, 0}, focusEuler{16, 70, 0};
  /// Of the glides there and back, in seconds.
  float enterFocusTweenSustain = 0.5f, exitFocusTweenSustain = 0.5f;
  KeyCurve tweenToDestCurve{{{0, 0, 3.245f, 3.245f}, {1, 1, 0, 0}}};
  ViewStatus vStatus = ViewStatus::Normal;

  /// Glides nearer, or back.
  void Focus(bool forward);
  void FocusSpecialPosAndEuler(float distance, glm::vec3 euler);
  /// At once.
  void ResetToFocusedPosAndRotImmediatly();

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 private:
  struct Pose {
    float Distance = 0;
    glm::vec3 Euler{0};
  };

  void SetViewStatus(ViewStatus status);
  void Place(const Pose& pose);
  /// Gives how far it has come, 0 to 1.
  float TweenToDest(float seconds);
  void OnDrag(const DragGesture& drag);
  void ReadTouches();
  /// The movement of this frame, in degrees. Without a touch the last one runs out.
  void HandleTouchInput(bool touched, glm::vec2 movement);

  Pose _target, _start;
  double _enterStateTime = 0;

  float _x = 0, _y = 0;  // the angles of the view while the player turns it
  bool _isDragging = false;
  int _finger = -1;  // of the touches that it reads itself

  glm::vec2 _smoothDelta{0}, _lastDelta{0};  // degrees in a sixtieth of a second
  int _samples = 0;
  int _sameDeltas = 0;
};
