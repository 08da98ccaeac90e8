#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/LayoutSize.h"

enum class ImageType : uint8_t { Simple, Sliced, Tiled, Filled };
enum class FillMethod : uint8_t { Across, Upright, Radial };

/// Shows a sprite.
class Image : public Graphic, public HasLayoutSize {
 public:
  void MarkSprite();

  /// None fills the rectangle with the colour.
  Marked<Ref<::Sprite>, &Image::MarkSprite> Sprite{this};
  /// Shown in the sprite's place while it is set.
  Marked<Ref<::Sprite>, &Image::MarkSprite> OverrideSprite{this};
  Marked<ImageType, &Image::MarkVertices> Type{this, ImageType::Simple};
  /// For sliced and tiled images: whether the part inside the border shows.
  Marked<bool, &Image::MarkVertices> FillCenter{this, true};
  /// Simple and filled ones stay inside the rectangle.
  Marked<bool, &Image::MarkVertices> PreserveAspect{this, false};

  // ---- for filled images
  Marked<FillMethod, &Image::MarkVertices> Method{this, FillMethod::Across};
  /// 0..1
  Marked<float, &Image::MarkVertices> FillAmount{this, 1.0f};
  /// From the left, the bottom or clockwise from the top; or else the other way.
  Marked<bool, &Image::MarkVertices> FillForward{this, true};

  /// As large as the sprite; both anchors come together at the lower one.
  virtual void SetNativeSize();
  /// The override sprite, or else the sprite.
  Ref<::Sprite> Shown() const;

  void FillMesh(VertexList& mesh) override;
  Ref<::Texture> MainTexture() override;
  LayoutSize AskSize(int axis) override;

 protected:
  /// Where the sprite's own pixels lie, without its padding.
  Rect DrawnArea(const ::Sprite& sprite, bool preserveAspect) const;

 private:
  void FillFrame(VertexList& mesh, const ::Sprite& sprite) const;
  void FillShare(VertexList& mesh, const Rect& area, const Rect& texCoords) const;
};
