#pragma once
#include "engine/ui/layout/LayoutGroup.h"

/// Children side by side like words: what no longer fits begins the next row. They keep their sizes.
class FlowGroup : public LayoutGroup {
 public:
  Marked<glm::vec2, &FlowGroup::Changed> Spacing{this, glm::vec2(0)};

 protected:
  LayoutSize Measure(int axis) override;
  void Arrange(int axis) override;

 private:
  struct Row {
    std::vector<Box*> Children;
    glm::vec2 Size{0};
  };
  std::vector<Row> Rows() const;
  float Height(const std::vector<Row>& rows) const;
};
