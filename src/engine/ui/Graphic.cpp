/*
 * Holds what graphics share: they register with their box while enabled, and Refill builds the
 * mesh that FillMesh describes. By default that is one quad over the box in the graphic's colour,
 * without a texture.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/MeshEffect.h"

void Graphic::MarkLayout() { Layout::MarkObjectOf(*this); }

void Graphic::FillMesh(VertexList& mesh) { mesh.AddQuad(Box().Area(), ColorBytes(Color), {{0, 0}, {1, 1}}); }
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
  // Another graphic may have taken the box's slot since, and its entry must stay.
  if (::Box* box = ::Box::Of(Owner()); box && box->_graphic == this) box->_graphic = nullptr;
}

void Graphic::Refill() {
  _stale = false;
  _mesh.Clear();
  FillMesh(_mesh);
  // Effects run on the filled mesh and before the extent is taken, so vertices they move or add
  // are counted.
  for (const auto& effect : Owner().GetAll<MeshEffect>()) {
    if (effect->Enabled()) effect->ModifyMesh(_mesh);
  }
  // Starts inside out, so the first vertex sets both corners; an empty mesh leaves Min above Max.
  _extent = {glm::vec2(INFINITY), glm::vec2(-INFINITY)};
  for (const Vertex& vertex : _mesh.Vertices) {
    _extent.Min = glm::min(_extent.Min, glm::vec2(vertex.Position));
    _extent.Max = glm::max(_extent.Max, glm::vec2(vertex.Position));
  }
}
