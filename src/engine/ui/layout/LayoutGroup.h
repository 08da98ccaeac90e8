#pragma once
#include <vector>

#include "engine/ui/layout/Alignment.h"
#include "engine/ui/layout/Box.h"
#include "engine/ui/layout/LayoutSize.h"

/// Places the children of its object. Inactive ones do not count, nor those whose `LayoutElement` says so. Overrides of
/// the hooks call those of this class.
class LayoutGroup : public Component, public HasLayoutSize {
 public:
  void Changed();

  Marked<Edges, &LayoutGroup::Changed> Padding{this};
  /// Of the children, where they leave space.
  Marked<::Alignment, &LayoutGroup::Changed> Alignment{this, ::Alignment::TopLeft};

  LayoutSize AskSize(int axis) override;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  /// Works out what the group would like to measure.
  virtual LayoutSize Measure(int axis) = 0;
  /// Places the children along the axis, and sets their sizes. The group's own size is final by then.
  virtual void Arrange(int axis) = 0;

  /// The children that it places, in this order.
  virtual std::vector<Box*> Children() const;
  Box& Own() const { return *Box::Of(Owner()); }
  float OwnSize(int axis) const { return Own()._size[axis]; }
  /// The size of a child that the group doesn't resize.
  static float SizeOf(const Box& child, int axis);
  /// The paddings at both ends together.
  float PaddingAlong(int axis) const;
  /// Where a block begins that is as long as this: from the left, or from the top.
  float StartOffset(int axis, float block) const;

 private:
  friend class Layout;

  LayoutSize _wanted[2];
};
