#pragma once

/// What an object would like to measure along one axis. Flexible ones share what is left over.
struct LayoutSize {
  float Min = 0, Preferred = 0, Flexible = 0;
};

/// Components that layout groups and fitters ask for it.
class HasLayoutSize {
 public:
  virtual ~HasLayoutSize() = default;
  /// Across first: when the height is asked for, the width stands.
  virtual LayoutSize AskSize(int axis) = 0;
};
