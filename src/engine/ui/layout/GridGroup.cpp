/*
 * Lays children out in equal cells, filling a row before the next begins. The width is measured
 * from the number of columns or children alone, while the height and the placing derive the
 * columns from the group's own width, which must therefore be settled first.
 */
#include "engine/ui/layout/GridGroup.h"

int GridGroup::Fitting() const {
  if (Columns > 0) return Columns;
  // One gap is added because n cells have n - 1 gaps: width 320, cells of 100 and gaps of 10 give
  // 330 / 110 = 3.
  const float space = OwnSize(0) - PaddingAlong(0) + Spacing->x;
  const float cell = CellSize->x + Spacing->x;
  return std::max(cell > 0 ? static_cast<int>(space / cell + 0.001f) : 1, 1);
}
int GridGroup::ColumnsFor(int children) const {
  return Columns > 0 ? Columns : std::min(Fitting(), std::max(children, 1));
}

float GridGroup::Extent(int axis, int cells) const {
  return static_cast<float>(cells) * CellSize.Get()[axis] +
         static_cast<float>(std::max(cells - 1, 0)) * Spacing.Get()[axis];
}

LayoutSize GridGroup::Measure(int axis) {
  const int count = static_cast<int>(Children().size());
  if (axis == 0) {
    const int least = Columns > 0 ? std::min<int>(Columns, count) : std::min(count, 1);
    const int wanted = Columns > 0 ? least : count;
    return {Extent(0, least) + PaddingAlong(0), Extent(0, wanted) + PaddingAlong(0), 0};
  }
  const int columns = ColumnsFor(count);
  // Rounds up to whole rows: 7 children in 3 columns take (7 + 2) / 3 = 3.
  const float height = Extent(1, (count + columns - 1) / columns) + PaddingAlong(1);
  return {height, height, 0};
}

void GridGroup::Arrange(int axis) {
  const auto children = Children();
  const int count = static_cast<int>(children.size());
  const int columns = ColumnsFor(count);
  const int cells = axis == 0 ? std::min(columns, count) : (count + columns - 1) / columns;
  float size = CellSize.Get()[axis], extra = 0;
  if (axis == 0 && ExpandWidth) {
    // Shared among the columns that fit, not those in use, so a few children don't stretch over
    // the whole width.
    extra = std::max(OwnSize(0) - PaddingAlong(0) - Extent(0, Fitting()), 0.0f) / static_cast<float>(Fitting());
    size += extra;
  }
  const float start = StartOffset(axis, Extent(axis, cells) + extra * static_cast<float>(cells));
  const float step = size + Spacing.Get()[axis];
  for (int i = 0; i < count; i++) {
    const int cell = axis == 0 ? i % columns : i / columns;
    children[i]->PlaceAlong(axis, start + static_cast<float>(cell) * step, size);
  }
}
