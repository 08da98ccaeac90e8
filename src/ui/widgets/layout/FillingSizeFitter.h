#pragma once
#include "engine/ui/layout/ContentFitter.h"

/// As large as its content, but never smaller than what it lies in: few children can share all of a scrolled row.
class FillingSizeFitter : public ContentFitter {
 public:
  std::optional<float> SizeFor(int axis) const override;
};
