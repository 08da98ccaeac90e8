#pragma once
#include "engine/ui/graphics/Image.h"

class TouchShape;

namespace UIExtend {

/// The image of the game's pages: it can also be mirrored, flipped or hollow, and its touch area may differ from what
/// is seen. Mirrored and flipped are simple and sliced ones.
class AdvancedImage : public Image {
 public:
  // ---- what is drawn
  /// While this is off nothing is drawn, but touches still arrive.
  Marked<bool, &AdvancedImage::MarkVertices> enabledPopulateMesh{this, true};
  virtual void UpdateVisible();
  /// The same, without a new mesh at each change.
  Marked<bool, &AdvancedImage::UpdateVisible> visible{this, true};
  /// Draws a simple image without the transparent parts at its sides. The sprite's middle lies at the pivot.
  Marked<bool, &AdvancedImage::MarkVertices> useSpriteMesh{this, false};
  /// Draw the sprite in the left half and mirrored in the right one, or in the upper half and mirrored below it. A
  /// sliced sprite then has no border in the middle.
  Marked<bool, &AdvancedImage::MarkVertices> horizontalMirror{this, false}, verticalMirror{this, false};
  Marked<bool, &AdvancedImage::MarkVertices> horizontalFlip{this, false}, verticalFlip{this, false};
  /// The widths of the frame that is drawn in the middle when `FillCenter` is off, as shares of the area.
  Marked<Edges, &AdvancedImage::MarkVertices> fillBorders{this};

  void SetNativeSize() override;
  void FillMesh(VertexList& mesh) override;

  // ---- what is touched
  /// Scales the touched rectangle about the pivot. If it is larger than the image, an invisible child catches the rest.
  glm::vec2 hitScale{1};
  /// If set, only this shape catches touches.
  Ref<TouchShape> hitArea;
  /// Only the sprite catches touches, without the transparent parts at its sides.
  bool useSpriteHitArea = false;

  void RaycastTargetChanged() override;
  bool HitTest(glm::vec2 screenPoint, Camera* camera) override;

  void Awake() override;
  void OnEnable() override;

 private:
  void FillShape(VertexList& mesh, ::Sprite& sprite);
  void FillBand(VertexList& mesh, const Rect& area, const Rect& texCoords) const;
  /// Units of the interface for each of the sprite's, where the sprite's own shape is used.
  glm::vec2 ShapeScale(const ::Sprite& sprite) const;
  bool HitsShape(glm::vec2 point) const;
  void CreateExpandedHitArea();

  Ref<Graphic> _expandGraphic;
};

}  // namespace UIExtend
