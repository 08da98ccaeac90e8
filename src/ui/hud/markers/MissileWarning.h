#pragma once
#include "engine/ui/graphics/CanvasGroup.h"

class TwinkleUISprite;

/// Lights up while missiles come for the player, also during a pause. It hints at flares until he has used them once.
class MissileWarning : public Component {
 public:
  Ref<CanvasGroup> cg;
  Ref<TwinkleUISprite> twinkle;
  Ref<SceneObject> plain, flares;  // one of them is there: the warning alone, or with the hint

  /// Lasts for `sustain` seconds, but at least one.
  void ShowWarning(float sustain);
  void Hide();

  void Awake() override;
  void OnEnable() override;
  void Update() override;

 private:
  enum class WarningState : uint8_t { Wait, Fadein, Sustain, Fadeout };
  void SetAlpha(float alpha);
  void ShowHint(bool shown);
  void OnFlares();
  void OnNewLife();

  WarningState mainState = WarningState::Wait;
  float mainAlpha = 0;
  double timeToFadeout = 0;
};
