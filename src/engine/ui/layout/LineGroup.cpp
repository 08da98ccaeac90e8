/*
 * Places children one after the other along one axis and each by itself across it. Measure adds up
 * what AskChild reports along the line and takes the largest across it. Arrange calls Measure
 * again for the totals and divides the group's own size by them.
 */
#include "engine/ui/layout/LineGroup.h"

#include "engine/ui/layout/Layout.h"

bool LineGroup::Controls(const Box&, int axis) const { return axis == 0 ? ControlWidth : ControlHeight; }

LayoutSize LineGroup::AskChild(const Box& child, int axis) const {
  LayoutSize size;
  if (Controls(child, axis)) {
    size = Layout::Ask(child, axis);
  } else {
    // Equal minimum and preferred sizes keep such a child from giving way in Arrange.
    size.Min = size.Preferred = SizeOf(child, axis);
  }
  if (Expands(axis)) size.Flexible = std::max(size.Flexible, 1.0f);
  return size;
}

LayoutSize LineGroup::Measure(int axis) {
  LayoutSize total;
  const auto children = Children();
  for (const Box* child : children) {
    const LayoutSize size = AskChild(*child, axis);
    if (axis == _along) {
      total.Min += size.Min;
      total.Preferred += size.Preferred;
      total.Flexible += size.Flexible;
    } else {
      total.Min = std::max(total.Min, size.Min);
      total.Preferred = std::max(total.Preferred, size.Preferred);
      total.Flexible = std::max(total.Flexible, size.Flexible);
    }
  }
  float extra = PaddingAlong(axis);
  // The check for empty matters: size() - 1 is unsigned and would wrap around.
  if (axis == _along && !children.empty()) extra += Spacing * static_cast<float>(children.size() - 1);
  total.Min += extra;
  total.Preferred += extra;
  return total;
}

void LineGroup::Arrange(int axis) {
  const auto children = Children();
  const float space = OwnSize(axis) - PaddingAlong(axis);
  const float share = ShareOf(Alignment)[axis];

  if (axis != _along) {
    for (Box* child : children) {
      const LayoutSize asked = AskChild(*child, axis);
      const float most = asked.Flexible > 0 ? space : asked.Preferred;
      const bool controls = Controls(*child, axis);
      // The upper bound is raised to the minimum because std::clamp needs ordered bounds. With a
      // minimum of 20 and a preferred 60, space 100 gives 60, and space 10 gives 20.
      const float size = controls ? std::clamp(space, asked.Min, std::max(asked.Min, most)) : SizeOf(*child, axis);
      child->PlaceAlong(axis, StartOffset(axis, size), size);
    }
    return;
  }

  // Between the smallest and the preferred size all give way alike; what is left over goes to the flexible ones.
  const LayoutSize total = Measure(axis);
  const float missing = total.Preferred - total.Min;
  // Totals of 100 and 200 in a group of 150 give 0.5, so a child asking for 20 to 60 gets 40.
  const float part = missing > 0 ? std::clamp((OwnSize(axis) - total.Min) / missing, 0.0f, 1.0f) : 0;
  const float free = std::max(OwnSize(axis) - total.Preferred, 0.0f);
  const float each = total.Flexible > 0 ? free / total.Flexible : 0;
  const float least = total.Min - PaddingAlong(axis), most = total.Preferred - PaddingAlong(axis);
  // Flexible children fill the space, so the line starts at the padding; otherwise the alignment
  // moves the line as a whole.
  float position = StartOffset(axis, total.Flexible > 0 ? space : std::clamp(space, least, most));
  for (Box* child : children) {
    const LayoutSize asked = AskChild(*child, axis);
    const float size = asked.Min + (asked.Preferred - asked.Min) * part;
    const float slot = size + asked.Flexible * each;
    const float own = Controls(*child, axis) ? slot : SizeOf(*child, axis);
    // A child that keeps its size is aligned within its slot: 40 in a slot of 100 at share 0.5
    // begins 30 further on.
    child->PlaceAlong(axis, position + (slot - own) * share, own);
    position += slot + Spacing;
  }
}
