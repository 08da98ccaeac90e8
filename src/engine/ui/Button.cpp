/*
 * A click and a submit end in the same Clicked(), reached only while CanInteract() holds.
 */
#include "engine/ui/Button.h"

void Button::Click(PointerEvent&) { Button::Submit(); }
void Button::Submit() {
  if (CanInteract()) Clicked();
}
