#pragma once
#include "engine/ui/graphics/Image.h"

class TouchShape;

namespace UIExtend {

/// The image of the game's pages: it can also be mirrored, flipped or hollow, and its touch area may differ from what
/// is seen. Mirrored and flipped are simple and sliced ones.
class AdvancedImage : public Image {
 public:
  // ---- what is drawn
  /// Nothing is, while this is off; touches still arrive.
  Marked<bool, &AdvancedImage::MarkVertices> enabledPopulateMesh{this, true};
  virtual void UpdateVisible();
  /// The same, without a new mesh at each change.
  Marked<bool, &AdvancedImage::UpdateVisible> visible{this, true};
  /// Of simple ones: leaves out what is transparent at the sides. The sprite's middle lies at the pivot.
  Marked<bool, &AdvancedImage::MarkVertices> useSpriteMesh{this, false};
  /// The left half is repeated on the right, the upper one below; of sliced ones, these are the borders.
  Marked<bool, &AdvancedImage::MarkVertices> horizontalMirror{this, false}, verticalMirror{this, false};
  Marked<bool, &AdvancedImage::MarkVertices> horizontalFlip{this, false}, verticalFlip{this, false};
  /// Without `FillCenter`: the width of a frame in its place, as shares of the area.
  Marked<Edges, &AdvancedImage::MarkVertices> fillBorders{this};

  void SetNativeSize() override;
  void FillMesh(VertexList& mesh) override;

  // ---- what is touched
  /// The rectangle scaled about the pivot. For larger ones an invisible child catches what lies outside.
  glm::vec2 hitScale{1};
  /// Only this catches touches.
  Ref<TouchShape> hitArea;
  /// The sprite does, without what is transparent at the sides.
  bool useSpriteHitArea = false;

  void RaycastTargetChanged() override;
  bool HitTest(glm::vec2 screenPoint, Camera* camera) override;

  void Awake() override;
  void OnEnable() override;

 private:
  void FillShape(VertexList& mesh, ::Sprite& sprite);
  void FillBand(VertexList& mesh, const Rect& area, const Rect& texCoords) const;
  /// Units for each of the sprite's, where its own shape counts.
  glm::vec2 ShapeScale(const ::Sprite& sprite) const;
  bool HitsShape(glm::vec2 point) const;
  void CreateExpandedHitArea();

  Ref<Graphic> _expandGraphic;
};

}  // namespace UIExtend
