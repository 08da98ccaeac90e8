#pragma once
#include "engine/object/Ease.h"
#include "engine/ui/layout/Box.h"

class Image;

/// Slides one side's players to their place while a battle loads.
class BattleLoadingAnimation : public Component {
 public:
  Ref<Box> RectTransform;  // its own box, unless the template names one
  float Duration = 1;
  ::Ease Ease = ::Ease::OutQuad;

  void Validate() override;
  void Start() override;
};

/// Brings in the sign between the sides: it fades in, and comes down to its size.
class BattleLoadingVSAnimation : public Component {
 public:
  Ref<Image> img;
  float FadeDelay = 0.5f, FadeDuration = 0.5f;
  Ease FadeEase = Ease::InQuad;
  float ScaleDelay = 0.5f, StartScale = 3, ScaleDuration = 0.5f;
  Ease ScaleEase = Ease::InQuad;

  void Start() override;
};
