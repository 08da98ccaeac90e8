/*
 * Puts a picture for each visible particle into the shared batch, either facing the viewer or
 * stretched along its flight. `OnEnable` finds the system that `Around`, `SortedAt` and `Fill`
 * read, while `Prepare` looks it up for itself. Positions and velocities are in the object's space
 * or the world's, depending on `LocalSpace`, and both `Around` and `Fill` have to make the same
 * distinction.
 */
#include "engine/render/effects/ParticleRenderer.h"

#include "engine/object/Maths.h"
#include "engine/render/drawing/Batch.h"
#include "engine/render/drawing/Viewer.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/render/effects/TileGrid.h"

void ParticleRenderer::OnEnable() {
  _system = Get<ParticleSystem>();
  Renderer::OnEnable();
}

// Sizes have one scale only, so the largest axis counts, without its sign: (1, -3, 2) gives 3.
static float ScaleOf(const SceneObject& object) {
  const glm::vec3 scale = glm::abs(object.Scale());
  return std::max({scale.x, scale.y, scale.z});
}

Sphere ParticleRenderer::Around() const {
  if (!_system || _system->Particles().empty()) return {};
  glm::vec3 low(INFINITY), high(-INFINITY);
  float largest = 0;
  for (const Particle& particle : _system->Particles()) {
    low = glm::min(low, particle.Position);
    high = glm::max(high, particle.Position);
    largest = std::max(largest, particle.Size + glm::length(particle.Velocity) * Stretch);
  }
  const float scale = ScaleOf(Owner());
  const glm::vec3 middle = (low + high) * 0.5f;
  const float reach = glm::length(high - low) * 0.5f;
  // Positions in the world are spread out already, so only the size is scaled. With a reach of 3,
  // a largest size of 1 and a scale of 2, this gives 5, and 8 in the object's space.
  if (!_system->LocalSpace) return {middle, reach + largest * scale};
  return {Owner().PointToWorld(middle), (reach + largest) * scale};
}

/// A trail counts where it begins. Its middle may be nearer than the flame there, or behind the viewer, and it would
/// lie over the flame.
glm::vec3 ParticleRenderer::SortedAt(const Sphere& around) const {
  const bool isTrail = _system->Loop && !_system->LocalSpace;
  return isTrail ? Owner().Position() : around.Middle;
}

const std::vector<Silhouette>& ParticleRenderer::Shapes(glm::ivec2 tiles) const {
  const Ref<Texture> texture = Values.Has("_MainTex") ? Values.Texture("_MainTex") : Material->Texture("_MainTex");
  return (texture ? texture : Texture::White())->Silhouettes({{0, 0}, {1, 1}}, tiles);
}

void ParticleRenderer::Prepare() {
  if (const auto system = Get<ParticleSystem>()) Shapes(TileGrid(system->Tiles).Tiles);
}

void ParticleRenderer::Fill(const Viewer& viewer, Batch& batch) {
  constexpr float kFade = 0.3f;  // of their size, above the ground
  const TileGrid grid(_system->Tiles);
  const auto& silhouettes = Shapes(grid.Tiles);

  const SceneObject& object = Owner();
  const bool isLocal = _system->LocalSpace;
  const float scale = ScaleOf(object);
  for (const Particle& particle : _system->Particles()) {
    const ColorBytes color = particle.Color;
    // Tested after the conversion to bytes, so an alpha that comes out as 0 there is left out too.
    if (color.a == 0) continue;
    const glm::vec3 place = isLocal ? object.PointToWorld(particle.Position) : particle.Position;
    const float size = particle.Size * scale;
    glm::vec3 right, up;
    if (Stretch > 0) {
      const glm::vec3 way = isLocal ? object.DirectionToWorld(particle.Velocity) * scale : particle.Velocity;
      const glm::vec3 ahead = Normal(way);
      // A size of 1, a speed of 10 and a `Stretch` of 0.1 make it 2 long.
      right = ahead * (size + glm::length(way) * Stretch);
      // At right angles to both the flight and the line of sight, so that the breadth faces the
      // viewer.
      up = Normal(glm::cross(place - viewer.Place, ahead)) * size;
    } else {
      // Positive rotation turns clockwise: 90 makes `right` point down and `up` point right.
      const float angle = -glm::radians(particle.Rotation), along = std::cos(angle) * size,
                  across = std::sin(angle) * size;
      right = viewer.Right * along + viewer.Up * across;
      up = viewer.Up * along - viewer.Right * across;
    }
    const int shown = _system->TileOf(particle);
    // Dividing the plane by 0.3 of the size makes its value 1 at that height: for a size of 2, at
    // 0.6 above the ground. An infinite `w` stays infinite.
    batch.AddPicture(silhouettes[shown], grid.Area(shown), place - (right + up) * 0.5f, right, up, color,
                     Ground / (size * kFade));
  }
}
