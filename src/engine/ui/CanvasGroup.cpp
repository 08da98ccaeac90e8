/*
 * Ties the group to its object's box while enabled, and marks the canvas order on both changes.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/ui/Canvas.h"

void CanvasGroup::OnEnable() {
  Box::Need(Owner())._group = this;
  Canvas::MarkOrder(Owner());
}
void CanvasGroup::OnDisable() {
  // Of can come back empty, so the box is tested here and not created anew.
  if (Box* box = Box::Of(Owner())) box->_group = nullptr;
  Canvas::MarkOrder(Owner());
}
