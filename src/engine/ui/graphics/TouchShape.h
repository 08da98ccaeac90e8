#pragma once
#include <vector>

#include "engine/ui/layout/Box.h"

/// An area of any form, for what is to be touched there.
class TouchShape : public Component {
 public:
  /// In the object's own space, one after the other around the area.
  std::vector<glm::vec2> Corners;

  bool Contains(glm::vec2 world) const;
};
