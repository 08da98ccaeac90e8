/*
 * Measures and draws letters with FreeType. Find keeps one font for each region and weight, and
 * FaceWith chooses between its two faces letter by letter. Advances come from unscaled font units,
 * so they don't depend on the screen; Draw renders for an exact pixel size and keeps the result in
 * the shared GlyphAtlas.
 */
#include "engine/ui/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H

#include "engine/asset/Folders.h"
#include "engine/type/Log.h"
#include "engine/ui/text/GlyphAtlas.h"

// Used when there is no face, so that texts still take up room.
static constexpr float kNoFontAdvance = 0.5f;
static constexpr int kWeights = 2;
static Font::Region currentRegion = Font::Region::Japan;

static FT_Face FaceOf(void* face) { return static_cast<FT_Face>(face); }

void Font::SetRegion(Region region) { currentRegion = region; }

Font& Font::Find(int number) {
  static Font* fonts[4][kWeights] = {};
  const int weight = std::clamp(number, 0, kWeights - 1);
  Font*& font = fonts[static_cast<int>(currentRegion)][weight];
  if (!font) font = new Font(weight, currentRegion);
  return *font;
}

static FT_Face Load(const std::string& name, int number) {
  static FT_Library library = nullptr;
  if (!library) FT_Init_FreeType(&library);
  const std::string file = Folders::Shipped + "/fonts/" + name;
  FT_Face face = nullptr;
  if (FT_New_Face(library, file.c_str(), number, &face)) {
    Log::Error("The font \"" + file + "\" can't be read, so its letters won't show.");
  }
  return face;
}

// Korea's bold is 1 * 2 + 1 = 3; the highest number is 7, which fits the three lowest bits of
// Draw's key. Advances of letters from 0x10000 on aren't kept but read each time.
Font::Font(int number, Region region)
    : _number(static_cast<int>(region) * kWeights + number), _advances(0x10000, -1.0f) {
  const std::string file = number == 0 ? "Regular" : "Bold";
  // The files hold a face for each region, in the order of the enumeration.
  _face = Load(file, static_cast<int>(region));
  _moreLetters = Load(file + "MoreLetters", 0);
}

void* Font::FaceWith(char32_t letter) const {
  // Index 0 means that the face lacks the letter. If both lack it, the first face is used.
  const bool isElsewhere = _face && _moreLetters && FT_Get_Char_Index(FaceOf(_face), letter) == 0 &&
                           FT_Get_Char_Index(FaceOf(_moreLetters), letter) != 0;
  return isElsewhere ? _moreLetters : _face;
}

float Font::ReadAdvance(char32_t letter) {
  float advance = kNoFontAdvance;
  if (FT_Face face = FaceOf(FaceWith(letter))) {
    FT_Fixed units = 0;
    FT_Get_Advance(face, FT_Get_Char_Index(face, letter), FT_LOAD_NO_SCALE, &units);
    advance = static_cast<float>(units) / face->units_per_EM;
  }
  if (letter < _advances.size()) _advances[letter] = advance;
  return advance;
}

// The reference points into the atlas and stands until that begins anew, which a later Draw can
// cause.
const Font::Glyph& Font::Draw(char32_t letter, float pixels, int shift) {
  const auto size = static_cast<uint64_t>(std::lround(pixels * 64));
  // The number takes bits 0 to 2, the shift those from 3, the size those from 8 and the letter
  // those from 40.
  const uint64_t key = uint64_t(letter) << 40 | size << 8 | uint64_t(shift) << 3 | uint64_t(_number);
  if (const Glyph* known = GlyphAtlas::Find(key)) return *known;

  FT_Face face = FaceOf(FaceWith(letter));
  if (!face) return GlyphAtlas::Add(key, nullptr, 0, {});
  // At 72 dots per inch a point is a pixel, so the size in 64ths of a pixel can be passed as it
  // is.
  FT_Set_Char_Size(face, static_cast<FT_F26Dot6>(size), 0, 72, 72);
  FT_Load_Char(face, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
  // Outline units are 64ths of a pixel, so 16 is a quarter. It must happen before rendering.
  FT_Outline_Translate(&face->glyph->outline, shift * 16, 0);
  FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL);
  const FT_GlyphSlot slot = face->glyph;
  const auto& bitmap = slot->bitmap;
  const glm::vec2 topLeft(slot->bitmap_left, slot->bitmap_top);
  const glm::vec2 extent(bitmap.width, bitmap.rows);
  // The top counts upwards from the baseline: top 9 with 11 rows spans -2 to 9.
  return GlyphAtlas::Add(key, bitmap.buffer, bitmap.pitch,
                         {{topLeft.x, topLeft.y - extent.y}, {topLeft.x + extent.x, topLeft.y}});
}
