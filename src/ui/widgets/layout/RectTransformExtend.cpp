#include "ui/widgets/layout/RectTransformExtend.h"

#include "engine/ui/layout/Box.h"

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
