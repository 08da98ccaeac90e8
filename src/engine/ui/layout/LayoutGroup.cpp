/*
 * Ties a group to its box while it is enabled, which is how Layout finds it, and gives derived
 * groups their shared arithmetic for children, paddings and alignment.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/ContentFitter.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutElement.h"

void LayoutGroup::Changed() { Layout::MarkObjectOf(*this); }

void LayoutGroup::OnEnable() {
  Box& box = Box::Need(Owner());
  box._layout = this;
  Layout::Mark(box);
}
void LayoutGroup::OnDisable() {
  Box* box = Box::Of(Owner());
  if (!box) return;
  // Marked while the box still holds the group; otherwise a box without a fitter or an outer group
  // wouldn't be queued.
  Layout::Mark(*box);
  box->_layout = nullptr;
}

LayoutSize LayoutGroup::AskSize(int axis) {
  // Within a running pass this does nothing, and the size just measured is returned.
  Layout::Finish();
  return _wanted[axis == 0 ? 0 : 1];
}

std::vector<Box*> LayoutGroup::Children() const {
  std::vector<Box*> children;
  const SceneObject& owner = Owner();
  for (int i = 0; i < owner.ChildCount(); i++) {
    const SceneObject& child = owner.Child(i);
    Box* box = Box::Of(child);
    if (!box || !child.Active()) continue;
    const auto element = child.Get<LayoutElement>();
    if (!element || !element->Enabled() || !element->IgnoreLayout) children.push_back(box);
  }
  return children;
}

float LayoutGroup::SizeOf(const Box& child, int axis) {
  const auto fitted = child._fitter ? child._fitter->SizeFor(axis) : std::nullopt;
  return fitted.value_or(child._size[axis]);
}

float LayoutGroup::PaddingAlong(int axis) const {
  return axis == 0 ? Padding->Left + Padding->Right : Padding->Top + Padding->Bottom;
}

float LayoutGroup::StartOffset(int axis, float block) const {
  const float before = axis == 0 ? Padding->Left : Padding->Top;
  // Own size 200, paddings of 10, a block of 100 and a share of 0.5 give 10 + 80 * 0.5 = 50.
  return before + (OwnSize(axis) - PaddingAlong(axis) - block) * ShareOf(Alignment)[axis];
}
