/*
 * Builds the mesh and answers touches for an image that can be mirrored, flipped, hollow or drawn
 * by its sprite's own shape. FillMesh cuts the picture along both axes, where flipping and
 * mirroring only change the cuts, and makes a grid of cells from them; without a filled centre,
 * FillBand adds a frame in its place. FillShape and HitsShape share ShapeScale, so that the
 * touched shape matches the drawn one. For touches outside the rectangle, Awake adds a larger
 * child, while HitTest scales the point instead of the shape.
 */
#include "ui/widgets/images/AdvancedImage.h"

#include "engine/render/Camera.h"
#include "engine/text/Text.h"
#include "engine/ui/graphics/EmptyGraphic.h"
#include "engine/ui/graphics/TouchShape.h"
#include "engine/ui/layout/LayoutElement.h"

namespace UIExtend {

void AdvancedImage::UpdateVisible() { Culled = !visible; }

void AdvancedImage::OnEnable() {
  Image::OnEnable();
  UpdateVisible();
}

void AdvancedImage::SetNativeSize() {
  Image::SetNativeSize();
  const bool canMirror = Shown() && (Type == ImageType::Simple || Type == ImageType::Sliced);
  if (!canMirror) return;
  // A sprite of 100 by 40, mirrored horizontally, becomes 200 by 40, so each half keeps the
  // sprite's size.
  Box().SetOwnSize(Shown()->Size() * glm::vec2(horizontalMirror ? 2 : 1, verticalMirror ? 2 : 1));
}

// ---------------------------------------------------------------- the mesh

namespace {

/// One side of the picture, as its measures from the edge of the rectangle and their texture coordinates.
struct Side {
  float Padding, Border;
  float Outer, Inner;
};

/// Where the picture is cut along one axis, and what stands there.
struct Cuts {
  struct Cut {
    float Place, TexCoord;
    bool operator==(const Cut&) const = default;
  };
  std::array<Cut, 5> All;
  size_t Count = 0;

  // Drops a cut equal to the one before, so an axis without borders or mirroring has 2 cuts. Start
  // and end, two borders and the fold make at most 5, which is the size of `All`.
  void Add(float place, float texCoord) {
    const Cut cut{place, texCoord};
    if (Count == 0 || !(cut == All[Count - 1])) All[Count++] = cut;
  }
};

}  // namespace

void AdvancedImage::FillMesh(VertexList& mesh) {
  if (!enabledPopulateMesh) return;
  const Ref<::Sprite> sprite = Shown();
  if (!sprite || Type == ImageType::Tiled || Type == ImageType::Filled) return Image::FillMesh(mesh);
  _hasEdges = Type == ImageType::Sliced;
  if (Type == ImageType::Simple && useSpriteMesh) return FillShape(mesh, *sprite);

  // A picture without borders is treated as one with borders of size 0.
  const bool hasBorder = Type == ImageType::Sliced && sprite->Border != Edges{};
  const Rect area = hasBorder ? Box().Area() : DrawnArea(*sprite, PreserveAspect && Type == ImageType::Simple);
  const Rect outer = sprite->Outer(), inner = hasBorder ? sprite->Inner() : outer;
  const Edges border = hasBorder ? sprite->Border : Edges{}, padding = hasBorder ? sprite->Padding : Edges{};

  Cuts cuts[2];
  Rect middle, middleTexCoords;
  for (const int axis : {0, 1}) {
    const bool isAcross = axis == 0;
    Side low{isAcross ? padding.Left : padding.Bottom, isAcross ? border.Left : border.Bottom, outer.Min[axis],
             inner.Min[axis]};
    Side high{isAcross ? padding.Right : padding.Top, isAcross ? border.Right : border.Top, outer.Max[axis],
              inner.Max[axis]};
    // A flip swaps whole sides, so borders and padding stay with their part of the texture. It
    // comes before mirroring, which then copies the flipped side.
    if (isAcross ? horizontalFlip : verticalFlip) std::swap(low, high);
    middleTexCoords.Min[axis] = low.Inner;
    middleTexCoords.Max[axis] = high.Inner;

    const bool isMirrored = isAcross ? horizontalMirror : verticalMirror;
    Side &kept = isAcross ? low : high, &covered = isAcross ? high : low;
    // The texture's far end, read before `covered` is overwritten. Mirrored over a width of 200
    // without borders, the cuts are 0, 100 and 200 with texture coordinates 0, 1 and 0.
    const float fold = covered.Inner;
    if (isMirrored) covered = kept;
    const float size = area.Size()[axis], borders = low.Border + high.Border;
    // Borders that do not fit shrink together: 30 and 30 in a width of 40 become 20 each, and the
    // middle gets width 0.
    if (borders > size) {
      for (Side* side : {&low, &high}) side->Border *= size / borders, side->Padding *= size / borders;
    }

    middle.Min[axis] = area.Min[axis] + low.Border;
    middle.Max[axis] = area.Max[axis] - high.Border;
    cuts[axis].Add(area.Min[axis] + low.Padding, low.Outer);
    cuts[axis].Add(middle.Min[axis], low.Inner);
    if (isMirrored) cuts[axis].Add(middle.Center()[axis], fold);
    cuts[axis].Add(middle.Max[axis], high.Inner);
    cuts[axis].Add(area.Max[axis] - high.Padding, high.Outer);
  }

  const auto& [columns, rows] = cuts;
  // The mesh may already hold vertices, so indices count from here.
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  for (size_t x = 0; x < columns.Count; x++) {
    for (size_t y = 0; y < rows.Count; y++) {
      mesh.Vertices.push_back({.Position = {columns.All[x].Place, rows.All[y].Place, 0},
                               .Color = Color.Get(),
                               .TexCoord = {columns.All[x].TexCoord, rows.All[y].TexCoord}});
    }
  }
  for (size_t x = 0; x + 1 < columns.Count; x++) {
    for (size_t y = 0; y + 1 < rows.Count; y++) {
      const Rect cell{{columns.All[x].Place, rows.All[y].Place}, {columns.All[x + 1].Place, rows.All[y + 1].Place}};
      const bool isMiddle = cell.Min.x >= middle.Min.x && cell.Max.x <= middle.Max.x && cell.Min.y >= middle.Min.y &&
                            cell.Max.y <= middle.Max.y;
      // Cuts at the same place but with different texture coordinates give empty cells, which are
      // left out.
      if (cell.Size().x <= 0 || cell.Size().y <= 0 || (isMiddle && !FillCenter)) continue;
      // Vertices were added column by column: with 4 rows, cell (1, 2) starts at `first` + 6, and
      // its neighbour to the right at `first` + 10.
      const auto corner = first + static_cast<uint32_t>(x * rows.Count + y);
      const auto next = corner + static_cast<uint32_t>(rows.Count);
      mesh.Indices.insert(mesh.Indices.end(), {corner, corner + 1, next + 1, next + 1, next, corner});
    }
  }
  if (!FillCenter) FillBand(mesh, middle, middleTexCoords);
}

void AdvancedImage::FillBand(VertexList& mesh, const Rect& area, const Rect& texCoords) const {
  const Edges& width = fillBorders;
  // Mixing from end to end also works for flipped texture coordinates, where Min is larger than
  // Max.
  const auto inside = [&](const Rect& rect) {
    return Rect{glm::mix(rect.Min, rect.Max, glm::vec2(width.Left, width.Bottom)),
                glm::mix(rect.Max, rect.Min, glm::vec2(width.Right, width.Top))};
  };
  const Rect hole = inside(area), from = inside(texCoords);
  const auto add = [&](float share, const Rect& part, const Rect& partTexCoords) {
    if (share > 0) mesh.AddQuad(part, Color.Get(), partTexCoords);
  };
  // Bottom and top take the full width and the sides only the height between them, so corners are
  // not drawn twice.
  add(width.Bottom, {area.Min, {area.Max.x, hole.Min.y}}, {texCoords.Min, {texCoords.Max.x, from.Min.y}});
  add(width.Top, {{area.Min.x, hole.Max.y}, area.Max}, {{texCoords.Min.x, from.Max.y}, texCoords.Max});
  add(width.Left, {{area.Min.x, hole.Min.y}, {hole.Min.x, hole.Max.y}},
      {{texCoords.Min.x, from.Min.y}, {from.Min.x, from.Max.y}});
  add(width.Right, {{hole.Max.x, hole.Min.y}, {area.Max.x, hole.Max.y}},
      {{from.Max.x, from.Min.y}, {texCoords.Max.x, from.Max.y}});
}

glm::vec2 AdvancedImage::ShapeScale(const ::Sprite& sprite) const {
  return DrawnArea(sprite, PreserveAspect).Size() / sprite.Area.Size();
}

void AdvancedImage::FillShape(VertexList& mesh, ::Sprite& sprite) {
  const glm::vec3 scale(ShapeScale(sprite), 1);
  const Ref<Mesh>& shape = sprite.Shape();
  // Replaces what the mesh held, and scales the copy, so the sprite's shape stays unchanged.
  mesh.Vertices = shape->Vertices;
  mesh.Indices = shape->Indices;
  for (Vertex& vertex : mesh.Vertices) {
    vertex.Position *= scale;
    vertex.Color = Color.Get();
  }
}

// ---------------------------------------------------------------- touches

void AdvancedImage::Awake() {
  // The child is made once, with `hitScale` as it is now; later changes only reach HitTest.
  if (RaycastTarget && (hitScale.x > 1 || hitScale.y > 1)) CreateExpandedHitArea();
}

void AdvancedImage::CreateExpandedHitArea() {
  const auto child = SceneObject::Create(Format("Expand Hit Area For ({0})", Owner().Name), &Owner());
  child->Layer = Owner().Layer;
  child->Add<LayoutElement>().IgnoreLayout = true;

  // The touched area follows the image when that changes its size.
  const glm::vec2 pivot = Box().Pivot;
  ::Box& area = ::Box::Need(*child);
  area.Pivot = pivot;
  // With pivot 0.5 and scale 2 the anchors are -0.5 and 1.5, which is twice the parent's size
  // about the same pivot.
  area.AnchorMin = pivot - pivot * hitScale;
  area.AnchorMax = pivot + (1.0f - pivot) * hitScale;
  area.SizeDelta = glm::vec2(0);
  area.AnchoredPosition = glm::vec2(0);
  _expandGraphic = &child->Add<EmptyGraphic>();
}

void AdvancedImage::RaycastTargetChanged() {
  if (_expandGraphic) _expandGraphic->RaycastTarget = RaycastTarget;
}

bool AdvancedImage::HitTest(glm::vec2 screenPoint, Camera* camera) {
  if (!useSpriteHitArea && !hitArea && hitScale == glm::vec2(1)) return Image::HitTest(screenPoint, camera);
  glm::vec2 point = camera ? glm::vec2(camera->ScreenToWorld({screenPoint, 0})) : screenPoint;
  const glm::vec2 pivot = Owner().Position();
  // Pulling the point in equals enlarging the shape: at scale 2, a touch 60 from the pivot is
  // tested at 30.
  point = pivot + (point - pivot) / hitScale;

  const glm::vec2 local = Owner().PointToLocal({point, 0});
  if (useSpriteHitArea && HitsShape(local)) return true;
  if (hitArea && hitArea->Contains(point)) return true;
  // The rectangle counts only when no other shape is chosen.
  return !useSpriteHitArea && !hitArea && Box().Area().Contains(local);
}

bool AdvancedImage::HitsShape(glm::vec2 point) const {
  const Ref<::Sprite> sprite = Shown();
  if (!sprite) return false;
  point /= ShapeScale(*sprite);
  const Ref<Mesh>& shape = sprite->Shape();
  for (size_t i = 0; i + 2 < shape->Indices.size(); i += 3) {
    // A point inside a triangle lies on the same side of all three edges.
    bool isLeft = false, isRight = false;
    for (size_t k = 0; k < 3; k++) {
      const glm::vec2 a = shape->Vertices[shape->Indices[i + k]].Position;
      const glm::vec2 b = shape->Vertices[shape->Indices[i + (k + 1) % 3]].Position;
      const float side = (b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x);
      // A point on an edge gives 0 and sets neither flag there, so it counts as inside; either
      // winding works.
      isLeft = isLeft || side > 0;
      isRight = isRight || side < 0;
    }
    if (!isLeft || !isRight) return true;
  }
  return false;
}

}  // namespace UIExtend
