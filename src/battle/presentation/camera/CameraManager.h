#pragma once
#include "core/MonoSingleton.h"

class Camera;
class UnitManager;

enum class CameraType { None = 0, TempCam = 1, MainCam = 2, HUDCam = 3, MovieCam = 4, SecCam = 5, WatchCam = 6 };

/// Decides through which camera a battle is seen. Of those that see the world, exactly one draws. All of them are
/// tagged "Main".
class CameraManager : public MonoSingleton<CameraManager> {
 public:
  static constexpr int LateOrder = 5;  // after all that moves cameras, before what turns to them

  static inline float farClipPlane = 18000;
  static inline float nearClipPlane = 5;
  static inline float normalFieldView = 55;  // of films
  /// Of `tempCamera`, which may come near the plane.
  static float nearClipPlaneForDfm();

  /// Moves from one camera to another, while the plane follows a target and after that.
  Ref<Camera> tempCamera;
  /// That of the player's plane.
  Ref<Camera> mainCamera;
  Ref<Camera> HUDCamera;
  Ref<Camera> movieCamera;
  /// The player may turn it around his plane.
  Ref<Camera> secCamera;
  /// For those who only watch.
  Ref<Camera> watchCamera;
  /// The picture shakes by as much as this object is away from the manager.
  Ref<SceneObject> Shaken;

  Ref<Camera> CurrentCamera();
  /// The current one in a battle, elsewhere the scene's main one.
  static Ref<Camera> Viewer();
  /// Turns a flat thing to the viewer, with its own upper side up.
  static void FaceViewer(SceneObject& sprite);
  bool IsCurCam(CameraType type) const;
  void ChangToCamera(const Ref<Camera>& camera);

  void ShowTempCamera();
  /// Back to the player's own.
  void UnShowTempCamera();
  void ShowHUDCamera();
  void UnShowHUDCamera();
  /// For films. Afterwards the player sees by his plane's camera again.
  void ShowMovieCamera(bool bringOutHUD);
  void UnShowMovieCamera(bool bringInHUD);
  /// The player's plane is gone: the picture stays where it was.
  void OnSwitchWatchCamera();
  /// Takes back the cameras that hang on a plane before it goes.
  void LeavePlane(const Ref<SceneObject>& plane);

  void Update() override;
  void LateUpdate() override;

 protected:
  void Construct() override;

 private:
  void Park(const Ref<Camera>& camera);

  Ref<Camera> currentCamera;
  Weak<Camera> _shaking;
};
