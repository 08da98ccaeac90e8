/*
 * Builds the mesh of a picture and tells the layout how much room it would like. Shown settles
 * which sprite counts, and size, texture and mesh all ask it, so an override changes them
 * together. FillMesh then goes one of three ways by Type: FillFrame for a sprite with a border,
 * FillShare for a picture shown in part, or else a single quad.
 */
#include "engine/ui/graphics/Image.h"

// Another sprite may bring another shape, texture and size, so all three are marked.
void Image::MarkSprite() {
  MarkVertices();
  MarkMaterial();
  MarkLayout();
}

Ref<::Sprite> Image::Shown() const { return OverrideSprite.Get() ? OverrideSprite : Sprite; }

Ref<::Texture> Image::MainTexture() {
  const Ref<::Sprite> sprite = Shown();
  return sprite ? sprite->Texture : nullptr;
}

void Image::SetNativeSize() {
  const Ref<::Sprite> sprite = Shown();
  if (sprite) Box().SetOwnSize(sprite->Size());
}

// A stretched picture asks only for its corners: borders of 10 and 12 give a width of 22, however
// wide the sprite is.
LayoutSize Image::AskSize(int axis) {
  const Ref<::Sprite> sprite = Shown();
  if (!sprite) return {};
  const bool isStretched = Type == ImageType::Sliced || Type == ImageType::Tiled;
  const Edges& border = sprite->Border;
  const bool isWidth = axis == 0;
  const float corners = isWidth ? border.Left + border.Right : border.Bottom + border.Top;
  return {0, isStretched ? corners : isWidth ? sprite->Size().x : sprite->Size().y, 0};
}

// ---------------------------------------------------------------- the mesh

Rect Image::DrawnArea(const ::Sprite& sprite, bool preserveAspect) const {
  Rect area = Box().Area();
  const glm::vec2 whole = sprite.Size();
  if (whole.x <= 0 || whole.y <= 0) return area;
  if (preserveAspect) {
    // The free space lies where the pivot points away from, so the picture grows about its pivot.
    const glm::vec2 size = area.Size();
    // The smaller ratio makes both sides fit. A sprite of 100 by 50 in a square of 200 is doubled
    // to 200 by 100, and a pivot of 0.5 leaves 50 free below and above.
    const glm::vec2 fitting = whole * std::min(size.x / whole.x, size.y / whole.y);
    area.Min += (size - fitting) * Box().Pivot.Get();
    area.Max = area.Min + fitting;
  }
  const glm::vec2 scale = area.Size() / whole;
  const Edges& padding = sprite.Padding;
  return {area.Min + glm::vec2(padding.Left, padding.Bottom) * scale,
          area.Max - glm::vec2(padding.Right, padding.Top) * scale};
}

void Image::FillMesh(VertexList& mesh) {
  const Ref<::Sprite> sprite = Shown();
  // Without a sprite there is no border to go by, so sliced and tiled images then end as a plain
  // quad.
  const bool hasFrame = sprite && (Type == ImageType::Sliced || Type == ImageType::Tiled);
  _hasEdges = hasFrame || (Type == ImageType::Filled && Method != FillMethod::Radial);
  if (hasFrame) return FillFrame(mesh, *sprite);
  const Rect area = sprite ? DrawnArea(*sprite, PreserveAspect) : Box().Area();
  const Rect texCoords = sprite ? sprite->Outer() : Rect{{0, 0}, {1, 1}};
  if (Type == ImageType::Filled) return FillShare(mesh, area, texCoords);
  mesh.AddQuad(area, ColorBytes(Color), texCoords);
}

/// Corners keep their size, edges are stretched along themselves, and the middle fills what is left, stretched or
/// tiled.
void Image::FillFrame(VertexList& mesh, const ::Sprite& sprite) const {
  const Rect area = Box().Area(), outer = sprite.Outer(), inner = sprite.Inner();
  const glm::vec2 size = area.Size();
  glm::vec2 low(sprite.Border.Left, sprite.Border.Bottom), high(sprite.Border.Right, sprite.Border.Top);
  glm::vec2 edgeLow(sprite.Padding.Left, sprite.Padding.Bottom), edgeHigh(sprite.Padding.Right, sprite.Padding.Top);
  for (const int axis : {0, 1}) {  // a rectangle smaller than its corners shrinks them
    const float corners = low[axis] + high[axis];
    if (corners <= size[axis] || corners <= 0) continue;
    // Borders of 30 and 30 on a width of 40 become 20 and 20. The two inner lines then meet, and
    // the loop below leaves out the empty middle column.
    const float share = size[axis] / corners;
    for (glm::vec2* edge : {&low, &high, &edgeLow, &edgeHigh}) (*edge)[axis] *= share;
  }
  // Four lines on each axis cut area and texture alike into three by three parts: part x, y lies
  // between the lines x and x + 1, y and y + 1.
  const glm::vec2 places[4] = {area.Min + edgeLow, area.Min + low, area.Max - high, area.Max - edgeHigh};
  const glm::vec2 texCoords[4] = {outer.Min, inner.Min, inner.Max, outer.Max};
  const ColorBytes color = Color.Get();

  // Texture coordinates turned back into the sprite's own units: an area 64 wide that spans 0.25
  // of the texture has 256 to the whole, so a middle that spans 0.125 makes tiles 32 wide.
  const glm::vec2 pixels = sprite.Area.Size() / glm::max(outer.Max - outer.Min, glm::vec2(1e-9f));
  const glm::vec2 tile = (inner.Max - inner.Min) * pixels;
  for (int x = 0; x < 3; x++) {
    for (int y = 0; y < 3; y++) {
      const bool isMiddle = x == 1 && y == 1;
      const Rect part{{places[x].x, places[y].y}, {places[x + 1].x, places[y + 1].y}};
      const Rect from{{texCoords[x].x, texCoords[y].y}, {texCoords[x + 1].x, texCoords[y + 1].y}};
      if (part.Size().x <= 0 || part.Size().y <= 0 || (isMiddle && !FillCenter)) continue;
      if (Type != ImageType::Tiled) {
        mesh.AddQuad(part, color, from);
        continue;
      }

      // Tiles begin at the lower left; the last ones are cut.
      const glm::vec2 step(x == 1 && tile.x >= 1 ? tile.x : part.Size().x,
                           y == 1 && tile.y >= 1 ? tile.y : part.Size().y);
      constexpr float kMostTiles = 200;  // along each side
      // Tiny tiles are enlarged to keep the mesh small: a part 1000 long with tiles of 2 would
      // need 500, so they become 5 long.
      const glm::vec2 length = glm::max(step, part.Size() / kMostTiles);
      for (float left = part.Min.x; left < part.Max.x; left += length.x) {
        for (float bottom = part.Min.y; bottom < part.Max.y; bottom += length.y) {
          const glm::vec2 corner(left, bottom);
          const glm::vec2 shown = glm::min(length, part.Max - corner);
          mesh.AddQuad({corner, corner + shown}, color, {from.Min, from.Min + from.Size() * (shown / length)});
        }
      }
    }
  }
}

void Image::FillShare(VertexList& mesh, const Rect& area, const Rect& texCoords) const {
  const float share = std::clamp(FillAmount.Get(), 0.0f, 1.0f);
  if (share <= 0) return;
  const ColorBytes color = Color.Get();
  const auto at = [](const Rect& rect, glm::vec2 place) { return glm::mix(rect.Min, rect.Max, place); };

  if (share >= 1 || Method != FillMethod::Radial) {
    // Area and texture are cut by the same shares, so the picture is uncovered, not squeezed. A
    // share of 0.3 shows 0 to 0.3 forward, and 0.7 to 1 the other way.
    glm::vec2 min(0), max(1);
    const int axis = Method == FillMethod::Upright ? 1 : 0;
    (FillForward ? max[axis] : min[axis]) = FillForward ? share : 1 - share;
    mesh.AddQuad({at(area, min), at(area, max)}, color, {at(texCoords, min), at(texCoords, max)});
    return;
  }

  // A fan from the middle, over the corners that a clock's hand would have passed.
  const auto vertex = [&](glm::vec2 place) {
    if (!FillForward) place.x = 1 - place.x;
    return Vertex{.Position = {at(area, place), 0}, .Color = color, .TexCoord = at(texCoords, place)};
  };
  static constexpr glm::vec2 corners[] = {{0.5f, 1}, {1, 1}, {1, 0}, {0, 0}, {0, 1}, {0.5f, 1}};
  static constexpr float turns[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
  const Vertex middle = vertex(glm::vec2(0.5f));
  // The share is below 1 here, so the last turn ends the loop. With 0.25 the first triangle
  // reaches the upper right corner, the second is cut at the middle of the right side, and the
  // third doesn't begin.
  for (int i = 0; turns[i] < share; i++) {
    glm::vec2 end = corners[i + 1];
    if (share < turns[i + 1]) {
      const float angle = share * glm::two_pi<float>();
      const glm::vec2 hand(std::sin(angle), std::cos(angle));
      // Dividing by the longer component moves the hand's tip from a circle out to the edge of the
      // square.
      end = glm::vec2(0.5f) + hand * (0.5f / std::max(std::abs(hand.x), std::abs(hand.y)));
    }
    // Mirroring x turns the triangles round, so their last two corners change places to stay
    // clockwise.
    if (FillForward) {
      mesh.AddTriangle(middle, vertex(corners[i]), vertex(end));
    } else {
      mesh.AddTriangle(middle, vertex(end), vertex(corners[i]));
    }
  }
}
