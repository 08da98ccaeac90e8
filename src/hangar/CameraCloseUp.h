#pragma once
#include "core/MonoSingleton.h"

struct TapGesture;
class ViewControl;

/// Lets the hangar's camera circle the plane on the stand. It glides there once, when the first plane has come.
class CameraCloseUp : public MonoSingleton<CameraCloseUp> {
 public:
  /// The plane that is shown.
  Ref<SceneObject> focusPlane;
  /// By default the one on the same object.
  Ref<ViewControl> vc;
  /// While the view is close, the plane neither turns nor changes.
  bool IsCloseUp = false;

  /// Called when a plane has come.
  void Action();

 protected:
  void Construct() override;

 private:
  void Play(bool forward);
  void OnDoubleTap(const TapGesture& tap);

  bool initFocused = false;
};
