#pragma once
#include "ui/binding/UIControlBindings.h"
#include "ui/binding/ValueBindings.h"

/// Tells the view model whether its button is held, by any finger or key. Who has held it since before a fall, a film
/// or a pause means it, too.
class HoldBinding : public UIBinding::BooleanBinding, public PressHandler {
 public:
  void Press(PointerEvent& event) override;
  void Release(PointerEvent& event) override;
  bool TakesHeld(const PointerEvent& event) const override;

 protected:
  void ApplyNewValue(bool) override {}

 private:
  bool IsHeldBy(const PointerEvent& event) const;

  int _fingers = 0;
};

/// Beside it: fingers only switch what keys and controllers hold, by a tap for on and another for off.
class SwitchBinding : public UIBinding::UIPressBinding {
 public:
  void Press(PointerEvent& event) override;
};
