#include <cmath>

#include "engine/asset/Bundle.h"
#include "engine/asset/Json.h"
#include "engine/render/Material.h"
#include "engine/render/PaletteImage.h"
#include "engine/type/Error.h"

// The coats of planes. All coats of a plane have their lines, signs and shades in common, which its layout tells, and
// many planes share a pattern: so a coat is a handful of colours.

/// The picture stays packed: it is read again for each coat.
static Ref<TextAsset> ReadLayer(AssetFile& file) {
  auto layer = New<TextAsset>();
  layer->Text = std::move(file.Bytes);
  return layer;
}
static const AssetKind layer(".layer.png", ReadLayer);

static ColorBytes ToColor(const Value& text) { return FromValue<Color>(text); }
/// `share` of 255 parts.
static ColorBytes Mix(ColorBytes a, ColorBytes b, int share) {
  const auto mix = [&](uint8_t from, uint8_t to) { return static_cast<uint8_t>(from + (to - from) * share / 255); };
  return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b)};
}

static PaletteImage FindLayer(AssetFile& file, const std::string& name) {
  const auto found = file.Source.LoadReferred(name, TypeOf<TextAsset>()).As<TextAsset>();
  if (!found) throw FormatError("there is no picture \"" + name + "\".");
  return PaletteImage::Read(found->Text);
}

/// Red in the layout is the share of the bands, green that of signs, both together that of the nose; blue is the light.
/// Both pictures have few colours, so each pair of them is mixed once, and the pixels only look it up.
static Ref<Texture> Paint(const Value& coat, const PaletteImage& layout, const PaletteImage& pattern) {
  constexpr int kFullLight = 192;
  const int width = layout.Width, height = layout.Height, painted = width * 15 / 16;  // then come plain colours
  if (pattern.Width != width || pattern.Height != height) throw FormatError("layout and pattern differ in size.");
  if (painted < 1) throw FormatError("its layout is too narrow.");

  const List& given = coat["Tones"].Items();
  if (given.empty()) throw FormatError("it has no tones.");
  const auto toneAt = [&](size_t share) {
    const size_t at = share * (given.size() - 1), low = at / 255, high = std::min(low + 1, given.size() - 1);
    return Mix(ToColor(given[low]), ToColor(given[high]), static_cast<int>(at % 255));
  };
  const ColorBytes band = ToColor(coat["Band"]), sign = ToColor(coat["Sign"]), nose = ToColor(coat["Nose"]);
  const size_t parts = layout.Colors.size();
  std::vector<ColorBytes> mixed;
  mixed.reserve(pattern.Colors.size() * parts);
  for (const ColorBytes share : pattern.Colors) {
    const ColorBytes tone = toneAt(share.r);
    for (const ColorBytes part : layout.Colors) {
      const ColorBytes color = Mix(Mix(tone, band, part.r), Mix(sign, nose, part.r), part.g);
      const auto lit = [&](uint8_t value) { return static_cast<uint8_t>(std::min(value * part.b / kFullLight, 255)); };
      mixed.emplace_back(lit(color.r), lit(color.g), lit(color.b));
    }
  }

  const float moved = coat["Shift"].To<float>(0);  // in whole turns; back as well as on
  const int shift = static_cast<int>((moved - std::floor(moved)) * static_cast<float>(painted));
  std::vector<ColorBytes> pixels;
  pixels.reserve(layout.Pixels.size());
  for (size_t row = 0; row < layout.Pixels.size(); row += width) {
    for (int x = 0, from = shift % painted; x < painted; x++, from = from + 1 < painted ? from + 1 : 0) {
      pixels.push_back(mixed[pattern.Pixels[row + from] * parts + layout.Pixels[row + x]]);
    }
    for (int x = painted; x < width; x++) pixels.push_back(layout.Colors[layout.Pixels[row + x]]);
  }
  return New<Texture>(width, height, std::move(pixels));
}

/// Of half the size, for planes that are never seen from close by.
static Ref<Texture> Halve(const Texture& whole) {
  const int width = whole.Width() / 2, height = whole.Height() / 2;
  auto half = New<Texture>(width, height);
  for (int y = 0; y < height; y++) {
    for (int x = 0; x < width; x++) {
      const ColorBytes* const a = &whole.Pixels[(static_cast<size_t>(y) * whole.Width() + x) * 2];
      const ColorBytes* const b = a + whole.Width();
      const auto mean = [&](uint8_t ColorBytes::*part) {
        return static_cast<uint8_t>((a[0].*part + a[1].*part + b[0].*part + b[1].*part + 2) / 4);
      };
      half->Pixels[static_cast<size_t>(y) * width + x] = {mean(&ColorBytes::r), mean(&ColorBytes::g),
                                                          mean(&ColorBytes::b)};
    }
  }
  return half;
}

static Ref<Material> ReadCoat(AssetFile& file) {
  const std::string path = file.Source.Name + "/" + file.Path;
  const Value coat = Json::ParseFile(file.Bytes, path);
  auto material = New<Material>("Lit");
  material->Keyword("_SMOOTH", true);
  auto texture = Texture::StandIn();
  try {
    texture = Paint(coat, FindLayer(file, "Layouts/" + coat["Layout"].Text()),
                    FindLayer(file, "Patterns/" + coat["Pattern"].Text()));
    if (coat["Half"].To<bool>(false)) texture = Halve(*texture);
    texture->Mipmaps = true;
    texture->KeepsPixels = false;
  } catch (const std::exception& error) {
    Log::Error("The coat \"" + path + "\" can't be painted: " + error.what());
  }
  material->Set("_MainTex", texture);
  return material;
}
static const AssetKind coat(".coat.json", ReadCoat);
