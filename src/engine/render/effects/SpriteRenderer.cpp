#include "engine/render/effects/SpriteRenderer.h"

#include "engine/render/drawing/Batch.h"
#include "engine/render/effects/TileGrid.h"

void SpriteRenderer::OnEnable() {
  static const auto usual = New<::Material>("Particle/AlphaBlend");
  if (!Material) Material = usual;
  if (Sprite && !Sprite->Texture->Mipmaps) {  // what the interface shows needs none
    Sprite->Texture->Mipmaps = true;
    Sprite->Texture->Changed();
  }
  Renderer::OnEnable();
}

glm::vec2 SpriteRenderer::Size() const { return Sprite->Size() / glm::vec2(TileGrid(Tiles).Tiles) / PixelsPerUnit; }

Sphere SpriteRenderer::Around() const {
  if (!Sprite) return {};
  const SceneObject& object = Owner();
  return {object.Position(), glm::length(Size() * glm::vec2(object.Scale())) * 0.5f};
}

Texture* SpriteRenderer::Picture() const { return Sprite ? Sprite->Texture.Get() : nullptr; }

void SpriteRenderer::Prepare() {
  if (Sprite) Sprite->Texture->Silhouettes(Sprite->Outer(), TileGrid(Tiles).Tiles);
}

void SpriteRenderer::Fill(const Viewer&, Batch& batch) {
  if (Color.a <= 0) return;
  const SceneObject& object = Owner();
  const glm::vec3 right = object.Right() * object.Scale().x / PixelsPerUnit,
                  up = object.Up() * object.Scale().y / PixelsPerUnit;
  const TileGrid grid(Tiles);
  const glm::vec2 tiles(grid.Tiles), whole = Sprite->Size(), area = Sprite->Area.Size() / tiles;
  const glm::vec2 corner = (glm::vec2(Sprite->Padding.Left, Sprite->Padding.Bottom) - whole * 0.5f) / tiles;

  const Rect outer = Sprite->Outer();
  const int frame = std::clamp(static_cast<int>(Frame), 0, grid.Count() - 1);
  batch.AddPicture(Sprite->Texture->Silhouettes(outer, grid.Tiles)[frame], grid.Area(frame, outer),
                   object.Position() + right * corner.x + up * corner.y, right * area.x, up * area.y, Color);
}
