#pragma once
#include "engine/ui/controls/Selectable.h"

class Button : public Selectable, public ClickHandler {
 public:
  /// By a tap or the enter key.
  Event<> Clicked;

  void Click(PointerEvent& event) override;
  void Submit() override;
};
