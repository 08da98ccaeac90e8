#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/tween/Tween.h"
#include "engine/ui/graphics/CanvasGroup.h"

namespace TarnGUI {

/// Lets a reward shrink into its place and become visible. Until its turn it is hidden.
class GameOverRewardItemAnimation : public Component {
 public:
  Ref<CanvasGroup> fadeGroup;
  float _duration = 0.4f;
  glm::vec3 _initScale{2};
  KeyCurve scaleEase{{{0, 0, 1, 1}, {1, 1, 1, 1}}};

  void SetToInit();
  Routine Play();
  /// The same without a sound, and without a routine to wait for.
  void Play(Action<> onComplete);
  /// Shows the reward at once.
  void Complete();

  void Awake() override;

 private:
  Tween _scaleTween, _alphaTween;
};

}  // namespace TarnGUI
