/*
 * Crops the sprite's texture coordinates evenly about their centre to match the rectangle.
 */
#include "ui/widgets/images/CoverImage.h"

namespace UIExtend {

void CoverImage::FillMesh(VertexList& mesh) {
  const Ref<::Sprite> sprite = Shown();
  const Rect area = Box().Area();
  const glm::vec2 size = area.Size(), whole = sprite ? sprite->Area.Size() : glm::vec2(0);
  if (size.x <= 0 || size.y <= 0 || whole.x <= 0 || whole.y <= 0) return Image::FillMesh(mesh);
  _hasEdges = false;
  // A 200 by 100 sprite in a 100 by 100 rectangle shows (0.5, 1) of itself, losing a quarter at
  // the left and right.
  const glm::vec2 seen = size / whole / std::max(size.x / whole.x, size.y / whole.y);
  const Rect outer = sprite->Outer();
  const glm::vec2 rim = outer.Size() * (1.0f - seen) * 0.5f;
  mesh.AddQuad(area, ColorBytes(Color), {outer.Min + rim, outer.Max - rim});
}

}  // namespace UIExtend
