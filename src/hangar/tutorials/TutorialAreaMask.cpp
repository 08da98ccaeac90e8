#include "hangar/tutorials/TutorialAreaMask.h"

#include "engine/render/Camera.h"

void TutorialAreaMask::UpdateClickableArea(const Ref<::Box>& newTargetRect, glm::vec2 newCenter, glm::vec2 newSize) {
  constexpr float kSame = 1;  // a control that trembles needs no new mesh
  SetEnabled(true);
  if (!newTargetRect) newCenter = newSize = glm::vec2(0);
  const bool isSame = newTargetRect == targetRect.Get() && glm::distance(center, newCenter) <= kSame &&
                      glm::distance(size, newSize) <= kSame;
  if (isSame) return;
  targetRect = newTargetRect;
  center = newCenter;
  size = newSize;
  MarkVertices();
}

void TutorialAreaMask::ClearMask() { SetEnabled(false); }

bool TutorialAreaMask::HitTest(glm::vec2 screenPoint, Camera* camera) {
  const auto target = targetRect.Get();
  if (!target || !target->ActiveAndEnabled()) return true;
  const glm::vec3 world = camera ? camera->ScreenToWorld({screenPoint, 1}) : glm::vec3(screenPoint, 0);
  return !target->Area().Contains(target->Owner().PointToLocal(world));
}

/// Four bands around the hole.
void TutorialAreaMask::FillMesh(VertexList& mesh) {
  const Rect outer = Box().Area(), hole{center - size / 2.f, center + size / 2.f};
  const ColorBytes color(Color.Get());
  for (const Rect& band :
       {Rect{outer.Min, {hole.Min.x, outer.Max.y}}, Rect{{hole.Min.x, hole.Max.y}, {hole.Max.x, outer.Max.y}},
        Rect{{hole.Max.x, outer.Min.y}, outer.Max}, Rect{{hole.Min.x, outer.Min.y}, {hole.Max.x, hole.Min.y}}}) {
    mesh.AddQuad(band, color, {});
  }
  if (size == glm::vec2(0)) return;
  // Panels and buttons lack these two corners.
  constexpr float kCorner = 16;
  const auto corner = [&](glm::vec2 at, float way) {
    const auto point = [&](glm::vec2 offset) { return Vertex{{at + offset * way, 0}, color}; };
    mesh.AddTriangle(point({0, 0}), point({kCorner, 0}), point({0, -kCorner}));
  };
  corner({hole.Min.x, hole.Max.y}, 1);
  corner({hole.Max.x, hole.Min.y}, -1);
}
