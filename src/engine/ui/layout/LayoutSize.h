#pragma once

/// What an object would like to measure along one axis. Flexible ones share what is left over.
struct LayoutSize {
  float Min = 0, Preferred = 0, Flexible = 0;
};

/// Components that layout groups and fitters ask for their size.
class HasLayoutSize {
 public:
  virtual ~HasLayoutSize() = default;
  /// The width is asked for first, and is final when the height is asked for.
  virtual LayoutSize AskSize(int axis) = 0;
};
