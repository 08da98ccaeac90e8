#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/tween/Tween.h"
#include "engine/ui/graphics/CanvasGroup.h"

namespace TarnGUI {

/// Lets a reward pop into its place: it shrinks and appears. It is unseen until its turn has come.
class GameOverRewardItemAnimation : public Component {
 public:
  Ref<CanvasGroup> fadeGroup;
  float _duration = 0.4f;
  glm::vec3 _initScale{2};
  KeyCurve scaleEase{{{0, 0, 1, 1}, {1, 1, 1, 1}}};

  void SetToInit();
  Routine Play();
  /// The same without a sound; nobody has to wait for it.
  void Play(Action<> onComplete);
  /// It is there at once.
  void Complete();

  void Awake() override;

 private:
  Tween _scaleTween, _alphaTween;
};

}  // namespace TarnGUI
