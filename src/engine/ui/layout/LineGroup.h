#pragma once
#include "engine/ui/layout/LayoutGroup.h"

/// Children one after the other.
class LineGroup : public LayoutGroup {
 public:
  explicit LineGroup(int axis) : _along(axis) {}

  Marked<float, &LineGroup::Changed> Spacing{this, 0.0f};
  /// The group sets the children's size, by what they would like. Else they keep their own.
  Marked<bool, &LineGroup::Changed> ControlWidth{this, false}, ControlHeight{this, false};
  /// The children share the space that is left over.
  Marked<bool, &LineGroup::Changed> ExpandWidth{this, false}, ExpandHeight{this, false};

 protected:
  LayoutSize Measure(int axis) override;
  void Arrange(int axis) override;
  /// Whether the group sets this child's size; else it only places it.
  virtual bool Controls(const Box& child, int axis) const;
  virtual LayoutSize AskChild(const Box& child, int axis) const;

  int _along;

 private:
  bool Expands(int axis) const { return axis == 0 ? ExpandWidth : ExpandHeight; }
};

class HorizontalGroup : public LineGroup {
 public:
  HorizontalGroup() : LineGroup(0) {}
};

class VerticalGroup : public LineGroup {
 public:
  VerticalGroup() : LineGroup(1) {}
};
