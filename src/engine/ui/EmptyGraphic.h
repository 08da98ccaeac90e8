#pragma once
#include "engine/ui/Graphic.h"

/// Catches touches and draws nothing.
class EmptyGraphic : public Graphic {
 public:
  void FillMesh(VertexList& mesh) override;
};
