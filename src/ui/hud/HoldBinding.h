#pragma once
#include "ui/binding/UIControlBindings.h"
#include "ui/binding/ValueBindings.h"

/// Tells the view model whether its button is held, by any finger or key. A button that was already held before a
/// crash, a film or a pause counts as held afterwards, too.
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

/// Beside a HoldBinding, which then only obeys keys and controllers: fingers switch on by one tap, off by another.
class SwitchBinding : public UIBinding::UIPressBinding {
 public:
  void Press(PointerEvent& event) override;
};
