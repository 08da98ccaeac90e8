#include "app/scenes/AppSettings.h"

#include "engine/asset/Resources.h"
#include "engine/asset/StoredSettings.h"
#include "engine/input/Input.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "platform/Utility.h"

[[clang::no_destroy]] Ref<GameFramework::About> AppSettings::About;

void AppSettings::Awake() {
  About = Resources::Load<GameFramework::About>("About");
  if (About) Log::Info(About->ToString());
  Quality::SetLevel(6);
  Log::Info("Quality : " + std::string(Quality::LevelName()));
  _screenWidth = Screen::Width();
  _screenHeight = Screen::Height();
  if (StoredSettings::Get("FullScreen", 0)) Screen::SetFullScreen(true);
  SetSleepTimeout(-2);
  AutoRotateScreen();
}

void AppSettings::Update() {
  if (!Input::KeyDown(Key::F11)) return;
  Screen::SetFullScreen(!Screen::FullScreen());
  StoredSettings::Set("FullScreen", static_cast<int>(Screen::FullScreen()));
}

void AppSettings::AutoRotateScreen() {}
void AppSettings::LockRotateScreen() {}
void AppSettings::SetSleepTimeout(int sleepTimeout) { Screen::StayOn(sleepTimeout == -1); }

void AppSettings::SetResolution(float scale) {
  scale = std::clamp(scale, 0.5f, 1.0f);
  const auto scaled = [=](int size) { return static_cast<int>(std::nearbyint(scale * static_cast<float>(size))); };
  SetResolution(scaled(_screenWidth), scaled(_screenHeight), true);
}

void AppSettings::SetResolution(int width, int height, bool fullscreen) {
  Run(Common::Utility::SetResolution(width, height, fullscreen));
}

void AppSettings::OnLowMemory() { ApplicationOnLowMemory(); }
void AppSettings::ApplicationOnLowMemory() { Log::Warning("ApplicationOnLowMemory"); }
