#pragma once
#include "engine/ui/layout/LayoutGroup.h"

/// Children in cells of one size, row by row.
class GridGroup : public LayoutGroup {
 public:
  Marked<glm::vec2, &GridGroup::Changed> CellSize{this, glm::vec2(100)};
  Marked<glm::vec2, &GridGroup::Changed> Spacing{this, glm::vec2(0)};
  /// 0: as many as fit.
  Marked<int, &GridGroup::Changed> Columns{this, 0};
  /// The cells share the width that is left over.
  Marked<bool, &GridGroup::Changed> ExpandWidth{this, false};

 protected:
  LayoutSize Measure(int axis) override;
  void Arrange(int axis) override;

 private:
  /// How many columns there is room for.
  int Fitting() const;
  int ColumnsFor(int children) const;
  /// The length of so many cells with the gaps between them.
  float Extent(int axis, int cells) const;
};
