#include "engine/render/Texture.h"

#include <turbojpeg.h>

#include <bit>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 8192
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

#include "engine/asset/Bundle.h"
#include "engine/render/Quality.h"
#include "engine/render/drawing/Card.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

Texture::Texture(glm::ivec2 size) : _width(size.x), _height(size.y) {
  if (_width < 1 || _height < 1) throw ArgumentError("A texture needs at least one pixel.");
}
Texture::Texture(int width, int height, std::vector<ColorBytes> pixels) : Texture(glm::ivec2(width, height)) {
  Pixels = std::move(pixels);
  Pixels.resize(static_cast<size_t>(width) * height);
}

Texture::~Texture() {
  if (_name && HasCard()) glDeleteTextures(1, &_name);
}

const Ref<Texture>& Texture::White() {
  static const auto white = New<Texture>(1, 1);
  return white;
}

const Ref<Texture>& Texture::StandIn() {
  static const auto pattern = [] {
    constexpr int kSize = 64, kSquare = 8;
    auto texture = New<Texture>(kSize, kSize);
    for (int i = 0; i < kSize * kSize; i++) {
      const bool isLight = (i % kSize / kSquare + i / kSize / kSquare) % 2;
      texture->Pixels[i] = isLight ? ColorBytes(255, 0, 255) : ColorBytes(0, 0, 0);
    }
    return texture;
  }();
  return pattern;
}

static Ref<Texture> ReadPng(std::string_view bytes) {
  stbi_set_flip_vertically_on_load_thread(true);
  int width, height;
  const auto* file = reinterpret_cast<const stbi_uc*>(bytes.data());
  const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
      stbi_load_from_memory(file, static_cast<int>(bytes.size()), &width, &height, nullptr, 4), stbi_image_free);
  if (!pixels) throw FormatError(stbi_failure_reason());
  const auto* first = reinterpret_cast<const ColorBytes*>(pixels.get());
  return New<Texture>(width, height, std::vector(first, first + static_cast<size_t>(width) * height));
}

/// The library for PNG reads photos, too, but damaged ones make it write where it must not.
static Ref<Texture> ReadJpeg(std::string_view bytes) {
  const std::unique_ptr<void, int (*)(void*)> reader(tjInitDecompress(), tjDestroy);
  const auto check = [&](int result) {
    if (result != 0) throw FormatError(tjGetErrorStr2(reader.get()));
  };
  const auto* file = reinterpret_cast<const uint8_t*>(bytes.data());
  int width, height, sampling, colors;
  check(tjDecompressHeader3(reader.get(), file, bytes.size(), &width, &height, &sampling, &colors));
  if (std::max(width, height) > STBI_MAX_DIMENSIONS) throw FormatError("too large");
  auto texture = New<Texture>(width, height);
  auto* pixels = reinterpret_cast<uint8_t*>(texture->Pixels.data());
  check(tjDecompress2(reader.get(), file, bytes.size(), pixels, width, 0, height, TJPF_RGBA,
                      TJFLAG_BOTTOMUP | TJFLAG_LIMITSCANS));
  return texture;
}

Ref<Texture> Texture::Read(std::string_view bytes, const std::string& name) {
  try {
    return bytes.starts_with("\xFF\xD8") ? ReadJpeg(bytes) : ReadPng(bytes);
  } catch (const Error& error) {
    Log::Error("The picture \"" + name + "\" can't be read: " + error.what() + ".");
    return StandIn();
  }
}

/// Three bytes a pixel, from the upper row down, as files have them.
static std::vector<uint8_t> ForFile(const Texture& texture) {
  if (texture.Pixels.empty()) throw Error("A picture without pixels of its own can't be written. Read them first.");
  std::vector<uint8_t> bytes;
  bytes.reserve(texture.Pixels.size() * 3);
  for (int y = texture.Height(); y-- > 0;) {
    for (int x = 0; x < texture.Width(); x++) {
      const ColorBytes& pixel = texture.Pixels[static_cast<size_t>(y) * texture.Width() + x];
      bytes.insert(bytes.end(), {pixel.r, pixel.g, pixel.b});
    }
  }
  return bytes;
}

static void Append(void* to, void* bytes, int size) {
  static_cast<std::string*>(to)->append(static_cast<char*>(bytes), size);
}

std::string Texture::EncodeJpeg(int quality) const {
  std::string file;
  stbi_write_jpg_to_func(Append, &file, _width, _height, 3, ForFile(*this).data(), quality);
  return file;
}

std::string Texture::EncodePng() const {
  std::string file;
  stbi_write_png_to_func(Append, &file, _width, _height, 3, ForFile(*this).data(), 0);
  return file;
}

// ---------------------------------------------------------------- what shows of a picture

const std::vector<Silhouette>& Texture::Silhouettes(const Rect& area, glm::ivec2 tiles) {
  for (const Cut& cut : _cuts) {
    if (cut.Area == area && cut.Tiles == tiles && (cut.Version == Version || Pixels.empty())) return cut.Silhouettes;
  }
  std::erase_if(_cuts, [&](const Cut& cut) { return cut.Version != Version; });
  Cut& cut = _cuts.emplace_back(Cut{area, tiles, Version, {}});
  const glm::vec2 size = area.Size() / glm::vec2(tiles);
  for (int row = tiles.y; row-- > 0;) {
    for (int column = 0; column < tiles.x; column++) {
      const glm::vec2 from = area.Min + size * glm::vec2(column, row);
      cut.Silhouettes.push_back(FindSilhouette({from, from + size}));
    }
  }
  return cut.Silhouettes;
}

Silhouette Texture::FindSilhouette(const Rect& area) const {
  const glm::vec2 whole(_width, _height);
  const glm::ivec2 from = glm::round(area.Min * whole), to = glm::round(area.Max * whole);
  const glm::vec2 size = to - from;
  constexpr int kFaint = 2;  // less can't be seen
  const auto shows = [&](int x, int y) {
    return Pixels.empty() || Pixels[static_cast<size_t>(y) * _width + x].a > kFaint;
  };

  // How far it reaches in eight directions.
  float left = 1, right = 0, bottom = 1, top = 0, downLeft = 2, upRight = 0, upLeft = -1, downRight = -1;
  for (int y = from.y; y < to.y; y++) {
    int first = from.x, last = to.x - 1;
    while (first <= last && !shows(first, y)) first++;
    if (first > last) continue;
    while (!shows(last, y)) last--;
    // Smooth drawing goes half a pixel beyond.
    const glm::vec2 low = glm::max((glm::vec2(first, y) - glm::vec2(from) - 0.5f) / size, glm::vec2(0));
    const glm::vec2 high = glm::min((glm::vec2(last, y) - glm::vec2(from) + 1.5f) / size, glm::vec2(1));
    left = std::min(left, low.x);
    right = std::max(right, high.x);
    bottom = std::min(bottom, low.y);
    top = std::max(top, high.y);
    downLeft = std::min(downLeft, low.x + low.y);
    upRight = std::max(upRight, high.x + high.y);
    upLeft = std::max(upLeft, high.y - low.x);
    downRight = std::max(downRight, high.x - low.y);
  }
  if (left > right) return {};
  return {{{right, right - downRight},
           {right, upRight - right},
           {upRight - top, top},
           {top - upLeft, top},
           {left, left + upLeft},
           {left, downLeft - left},
           {downLeft - bottom, bottom},
           {bottom + downRight, bottom}}};
}

// ---------------------------------------------------------------- on the card

/// Half as large: each pixel is the mean of four.
static std::vector<ColorBytes> Halve(std::span<const ColorBytes> pixels, glm::ivec2 size) {
  const glm::ivec2 half = glm::max(size / 2, 1);
  const int right = size.x > 1 ? 1 : 0, up = size.y > 1 ? size.x : 0;
  std::vector<ColorBytes> result;
  result.reserve(static_cast<size_t>(half.x) * half.y);
  for (int y = 0; y < half.y; y++) {
    for (int x = 0; x < half.x; x++) {
      const ColorBytes* from = &pixels[static_cast<size_t>(2) * (y * up + x * right)];
      const auto mean = [&](uint8_t ColorBytes::*part) {
        return (from->*part + from[right].*part + from[up].*part + from[up + right].*part + 2) / 4;
      };
      result.emplace_back(mean(&ColorBytes::r), mean(&ColorBytes::g), mean(&ColorBytes::b), mean(&ColorBytes::a));
    }
  }
  return result;
}

/// The driver could make them too, but where the processor draws it takes a tenth of a second to prepare for that.
static void SendSmallerCopies(std::span<const ColorBytes> pixels, glm::ivec2 size) {
  std::vector<ColorBytes> copy;
  for (int level = 1; size != glm::ivec2(1); level++) {
    copy = Halve(pixels, size);
    pixels = copy;
    size = glm::max(size / 2, 1);
    glTexImage2D(GL_TEXTURE_2D, level, PixelOrder(), size.x, size.y, 0, PixelOrder(), GL_UNSIGNED_BYTE, copy.data());
  }
}

unsigned Texture::OnCard() {
  if (_staleFrom >= _staleEnd) {
    if (Mipmaps && _anisotropy != Quality::Anisotropy()) {
      glBindTexture(GL_TEXTURE_2D, _name);
      SetSampling();
    }
    return _name;
  }
  if (Mipmaps) {  // smaller copies are made of all rows
    _staleFrom = 0;
    _staleEnd = _height;
  }
  const int from = std::exchange(_staleFrom, _height), rows = std::exchange(_staleEnd, 0) - from;
  const std::span pixels(&Pixels[static_cast<size_t>(from) * _width], static_cast<size_t>(rows) * _width);
  const GLenum order = PixelOrder();
  // Swapped in place: copying every picture would take a tenth of the game's start.
  const auto turn = [&] {
    for (ColorBytes& pixel : pixels) std::swap(pixel.r, pixel.b);
  };
  if (order == GL_BGRA_EXT) turn();
  if (_name) {
    glBindTexture(GL_TEXTURE_2D, _name);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, from, _width, rows, order, GL_UNSIGNED_BYTE, pixels.data());
  } else {
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    // Told of the smaller copies, the driver makes room for them at once, and not for the whole picture a second time.
    if (Mipmaps)
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, std::bit_width<unsigned>(std::max(_width, _height)) - 1);
    glTexImage2D(GL_TEXTURE_2D, 0, order, _width, _height, 0, order, GL_UNSIGNED_BYTE, pixels.data());
  }
  if (Mipmaps) SendSmallerCopies(pixels, {_width, _height});
  if (order == GL_BGRA_EXT && KeepsPixels) turn();
  if (!KeepsPixels) Pixels = std::vector<ColorBytes>();  // "{}" would empty it and keep the memory
  SetSampling();
  return _name;
}

void Texture::ReadCopy(int level) {
  glBindTexture(GL_TEXTURE_2D, OnCard());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_BASE_LEVEL, std::max(level, 0));
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, level < 0 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
}

void Texture::SetSampling() {
  const GLint wrap = Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  const GLint enlarge = Smooth ? GL_LINEAR : GL_NEAREST;
  const GLint shrink = DrawsInSoftware() ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, enlarge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, Mipmaps ? shrink : enlarge);
  _anisotropy = Quality::Anisotropy();
  if (Mipmaps && HasAnisotropy()) {
    glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MAX_ANISOTROPY_EXT, static_cast<float>(_anisotropy));
  }
}

static Ref<Texture> ReadPicture(AssetFile& file) {
  const auto texture = Texture::Read(file.Bytes, file.Source.Name + "/" + file.Path);
  texture->KeepsPixels = false;
  return texture;
}
static const AssetKind pictureKinds[] = {{".png", ReadPicture}, {".jpg", ReadPicture}};
