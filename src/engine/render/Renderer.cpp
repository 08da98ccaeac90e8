#include "engine/render/Renderer.h"

static std::vector<Renderer*>& Renderers() {
  static auto& enabled = *new std::vector<Renderer*>;
  return enabled;
}
const std::vector<Renderer*>& Renderer::All() { return Renderers(); }

void Renderer::OnEnable() {
  _place = Renderers().size();
  Renderers().push_back(this);
}

void Renderer::OnDisable() {
  Renderer* last = Renderers().back();
  Renderers()[_place] = last;
  last->_place = _place;
  Renderers().pop_back();
}

Ref<Material> Renderer::OwnMaterial() {
  if (Material && Material != _own) Material = _own = Material->Copy();
  return Material;
}

bool Renderer::Visible() const { return NotBuilt("Renderer.Visible"); }
void Renderer::WarmUp(const SceneObject&) { NotBuilt("Renderer.WarmUp"); }
