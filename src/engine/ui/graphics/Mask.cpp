/*
 * Enters itself in its object's box while enabled, and marks the canvas order on either change.
 */
#include "engine/ui/graphics/Mask.h"

#include "engine/ui/graphics/Canvas.h"

void Mask::OnEnable() {
  Box::Need(Owner())._mask = this;
  Canvas::MarkOrder(Owner());
}
void Mask::OnDisable() {
  if (Box* box = Box::Of(Owner())) box->_mask = nullptr;
  Canvas::MarkOrder(Owner());
}
