#pragma once
#include "engine/object/Ease.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Tells in large letters how a battle ended, before its result page comes. The parameter "txt" is the text.
class PopPage_GameOverAnimPage : public AbstractPage {
 public:
  Property<std::string> Hint;

  /// What fades and grows.
  Ref<CanvasGroup> fadeGroup;
  float fadeInTime = 0.5f, fadeOutTime = 0.2f;
  Ease fadeInEase = Ease::Linear, fadeOutEase = Ease::Linear;
  /// The size from which it shrinks, and to which it grows again.
  float scale = 1.2f;

  void OnBringIn() override;
  void OnTapClose() override;

  void FadeIn();
  void FadeOut();
  Routine HideAfterTween();

 private:
  void Fade(float fromAlpha, float fromScale, float toAlpha, float toScale, float seconds, Ease ease);

  Tween _alpha, _size;
};

}  // namespace TarnGUI
