#include "ui/widgets/layout/AdvancedContentSizeFitter.h"

std::optional<float> AdvancedContentSizeFitter::SizeFor(int axis) const {
  const auto content = ContentFitter::SizeFor(axis);
  return content ? std::optional(*content + Offset) : std::nullopt;
}
