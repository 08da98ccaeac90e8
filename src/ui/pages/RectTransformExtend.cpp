#include "ui/pages/RectTransformExtend.h"

#include "engine/ui/Box.h"

static void Move(Box& box, glm::vec2 way) { box.AnchoredPosition = box.AnchoredPosition.Get() + way; }

void RectTransformExtend::Left(Box& box, float left) { Move(box, {left - box.OffsetMin().x, 0}); }
void RectTransformExtend::Right(Box& box, float right) { Move(box, {-right - box.OffsetMax().x, 0}); }
void RectTransformExtend::Top(Box& box, float top) { Move(box, {0, -top - box.OffsetMax().y}); }
void RectTransformExtend::Bottom(Box& box, float bottom) { Move(box, {0, bottom - box.OffsetMin().y}); }

void RectTransformExtend::Set(Box& box, float left, float right, float top, float bottom) {
  Left(box, left);
  Right(box, right);
  Top(box, top);
  Bottom(box, bottom);
}

glm::vec3 RectTransformExtend::GetWidgetWorldPoint(const Box& box) {
  const glm::vec2 middle = box.Area().Center();
  const SceneObject& object = box.Owner();
  return object.Parent()->PointToWorld(object.LocalPosition() + glm::vec3(middle, 0));
}

bool RectTransformExtend::ContainRectFully(const Box& box, const Box& other) {
  constexpr float kRounding = 0.0001f;
  const auto outer = box.WorldCorners(), inner = other.WorldCorners();
  const glm::vec2 low = inner[0] - outer[0], high = outer[2] - inner[2];
  return std::min({low.x, low.y, high.x, high.y}) > -kRounding;
}
