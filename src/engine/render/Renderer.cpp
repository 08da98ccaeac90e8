#include "engine/render/Renderer.h"

#include "engine/render/Camera.h"
#include "engine/render/drawing/Viewer.h"

static auto& enabled = *new std::vector<Renderer*>;
const std::vector<Renderer*>& Renderer::All() { return enabled; }

static int pictures = 1;
void Renderer::BeginPicture() { pictures++; }
void Renderer::MarkSeen() { _seen = pictures; }

void Renderer::OnEnable() {
  _enabledBehind = pictures;
  _place = enabled.size();
  enabled.push_back(this);
}

void Renderer::OnDisable() {
  Renderer* last = enabled.back();
  enabled[_place] = last;
  last->_place = _place;
  enabled.pop_back();
}

Ref<Material> Renderer::OwnMaterial() {
  if (Material && Material != _own) Material = _own = Material->Copy();
  return Material;
}

Sphere Renderer::Around() const { return Mesh ? Mesh->Around().ToWorld(Owner()) : Sphere(); }

bool Renderer::Visible() const {
  if (_seen == pictures) return true;
  if (_enabledBehind != pictures || !ActiveAndEnabled()) return false;
  Sphere around = Around();
  if (around.Radius < 0) around = {Owner().Position(), 0};  // particles that are still to come
  return std::ranges::any_of(Camera::All(), [&](const auto& camera) {
    return camera->Layers >> (Owner().Layer & 31) & 1 && Viewer(*camera).Sees(around);
  });
}
