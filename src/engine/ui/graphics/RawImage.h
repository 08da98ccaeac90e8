#pragma once
#include "engine/ui/graphics/Graphic.h"

/// Shows a texture, or a part of it.
class RawImage : public Graphic {
 public:
  Marked<Ref<::Texture>, &RawImage::MarkMaterial> Texture{this};
  /// In shares of the texture; beyond 1 it repeats, if the texture does.
  Marked<Rect, &RawImage::MarkVertices> Part{this, Rect{{0, 0}, {1, 1}}};
  void SetNativeSize();

  void FillMesh(VertexList& mesh) override;
  Ref<::Texture> MainTexture() override;
};
