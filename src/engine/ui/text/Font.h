#pragma once
#include <string>
#include <vector>

#include "engine/render/Rect.h"

/// Measures and draws the letters of one of the client's fonts. All sizes are in units of the type size, or in pixels
/// where they are drawn.
class Font {
 public:
  /// Languages share signs that each region writes in its own way. Quotes, too: wide ones in Chinese texts, narrow ones
  /// in all others.
  enum class Region { Japan, Korea, China, Taiwan };
  /// For all that is laid out from now on.
  static void SetRegion(Region region);

  /// 0 is regular, 1 bold.
  static Font& Find(int number);

  /// How far the next letter stands from this one, at size 1. The same on every screen.
  float Advance(char32_t letter) {
    const float known = letter < _advances.size() ? _advances[letter] : -1;
    return known >= 0 ? known : ReadAdvance(letter);
  }

  /// A drawn letter: its pixels in the picture of all letters, and where they lie as seen from the pen.
  struct Glyph {
    Rect Area;
    Rect TexCoords;
  };
  /// `shift` moves it to the right, in quarters of a pixel: letters stand closer to their true place than whole pixels
  /// allow.
  const Glyph& Draw(char32_t letter, float pixels, int shift);

 private:
  Font(int number, Region region);
  float ReadAdvance(char32_t letter);
  /// The first face has all of the client's own texts; names of players need more.
  void* FaceWith(char32_t letter) const;

  int _number;  // among those of all regions
  void *_face = nullptr, *_moreLetters = nullptr;
  std::vector<float> _advances;  // by letter; -1 is not known yet
};
