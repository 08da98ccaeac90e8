/*
 * Keeps a graphic's mesh until it is marked, and changes colours over time. `OnEnable` enters the
 * graphic in its object's box, where the canvas finds it; the canvas later calls `Refill`, which
 * runs `FillMesh` and the enabled effects and measures the extent for clipping. The tweens write
 * through `Color` and the group's `Alpha`.
 */
#include "engine/ui/graphics/Graphic.h"

#include "engine/tween/Animate.h"
#include "engine/tween/TweenAnimation.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/MeshEffect.h"
#include "engine/ui/layout/Layout.h"

void Graphic::MarkLayout() { Layout::MarkObjectOf(*this); }
// Assigns the whole colour, so that the change passes through `Marked` and the mesh is filled
// again.
void Graphic::SetAlpha(float alpha) { Color = ::Color{Color->r, Color->g, Color->b, alpha}; }

void Graphic::FillMesh(VertexList& mesh) { mesh.AddQuad(Box().Area(), ColorBytes(Color), {{0, 0}, {1, 1}}); }
void Graphic::RaycastTargetChanged() {}
bool Graphic::HitTest(glm::vec2, Camera*) { return true; }
Ref<Texture> Graphic::MainTexture() { return nullptr; }

::Box& Graphic::Box() const { return ::Box::Need(Owner()); }
Ref<::Canvas> Graphic::Canvas() const { return ::Canvas::Find(Owner()); }

void Graphic::OnEnable() {
  Box()._graphic = this;
  MarkVertices();
  MarkLayout();
  ::Canvas::MarkOrder(Owner());
}
void Graphic::OnDisable() {
  MarkLayout();
  ::Canvas::MarkOrder(Owner());
  // Another graphic may have taken the place in the box since, and must keep it.
  if (::Box* box = ::Box::Of(Owner()); box && box->_graphic == this) box->_graphic = nullptr;
}

void Graphic::Refill() {
  // Cleared first, so a `FillMesh` that throws is not tried again until the next mark.
  _stale = false;
  _mesh.Clear();
  FillMesh(_mesh);
  for (const auto& effect : Owner().GetAll<MeshEffect>()) {
    if (effect->Enabled()) effect->ModifyMesh(_mesh);
  }
  // Starts inverted, so the first vertex sets both corners.
  _extent = {glm::vec2(INFINITY), glm::vec2(-INFINITY)};
  for (const Vertex& vertex : _mesh.Vertices) {
    _extent.Min = glm::min(_extent.Min, glm::vec2(vertex.Position));
    _extent.Max = glm::max(_extent.Max, glm::vec2(vertex.Position));
  }
}

// ---------------------------------------------------------------- tweens

Tween ColorTo(const Ref<Graphic>& graphic, Color color, float seconds) {
  return Animate(
      graphic, [=] { return graphic->Color.Get(); }, color, seconds, [=](Color now) { graphic->Color = now; });
}
Tween AlphaTo(const Ref<Graphic>& graphic, float alpha, float seconds) {
  return Animate(
      graphic, [=] { return graphic->Color->a; }, alpha, seconds, [=](float now) { graphic->SetAlpha(now); });
}
Tween AlphaTo(const Ref<CanvasGroup>& group, float alpha, float seconds) {
  return Animate(
      group, [=] { return group->Alpha; }, alpha, seconds, [=](float now) { group->Alpha = now; });
}

static const TweenKind kinds[] = {
    {"ColorTo", [](SceneObject& object, const Value& to,
                   float seconds) { return ColorTo(object.Get<Graphic>(), FromValue<Color>(to), seconds); }},
    // Fades all that the object holds, when it has a group for that.
    {"AlphaTo",
     [](SceneObject& object, const Value& to, float seconds) {
       const auto group = object.Get<CanvasGroup>();
       const float alpha = FromValue<float>(to);
       // The group is preferred, as it fades the children as well; without one only the object's
       // own graphic fades.
       return group ? AlphaTo(group, alpha, seconds) : AlphaTo(object.Get<Graphic>(), alpha, seconds);
     }},
};
