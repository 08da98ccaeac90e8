#pragma once
#include <vector>

#include "engine/tween/Tween.h"
#include "hangar/tutorials/FightTutorialState.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Lies over the battle's page in the first flight: it hides all that the player doesn't know yet, and shows him what
/// to do next.
class HUDTutorialPage : public AbstractPage {
 public:
  Property<std::string> Message;
  /// How to fly the manoeuvre that is asked for.
  Property<std::string> RollHint;
  /// The alpha of `Message`.
  Property<float> TxtAlpha;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void LateUpdate() override;

  void OnFTStateEnter(FightTutorialState state);
  void OnFTStateComplete(FightTutorialState state);
  void ClickSkipTutorial();

  /// Hides everything at the beginning.
  void Init();
  void UpdateTitleMsg(const std::string& msg);
  /// Shows what is there in each step: the map, the title and the button that skips the tutorial.
  void DisplayHUDMisc();
  void StopAllActiveTweener();

 private:
  Routine UpdateMessage(std::string txt);

  // ---- the battle's page
  Ref<SceneObject> HudPage() const;
  void SetHUD_UIVisible(const char* childPath, bool active);

  // ---- pictures that move until their step is done
  Ref<SceneObject> Display(const char* item, bool display);
  void WarnTilt(const char* item, float angle);
  void WarnPress(const char* button);
  void WarnSwipe(const char* item, float from, float way);
  void WarnHandleJoystick(float way);
  void Again(Action<> warn, float pause);

  std::vector<Tween> activeTweener;
  Weak<SceneObject> _pressed;  // the button at which the finger points
};

}  // namespace TarnGUI
