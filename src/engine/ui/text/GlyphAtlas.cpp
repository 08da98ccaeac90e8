#include "engine/ui/text/GlyphAtlas.h"

namespace {

struct Atlas {
  Ref<Texture> Picture = New<Texture>(1024, 1024, std::vector(1024 * 1024, ColorBytes(255, 255, 255, 0)));
  std::unordered_map<uint64_t, Font::Glyph> Glyphs;
  int Version = 0;
  // Letters stand side by side in rows, each as high as its highest letter.
  int Left = 0, Bottom = 0, Height = 0;
};

constexpr int kLargest = 2048;  // room for 5,000 Chinese letters of the usual size

/// Never destroyed: it outlives the card, whose end frees its texture.
Atlas& All() {
  static auto& atlas = *new Atlas;
  return atlas;
}

/// Where such a letter has its place, with a free pixel around it; empty when the picture is full.
std::optional<glm::ivec2> FindPlace(Atlas& atlas, glm::ivec2 size) {
  if (atlas.Left + size.x + 1 > atlas.Picture->Width()) {
    atlas.Bottom += atlas.Height;
    atlas.Left = atlas.Height = 0;
  }
  if (atlas.Left + size.x + 1 > atlas.Picture->Width()) return {};
  if (atlas.Bottom + size.y + 1 > atlas.Picture->Height()) return {};
  const glm::ivec2 place(atlas.Left + 1, atlas.Bottom + 1);
  atlas.Left += size.x + 1;
  atlas.Height = std::max(atlas.Height, size.y + 1);
  return place;
}

/// Makes an empty picture, larger if possible. Letters that are still in use are drawn into it again.
void BeginAnew(Atlas& atlas) {
  const int size = std::min(atlas.Picture->Width() * 2, kLargest);
  const std::vector<ColorBytes> empty(static_cast<size_t>(size) * size, ColorBytes(255, 255, 255, 0));
  atlas.Picture = New<Texture>(size, size, empty);
  atlas.Glyphs.clear();
  atlas.Left = atlas.Bottom = atlas.Height = 0;
  atlas.Version++;
}

}  // namespace

const Ref<Texture>& GlyphAtlas::Picture() { return All().Picture; }
int GlyphAtlas::Version() { return All().Version; }

const Font::Glyph* GlyphAtlas::Find(uint64_t key) {
  const auto& glyphs = All().Glyphs;
  const auto found = glyphs.find(key);
  return found == glyphs.end() ? nullptr : &found->second;
}

const Font::Glyph& GlyphAtlas::Add(uint64_t key, const uint8_t* coverage, int stride, const Rect& area) {
  Atlas& atlas = All();
  const glm::ivec2 size = area.Size();
  Font::Glyph glyph{area, {}};
  if (size.x > 0 && size.y > 0) {
    auto place = FindPlace(atlas, size);
    if (!place) {
      BeginAnew(atlas);
      place = FindPlace(atlas, size);
    }
    if (place) {
      Texture& picture = *atlas.Picture;
      for (int y = 0; y < size.y; y++) {
        const uint8_t* row = coverage + (size.y - 1 - y) * stride;
        ColorBytes* pixels = &picture.Pixels[static_cast<size_t>(place->y + y) * picture.Width() + place->x];
        for (int x = 0; x < size.x; x++) pixels[x].a = row[x];
      }
      picture.Changed(place->y, size.y);
      const glm::vec2 whole(picture.Width(), picture.Height());
      glyph.TexCoords = {glm::vec2(*place) / whole, glm::vec2(*place + size) / whole};
    }
  }
  return atlas.Glyphs.insert_or_assign(key, glyph).first->second;
}
