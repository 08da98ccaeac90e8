#pragma once
#include "engine/ui/graphics/CanvasGroup.h"

class TwinkleUISprite;

/// Lights up while missiles come for the player, also during a pause.
class MissileWarning : public Component {
 public:
  Ref<CanvasGroup> cg;
  Ref<TwinkleUISprite> twinkle;

  /// For at least a second.
  void ShowWarning(float sustain);
  void Hide();

  void Awake() override;
  void Update() override;

 private:
  enum class WarningState : uint8_t { Wait, Fadein, Sustain, Fadeout };
  void SetAlpha(float alpha);

  WarningState mainState = WarningState::Wait;
  float mainAlpha = 0;
  double timeToFadeout = 0;
};
