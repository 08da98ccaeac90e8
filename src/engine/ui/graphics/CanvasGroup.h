#pragma once
#include "engine/ui/layout/Box.h"

/// Fades all that is drawn at and below its object. Touches still arrive, at alpha 0 too.
class CanvasGroup : public Component {
 public:
  float Alpha = 1;
  /// Whether selectable widgets below it can be used.
  bool Interactable = true;
  /// Whether graphics below it catch touches.
  bool BlocksRaycasts = true;

  void OnEnable() override;
  void OnDisable() override;
};

Tween AlphaTo(const Ref<CanvasGroup>& group, float alpha, float seconds);
