/*
 * Enters the group in its object's box and makes the canvas collect again.
 */
#include "engine/ui/graphics/CanvasGroup.h"

#include "engine/ui/graphics/Canvas.h"

void CanvasGroup::OnEnable() {
  Box::Need(Owner())._group = this;
  Canvas::MarkOrder(Owner());
}
void CanvasGroup::OnDisable() {
  if (Box* box = Box::Of(Owner())) box->_group = nullptr;
  Canvas::MarkOrder(Owner());
}
