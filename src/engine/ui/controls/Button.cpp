/*
 * A click and a submit both lead to `Clicked`, if usable.
 */
#include "engine/ui/controls/Button.h"

void Button::Click(PointerEvent&) { Button::Submit(); }
void Button::Submit() {
  if (CanInteract()) Clicked();
}
