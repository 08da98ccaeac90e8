#include "ui/widgets/layout/ReverseHorizontalLayoutGroup.h"

std::vector<Box*> ReverseHorizontalLayoutGroup::Children() const {
  auto children = HorizontalGroup::Children();
  std::ranges::reverse(children);
  return children;
}
