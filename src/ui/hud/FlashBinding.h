#pragma once
#include "engine/ui/graphics/Graphic.h"
#include "ui/binding/ValueBindings.h"

/// Lets a graphic blink a few times when its value becomes true, and then sets that back.
class FlashBinding : public UIBinding::OnWidget<UIBinding::BooleanBinding, Graphic> {
 public:
  int Times = 3;
  /// How long each blink takes, in seconds.
  float Duration = 0.3f;

 protected:
  void ApplyNewValue(bool value) override;

 private:
  void Finish();
};
