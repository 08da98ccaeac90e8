#pragma once
#include "engine/ui/graphics/Graphic.h"

/// Catches touches and draws nothing.
class EmptyGraphic : public Graphic {
 public:
  void FillMesh(VertexList& mesh) override;
};
