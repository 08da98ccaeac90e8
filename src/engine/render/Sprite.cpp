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

const Ref<Mesh>& Sprite::Shape() {
  if (_shape) return _shape;
  _shape = New<Mesh>();
  const glm::ivec2 from = Area.Min, to = Area.Max;
  const glm::vec2 whole(Texture->Width(), Texture->Height());
  const auto isSolid = [&](int x, int y) {
    return Texture->Pixels.empty() || Texture->Pixels[y * Texture->Width() + x].a > 0;
  };

  // Bands from the bottom up, each as wide as its solid pixels.
  constexpr int kBands = 8;
  for (int band = 0; band < kBands; band++) {
    const int bottom = from.y + (to.y - from.y) * band / kBands, top = from.y + (to.y - from.y) * (band + 1) / kBands;
    int left = to.x, right = from.x;
    for (int y = bottom; y < top; y++) {
      for (int x = from.x; x < left; x++) {
        if (isSolid(x, y)) left = x;
      }
      for (int x = to.x; x > right; x--) {
        if (isSolid(x - 1, y)) right = x;
      }
    }
    if (left >= right) continue;
    const auto first = static_cast<uint32_t>(_shape->Vertices.size());
    for (const glm::vec2 corner : {glm::vec2(left, bottom), {left, top}, {right, top}, {right, bottom}}) {
      _shape->Vertices.push_back({.Position = {corner - Area.Center(), 0}, .Color = {}, .TexCoord = corner / whole});
    }
    for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) _shape->Indices.push_back(first + corner);
  }
  return _shape;
}

// ---------------------------------------------------------------- sprites from files

namespace {

/// A large texture with many small pictures. It belongs to its sprites, and goes with the last of them.
class SharedTexture {
 public:
  /// Moves the sprite's picture into a shared texture of its bundle, unless it is too large. The stand-in for a damaged
  /// file has no pixels any more once it is on the card, and stays by itself.
  static void Take(const Texture& picture, Sprite& sprite, const std::string& bundle) {
    if (std::max(picture.Width(), picture.Height()) > kSize / 2 || picture.Pixels.empty()) return;
    static auto& bundles = *new std::map<std::string, std::deque<std::unique_ptr<SharedTexture>>>;
    auto& open = bundles[bundle];
    std::erase_if(open, [](const auto& texture) { return !texture->_texture.Get(); });
    for (const auto& texture : open) {
      if (texture->Add(picture, sprite)) return;
    }
    constexpr size_t kMostOpen = 4;  // a large picture may find no place where many small ones still do
    if (open.size() == kMostOpen) open.pop_front();
    const auto texture = New<Texture>(kSize, kSize);
    open.push_back(std::make_unique<SharedTexture>(texture));
    open.back()->Add(picture, sprite);
  }

  explicit SharedTexture(const Ref<Texture>& texture) : _texture(texture) {
    stbrp_init_target(&_free, kSize, kSize, _nodes, kSize);
  }

 private:
  static constexpr int kSize = 1028;  // pictures of 512 fit in side by side, with their edges

  bool Add(const Texture& picture, Sprite& sprite) {
    const int width = picture.Width(), height = picture.Height();
    stbrp_rect place{0, width + 2, height + 2, 0, 0, 0};
    if (!stbrp_pack_rects(&_free, &place, 1)) return false;
    const auto texture = _texture.Get();

    // Its outermost pixels go on for one more, since smooth drawing looks a little beyond the edge.
    for (int y = -1; y <= height; y++) {
      const ColorBytes* from = &picture.Pixels[std::clamp(y, 0, height - 1) * width];
      ColorBytes* to = &texture->Pixels[(place.y + 1 + y) * kSize + place.x];
      *to++ = from[0];
      to = std::copy(from, from + width, to);
      *to = from[width - 1];
    }
    texture->Changed(place.y, height + 2);
    sprite.Texture = texture;
    sprite.Area.Min = glm::vec2(place.x + 1, place.y + 1);
    sprite.Area.Max = sprite.Area.Min + glm::vec2(width, height);
    return true;
  }

  Weak<Texture> _texture;
  stbrp_context _free;
  stbrp_node _nodes[kSize];
};

}  // namespace

static Ref<Sprite> ReadSprite(AssetFile& file) {
  const auto picture = Texture::Read(file.Bytes, file.Source.Name + "/" + file.Path);
  auto sprite = New<Sprite>(picture);
  SharedTexture::Take(*picture, *sprite, file.Source.Name);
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

static const AssetKind spriteKinds[] = {{".png", ReadSprite}, {".jpg", ReadSprite}, {".borders.json", ReadBorders}};
