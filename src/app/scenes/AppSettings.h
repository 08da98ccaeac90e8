#pragma once
#include "core/content/About.h"
#include "engine/object/SceneObject.h"

/// What the app settles with the device when it starts. Turning the picture is the window system's business on a
/// desktop: there these calls change nothing. F11 fills the screen, and the game remembers it.
class AppSettings : public Component {
 public:
  /// Which build this is; none when it does not say.
  static Ref<GameFramework::About> About;

  /// Players may turn the device, between the two landscape positions; not in battles.
  static void AutoRotateScreen();
  static void LockRotateScreen();
  /// -1: the screen never sleeps. Else it does as the system is set, also where seconds are given.
  void SetSleepTimeout(int sleepTimeout);
  /// A share of the size at the start, 0.5 to 1.
  void SetResolution(float scale);
  void SetResolution(int width, int height, bool fullscreen);
  void ApplicationOnLowMemory();

  void Awake() override;
  void Update() override;
  void OnLowMemory() override;

 private:
  int _screenWidth = 0;
  int _screenHeight = 0;
};
