#pragma once
#include <cmath>
#include <glm/vec4.hpp>

#include "engine/render/Renderer.h"

class ParticleSystem;

/// Shows the particles of the system beside it in the world, with its material. All of a system are drawn together.
class ParticleRenderer : public Renderer {
 public:
  /// With 0 particles face the viewer. Otherwise they lie along their flight, longer by the way of so many seconds.
  float Stretch = 0;
  /// The plane that they rise from: `xyz` is its normal, `w` how high the world's middle lies above it. Their pictures
  /// fade towards it, or it would cut them along a line.
  glm::vec4 Ground = kNoGround;
  static constexpr glm::vec4 kNoGround{0, 0, 0, INFINITY};

  void OnEnable() override;
  Sphere Around() const override;
  glm::vec3 SortedAt(const Sphere& around) const override;
  bool IsMadeAnew() const override { return true; }
  void Fill(const Viewer& viewer, Batch& batch) override;
  void Prepare() override;

 private:
  const std::vector<Silhouette>& Shapes(glm::ivec2 tiles) const;

  Ref<ParticleSystem> _system;
};
