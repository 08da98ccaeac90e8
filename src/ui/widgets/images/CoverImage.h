#pragma once
#include "engine/ui/graphics/Image.h"

namespace UIExtend {

/// Fills its rectangle with the middle of the sprite, cut to the same proportions, so that nothing is stretched.
class CoverImage : public Image {
 public:
  void FillMesh(VertexList& mesh) override;
};

}  // namespace UIExtend
