#pragma once
#include <array>
#include <deque>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/asset/Asset.h"
#include "engine/render/ColorBytes.h"
#include "engine/render/Fingerprint.h"
#include "engine/render/Rect.h"

/// Eight corners around what shows of a picture, in shares of its size. Drawing no more than that spares half of most
/// smoke and clouds.
using Silhouette = std::array<glm::vec2, 8>;

/// A picture that surfaces are covered with. Its origin is the bottom left.
class Texture : public Asset {
 public:
  /// White unless pixels are given.
  Texture(int width, int height, std::vector<ColorBytes> pixels = {});
  ~Texture() override;
  /// Reads a PNG or JPEG file. One that is damaged is logged with its name, and gives the stand-in.
  static Ref<Texture> Read(std::string_view bytes, const std::string& name);
  /// A striking pattern for pictures that are missing or damaged.
  static const Ref<Texture>& StandIn();
  /// One white pixel, for what has a colour only.
  static const Ref<Texture>& White();

  /// Its pixels as a file, without alpha. The quality is 1 to 100.
  std::string EncodeJpeg(int quality = 80) const;
  std::string EncodePng() const;

  int Width() const { return _width; }
  int Height() const { return _height; }
  /// Row by row, from the bottom up. Call `Changed` after writing. Empty for render textures.
  std::vector<ColorBytes> Pixels;
  void Changed() { Changed(0, _height); }
  /// The same for some rows only, which is faster.
  void Changed(int firstRow, int rows) {
    _staleFrom = std::min(_staleFrom, firstRow);
    _staleEnd = std::max(_staleEnd, firstRow + rows);
    Version = NewVersion();
  }
  /// Equal while nothing has changed.
  uint64_t Version = NewVersion();

  bool Smooth = true;   // or hard pixels, when it is drawn larger
  bool Repeat = false;  // beyond its edges; otherwise the edge goes on
  /// Draws it well when it is much smaller on the screen, for a third more memory.
  bool Mipmaps = false;
  /// When this is off, the pixels are gone once they are on the card: nobody can change the picture any more.
  bool KeepsPixels = true;

  /// What shows of each picture in an area of the texture that is divided into columns and rows, counted from the top.
  /// Once the pixels are gone, it is all of each picture.
  const std::vector<Silhouette>& Silhouettes(const Rect& area, glm::ivec2 tiles);

  /// For the drawing code: its number on the graphics card, where the latest pixels then are.
  virtual unsigned OnCard();
  /// Everything is read from the copy that is 2^level times smaller; below 0 the card chooses one for each pixel, as
  /// usual. Without a graphics card that costs a quarter of all blended pixels' time.
  void ReadCopy(int level);

 protected:
  /// Without pixels of its own.
  explicit Texture(glm::ivec2 size);
  /// Tells the card how to read the texture that is bound.
  void SetSampling();

  const int _width, _height;
  unsigned _name = 0;
  int _anisotropy = 0;  // that it is read with

 private:
  struct Cut {
    Rect Area;
    glm::ivec2 Tiles;
    uint64_t Version;
    std::vector<Silhouette> Silhouettes;
  };
  Silhouette FindSilhouette(const Rect& area) const;

  std::deque<Cut> _cuts;
  int _staleFrom = 0, _staleEnd = _height;  // rows that the card does not have
};
