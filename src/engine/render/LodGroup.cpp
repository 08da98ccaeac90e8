#include "engine/render/LodGroup.h"

#include "engine/render/drawing/Viewer.h"

static auto& enabled = *new std::vector<LodGroup*>;

void LodGroup::OnEnable() {
  enabled.push_back(this);
  RecomputeBounds();
}

void LodGroup::OnDisable() {
  std::erase(enabled, this);
  for (const Level& level : Levels) {
    for (const auto& renderer : level.Renderers) {
      if (renderer && renderer->_group == this) renderer->_group = nullptr;
    }
  }
}

void LodGroup::RecomputeBounds() {
  for (const Level& level : Levels) {
    for (const auto& renderer : level.Renderers) {
      if (renderer) renderer->_levels = 0;
    }
  }
  const SceneObject& object = Owner();
  glm::vec3 low(INFINITY), high(-INFINITY);
  for (size_t i = 0; i < Levels.size(); i++) {
    for (const auto& renderer : Levels[i].Renderers) {
      if (!renderer) continue;
      renderer->_group = this;
      renderer->_levels |= 1u << i;
      const Sphere around = renderer->Around();
      if (i > 0 || around.Radius < 0) continue;
      const glm::vec3 middle = object.PointToLocal(around.Middle), scale = glm::abs(object.Scale());
      const float radius = around.Radius / std::max({scale.x, scale.y, scale.z, 1e-6f});
      low = glm::min(low, middle - radius);
      high = glm::max(high, middle + radius);
    }
  }
  _around = low.x > high.x ? Sphere() : Sphere{(low + high) * 0.5f, (high.x - low.x) * 0.5f};
}

void LodGroup::ChooseAll(const Viewer& viewer) {
  for (LodGroup* group : enabled) group->Choose(viewer);
}

void LodGroup::Choose(const Viewer& viewer) {
  const float height = viewer.HeightOf(_around.ToWorld(Owner()));
  _level = 0;
  while (_level < Levels.size() && height < Levels[_level].Height) _level++;
}
