#include "ui/widgets/layout/RectTransformExtend.h"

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
glm::vec3 RectTransformExtend::GetWorldPointInWidget(const Box& box, glm::vec3 worldPoint) {
  return box.Owner().PointToLocal(worldPoint);
}
float RectTransformExtend::Width(const Box& box) { return box.Size().x; }
float RectTransformExtend::Height(const Box& box) { return box.Size().y; }

namespace UIComponent {

float UIRectTransform::Width() const { return RectSize().x; }
float UIRectTransform::Height() const { return RectSize().y; }
glm::vec2 UIRectTransform::RectSize() const { return Box::Of(Owner())->Size(); }
glm::vec2 UIRectTransform::Position() const { return glm::vec2(Owner().PointToWorld(glm::vec3(RectCenter(), 0))); }
glm::vec2 UIRectTransform::RectCenter() const { return Box::Of(Owner())->Area().Center(); }
glm::vec2 UIRectTransform::Poivt() const { return Box::Of(Owner())->Pivot; }
std::vector<glm::vec3> UIRectTransform::WouldCorners() const {
  const auto corners = Box::Of(Owner())->WorldCorners();
  return {corners.begin(), corners.end()};
}
std::vector<glm::vec2> UIRectTransform::RectCorners() const {
  const Rect area = Box::Of(Owner())->Area();
  return {area.Min, {area.Min.x, area.Max.y}, area.Max, {area.Max.x, area.Min.y}};
}

}  // namespace UIComponent
