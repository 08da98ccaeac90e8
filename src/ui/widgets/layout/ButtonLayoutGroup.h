#pragma once
#include "engine/ui/layout/LineGroup.h"

/// A row or column in which texts are as long as they want to be, while images keep their size.
class ButtonLayoutGroup : public LineGroup {
 public:
  ButtonLayoutGroup();

  void Turn();
  Marked<bool, &ButtonLayoutGroup::Turn> IsVertical{this, false};

 protected:
  bool Controls(const Box& child, int axis) const override;
  LayoutSize AskChild(const Box& child, int axis) const override;
  /// How much room an image takes.
  virtual float GetMinSize(const Box& image, int axis) const;
};

/// The same as a column, in which scaled images take as much room as others.
class VerticalTextLayoutGroup : public ButtonLayoutGroup {
 public:
  VerticalTextLayoutGroup();

 protected:
  float GetMinSize(const Box& image, int axis) const override;
};
