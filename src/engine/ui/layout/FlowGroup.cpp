/*
 * Packs children greedily into rows and places them row by row. The rows aren't stored: the height
 * measurement and both Arrange passes rebuild them from the group's own width, so that width must
 * be settled before the height is asked for.
 */
#include "engine/ui/layout/FlowGroup.h"

std::vector<FlowGroup::Row> FlowGroup::Rows() const {
  constexpr float kSlack = 0.01f;  // for sums that should just fit
  const float space = OwnSize(0) - PaddingAlong(0) + kSlack;
  std::vector<Row> rows;
  for (Box* child : Children()) {
    const glm::vec2 size(SizeOf(*child, 0), SizeOf(*child, 1));
    // The first child opens a row even if it is too wide. With space 100 and spacing 10, widths
    // 40, 40, 30 give 40 + 10 + 40 = 90, then 130, so the third begins a new row.
    if (rows.empty() || rows.back().Size.x + Spacing->x + size.x > space) {
      rows.push_back({{child}, size});
    } else {
      Row& row = rows.back();
      row.Children.push_back(child);
      row.Size = {row.Size.x + Spacing->x + size.x, std::max(row.Size.y, size.y)};
    }
  }
  return rows;
}

float FlowGroup::Height(const std::vector<Row>& rows) const {
  float height = 0;
  for (const Row& row : rows) height += row.Size.y + (&row == &rows.front() ? 0 : Spacing->y);
  return height;
}

LayoutSize FlowGroup::Measure(int axis) {
  if (axis == 1) {
    const float height = Height(Rows()) + PaddingAlong(1);
    return {height, height, 0};
  }
  // At least the widest child must fit; preferred is a single row of them all.
  float widest = 0, all = 0;
  for (const Box* child : Children()) {
    const float width = SizeOf(*child, 0);
    widest = std::max(widest, width);
    all += width + (all > 0 ? Spacing->x : 0);
  }
  return {widest + PaddingAlong(0), all + PaddingAlong(0), 0};
}

void FlowGroup::Arrange(int axis) {
  const auto rows = Rows();
  float top = StartOffset(1, Height(rows));
  for (const Row& row : rows) {
    float left = StartOffset(0, row.Size.x);
    for (Box* child : row.Children) {
      const float size = SizeOf(*child, axis);
      child->PlaceAlong(axis, axis == 0 ? left : top, size);
      left += SizeOf(*child, 0) + Spacing->x;
    }
    top += row.Size.y + Spacing->y;
  }
}
