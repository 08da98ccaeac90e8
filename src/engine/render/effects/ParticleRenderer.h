#pragma once
#include "engine/render/Renderer.h"

/// Shows the particles of the system beside it in the world, with its material. All of a system are drawn together.
class ParticleRenderer : public Renderer {
 public:
  /// They face the viewer. With this they lie along their flight instead, and are longer by the way of so many seconds.
  float Stretch = 0;
};
