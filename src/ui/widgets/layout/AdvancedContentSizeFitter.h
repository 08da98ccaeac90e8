#pragma once
#include "engine/ui/layout/ContentFitter.h"

/// Somewhat larger than its content.
class AdvancedContentSizeFitter : public ContentFitter {
 public:
  Marked<float, &AdvancedContentSizeFitter::Changed> Offset{this, 0.0f};

  std::optional<float> SizeFor(int axis) const override;
};
