#pragma once
#include "engine/ui/graphics/Image.h"

namespace UIExtend {

/// Fills its rectangle with as much of the sprite's middle as has the same form: nothing is stretched.
class CoverImage : public Image {
 public:
  void FillMesh(VertexList& mesh) override;
};

}  // namespace UIExtend
