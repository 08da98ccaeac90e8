#include "ui/widgets/layout/ButtonLayoutGroup.h"

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/Layout.h"

ButtonLayoutGroup::ButtonLayoutGroup() : LineGroup(0) { Spacing.Keep(15); }
VerticalTextLayoutGroup::VerticalTextLayoutGroup() { IsVertical = true; }

void ButtonLayoutGroup::Turn() {
  _along = IsVertical ? 1 : 0;
  Changed();
}

bool ButtonLayoutGroup::Controls(const Box& child, int) const { return !child.Owner().Get<Image>(); }

LayoutSize ButtonLayoutGroup::AskChild(const Box& child, int axis) const {
  LayoutSize size = Layout::Ask(child, axis);
  if (!Controls(child, axis)) size.Min = size.Preferred = GetMinSize(child, axis);
  return size;
}

float ButtonLayoutGroup::GetMinSize(const Box& image, int axis) const {
  return SizeOf(image, axis) * image.Owner().LocalScale()[axis];
}
float VerticalTextLayoutGroup::GetMinSize(const Box& image, int axis) const { return SizeOf(image, axis); }
