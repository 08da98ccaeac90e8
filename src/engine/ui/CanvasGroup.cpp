#include "engine/ui/CanvasGroup.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Selectable.h"

void CanvasGroup::ShowState() {
  if (!ActiveAndEnabled()) return;
  for (const auto& control : Owner().GetAllInChildren<Selectable>()) control->ShowState();
}

void CanvasGroup::OnEnable() {
  Box::Need(Owner())._group = this;
  Canvas::MarkOrder(Owner());
}
void CanvasGroup::OnDisable() {
  if (Box* box = Box::Of(Owner())) box->_group = nullptr;
  Canvas::MarkOrder(Owner());
}
