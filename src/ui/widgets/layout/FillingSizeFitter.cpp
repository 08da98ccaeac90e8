#include "ui/widgets/layout/FillingSizeFitter.h"

std::optional<float> FillingSizeFitter::SizeFor(int axis) const {
  const auto content = ContentFitter::SizeFor(axis);
  const Box* outer = Box::Of(Owner())->Outer();
  return content && outer ? std::max(*content, outer->Size()[axis]) : content;
}
