#pragma once
#include <glm/vec2.hpp>

#include "engine/object/Ease.h"
#include "engine/type/Object.h"

class Box;
class ScrollView;

/// Scrolls until a certain item is seen. With `moveIfView` it scrolls even when the item is seen already.
class ScrollRectExtend {
 public:
  /// Brings the item's middle to that of the view, or to a place `offset` beside it.
  static Ref<ScrollView> Move2TargetPosition(const Ref<ScrollView>& scroll, const Ref<Box>& target, float SmoothTime,
                                             bool moveIfView = false, glm::vec2 offset = glm::vec2(0),
                                             Ease ease = Ease::Linear);
  /// For lists that have objects only for what is seen: the item is known by its index and the step to the next one.
  static void MoveTargetToViewportInLoopList(const Ref<ScrollView>& scroll, int targetIndex, glm::vec2 childSize,
                                             glm::vec2 padding, float smoothTime, bool moveIfView = false,
                                             Ease ease = Ease::Linear);
};
