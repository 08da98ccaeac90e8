#include "engine/render/Sprite.h"

#include "engine/asset/Bundle.h"

Sprite::Sprite(const Ref<::Texture>& texture)
    : Texture(texture), Area{glm::vec2(0), glm::vec2(texture->Width(), texture->Height())} {}

glm::vec2 Sprite::Size() const {
  return Area.Size() + glm::vec2(Padding.Left + Padding.Right, Padding.Bottom + Padding.Top);
}

Rect Sprite::Outer() const {
  const glm::vec2 whole(Texture->Width(), Texture->Height());
  return {Area.Min / whole, Area.Max / whole};
}

Rect Sprite::Inner() const {
  const glm::vec2 whole(Texture->Width(), Texture->Height());
  return {(Area.Min + glm::vec2(Border.Left, Border.Bottom)) / whole,
          (Area.Max - glm::vec2(Border.Right, Border.Top)) / whole};
}

static Ref<Sprite> ReadSprite(AssetFile& file) {
  return New<Sprite>(Texture::Read(file.Bytes, file.Source.Name + "/" + file.Path));
}
static const AssetKind kinds[] = {{".png", ReadSprite}, {".jpg", ReadSprite}};
