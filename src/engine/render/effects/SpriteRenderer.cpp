#include "engine/render/effects/SpriteRenderer.h"

#include "engine/render/drawing/Batch.h"

void SpriteRenderer::OnEnable() {
  static const auto usual = New<::Material>("Particle/AlphaBlend");
  if (!Material) Material = usual;
  if (Sprite && !Sprite->Texture->Mipmaps) {  // what the interface shows needs none
    Sprite->Texture->Mipmaps = true;
    Sprite->Texture->Changed();
  }
  Renderer::OnEnable();
}

glm::vec2 SpriteRenderer::Size() const { return Sprite->Size() / Tiles / PixelsPerUnit; }

Sphere SpriteRenderer::Around() const {
  if (!Sprite) return {};
  const SceneObject& object = Owner();
  return {object.Position(), glm::length(Size() * glm::vec2(object.Scale())) * 0.5f};
}

Texture* SpriteRenderer::Picture() const { return Sprite ? Sprite->Texture.Get() : nullptr; }

void SpriteRenderer::Prepare() {
  if (Sprite) Sprite->Texture->Silhouettes(Sprite->Outer(), glm::ivec2(Tiles));
}

void SpriteRenderer::Fill(const Viewer&, Batch& batch) {
  if (Color.a <= 0) return;
  const SceneObject& object = Owner();
  const glm::vec3 right = object.Right() * object.Scale().x / PixelsPerUnit,
                  up = object.Up() * object.Scale().y / PixelsPerUnit;
  const glm::vec2 whole = Sprite->Size(), area = Sprite->Area.Size() / Tiles;
  const glm::vec2 corner = (glm::vec2(Sprite->Padding.Left, Sprite->Padding.Bottom) - whole * 0.5f) / Tiles;

  const Rect outer = Sprite->Outer();
  const glm::ivec2 tiles(Tiles);
  const auto& silhouettes = Sprite->Texture->Silhouettes(outer, tiles);
  const int count = tiles.x * tiles.y, frame = std::clamp(static_cast<int>(Frame), 0, count - 1);
  const glm::vec2 tile = outer.Size() / Tiles;
  const glm::vec2 from = outer.Min + tile * glm::vec2(frame % tiles.x, tiles.y - 1 - frame / tiles.x);
  batch.AddPicture(silhouettes[frame], {from, from + tile}, object.Position() + right * corner.x + up * corner.y,
                   right * area.x, up * area.y, Color);
}
