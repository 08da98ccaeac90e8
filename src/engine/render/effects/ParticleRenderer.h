#pragma once
#include "engine/render/Renderer.h"

class ParticleSystem;

/// Shows the particles of the system beside it in the world, with its material. All of a system are drawn together.
class ParticleRenderer : public Renderer {
 public:
  /// They face the viewer. With this they lie along their flight instead, and are longer by the way of so many seconds.
  float Stretch = 0;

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
