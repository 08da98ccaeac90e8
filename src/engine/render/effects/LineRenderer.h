#pragma once
#include "engine/render/Renderer.h"

/// A ribbon through points of the world. It turns its breadth to the viewer. Along its length the texture shows once,
/// from left to right.
class LineRenderer : public Renderer {
 public:
  std::vector<glm::vec3> Points;
  float StartWidth = 1, EndWidth = 1;
  Color StartColor{1, 1, 1, 1}, EndColor{1, 1, 1, 1};

  Sphere Around() const override;
  bool IsMadeAnew() const override { return true; }
  void Fill(const Viewer& viewer, Batch& batch) override;
};
