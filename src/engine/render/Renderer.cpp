#include "engine/render/Renderer.h"

#include "engine/render/Camera.h"
#include "engine/render/drawing/Viewer.h"

static std::vector<Renderer*>& Renderers() {
  static auto& enabled = *new std::vector<Renderer*>;
  return enabled;
}
const std::vector<Renderer*>& Renderer::All() { return Renderers(); }

static int pictures = 1;
void Renderer::BeginPicture() { pictures++; }
void Renderer::MarkSeen() { _seen = pictures; }

void Renderer::OnEnable() {
  _enabledBehind = pictures;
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

Sphere Renderer::Around() const {
  if (!Mesh) return {};
  const SceneObject& object = Owner();
  const glm::vec4 bounds = Mesh->Bounds();
  const glm::vec3 scale = glm::abs(object.Scale());
  return {object.PointToWorld(bounds), bounds.w * std::max({scale.x, scale.y, scale.z})};
}

bool Renderer::Visible() const {
  if (_seen == pictures) return true;
  if (_enabledBehind != pictures || !ActiveAndEnabled()) return false;
  Sphere around = Around();
  if (around.Radius < 0) around = {Owner().Position(), 0};  // particles that are still to come
  return std::ranges::any_of(Camera::All(), [&](const auto& camera) {
    return camera->Layers >> (Owner().Layer & 31) & 1 && Viewer(*camera).Sees(around);
  });
}
