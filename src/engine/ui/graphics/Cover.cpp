/*
 * Enters itself in the box's separate place for covers, which the canvas reads after the children.
 */
#include "engine/ui/graphics/Cover.h"

#include "engine/ui/graphics/Canvas.h"

Cover::Cover() { RaycastTarget = false; }

void Cover::OnEnable() {
  Box()._cover = this;
  MarkVertices();
  ::Canvas::MarkOrder(Owner());
}
void Cover::OnDisable() {
  ::Canvas::MarkOrder(Owner());
  if (::Box* box = ::Box::Of(Owner()); box && box->_cover == this) box->_cover = nullptr;
}
