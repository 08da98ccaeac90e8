#pragma once
#include "engine/ui/layout/LineGroup.h"

/// A row whose last child stands on the left.
class ReverseHorizontalLayoutGroup : public HorizontalGroup {
 protected:
  std::vector<Box*> Children() const override;
};
