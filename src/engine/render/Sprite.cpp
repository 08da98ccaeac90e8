#include "engine/render/Sprite.h"

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma clang diagnostic pop

#include "engine/asset/Bundle.h"
#include "engine/asset/Json.h"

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

// ---------------------------------------------------------------- sprites from files

namespace {

/// Puts small pictures into large textures. A full one is left to its sprites, and goes with the last of them.
class SharedTexture {
 public:
  /// Gives the sprite its place; false when its picture is too large to share.
  static bool Take(const Texture& picture, Sprite& sprite) {
    if (std::max(picture.Width(), picture.Height()) > kSize / 2) return false;
    static auto& open = *new std::unique_ptr<SharedTexture>;
    if (!open || !open->Add(picture, sprite)) {
      open = std::make_unique<SharedTexture>();
      open->Add(picture, sprite);
    }
    return true;
  }

  SharedTexture() { stbrp_init_target(&_free, kSize, kSize, _nodes, kSize); }

 private:
  static constexpr int kSize = 1024;

  bool Add(const Texture& picture, Sprite& sprite) {
    const int width = picture.Width(), height = picture.Height();
    stbrp_rect place{0, width + 2, height + 2, 0, 0, 0};
    if (!stbrp_pack_rects(&_free, &place, 1)) return false;

    // Its outermost pixels go on for one more, since smooth drawing looks a little beyond the edge.
    for (int y = -1; y <= height; y++) {
      const ColorBytes* from = &picture.Pixels[std::clamp(y, 0, height - 1) * width];
      ColorBytes* to = &_texture->Pixels[(place.y + 1 + y) * kSize + place.x];
      *to++ = from[0];
      to = std::copy(from, from + width, to);
      *to = from[width - 1];
    }
    _texture->Changed();
    sprite.Texture = _texture;
    sprite.Area.Min = glm::vec2(place.x + 1, place.y + 1);
    sprite.Area.Max = sprite.Area.Min + glm::vec2(width, height);
    return true;
  }

  Ref<Texture> _texture = New<Texture>(kSize, kSize);
  stbrp_context _free;
  stbrp_node _nodes[kSize];
};

}  // namespace

static Ref<Sprite> ReadSprite(AssetFile& file) {
  const auto picture = Texture::Read(file.Bytes, file.Source.Name + "/" + file.Path);
  auto sprite = New<Sprite>(picture);
  SharedTexture::Take(*picture, *sprite);
  if (const auto borders = file.Source.Load<SpriteBorders>("Sprites")) {
    const auto own = borders->Borders.find(file.Name);
    if (own != borders->Borders.end()) sprite->Border = own->second;
  }
  return sprite;
}

static Ref<SpriteBorders> ReadBorders(AssetFile& file) {
  auto borders = New<SpriteBorders>();
  const Value sprites = Json::ParseFile(file.Bytes, file.Source.Name + "/" + file.Path);
  for (const auto& [name, value] : sprites.Entries()) {
    const auto side = [&](size_t i) { return value[i].To<float>(0); };
    borders->Borders[name.Text] = {side(0), side(1), side(2), side(3)};
  }
  return borders;
}

static const AssetKind kinds[] = {{".png", ReadSprite}, {".jpg", ReadSprite}, {".borders.json", ReadBorders}};
