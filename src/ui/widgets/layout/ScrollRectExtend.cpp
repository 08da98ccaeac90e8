#include "ui/widgets/layout/ScrollRectExtend.h"

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/PageHepler.h"
#include "ui/widgets/layout/RectTransformExtend.h"

Ref<ScrollView> ScrollRectExtend::Move2TargetPosition(const Ref<ScrollView>& scroll, const Ref<Box>& target,
                                                      float SmoothTime, bool moveIfView, glm::vec2 offset, Ease ease) {
  scroll->StopMovement();
  Box &viewport = *Box::Of(*scroll->Viewport), &content = *Box::Of(*scroll->Content);
  if (!moveIfView && TarnGUI::PageHepler::ContainRectFully(&viewport, target)) return scroll;

  const auto middle = [&](const Box& box) {
    return glm::vec2(scroll->Owner().PointToLocal(RectTransformExtend::GetWidgetWorldPoint(box)));
  };
  const glm::vec2 way = middle(viewport) - middle(*target) + offset;
  const glm::vec2 hidden = content.Size() - viewport.Size();
  glm::vec2 goal = scroll->Position();
  for (const int axis : {0, 1}) {
    if (hidden[axis] > 0) goal[axis] = std::clamp(goal[axis] - way[axis] / hidden[axis], 0.0f, 1.0f);
  }
  ScrollTo(scroll, goal, SmoothTime).Ease(ease);
  return scroll;
}

void ScrollRectExtend::MoveTargetToViewportInLoopList(const Ref<ScrollView>& scroll, int targetIndex,
                                                      glm::vec2 childSize, glm::vec2 padding, float smoothTime,
                                                      bool moveIfView, Ease ease) {
  if (targetIndex < 0) return;
  scroll->StopMovement();
  if (scroll->Horizontal == scroll->Vertical) return;

  const int axis = scroll->Horizontal ? 0 : 1;
  const float seen = Box::Of(*scroll->Viewport)->Size()[axis];
  const float range = std::max(Box::Of(*scroll->Content)->Size()[axis] - seen, seen);
  const float place = static_cast<float>(targetIndex) * childSize[axis] + padding[axis];
  // Vertical scroll positions count from the end, but items from the beginning.
  const auto turned = [&](float position) { return axis == 0 ? position : 1 - position; };
  glm::vec2 goal = scroll->Position();
  const float ahead = place - range * turned(goal[axis]);
  if (!moveIfView && ahead >= 0 && ahead + childSize[axis] <= seen) return;
  goal[axis] = turned(std::clamp(place / std::max(range, 1.0f), 0.0f, 1.0f));
  ScrollTo(scroll, goal, smoothTime).Ease(ease);
}
