/*
 * Lays a string out in a TextBlock and turns its letters into textured quads. Measuring and
 * drawing use the same shared block, so a result has to be read before the next text is laid out.
 * Measuring keeps the full type size; only drawing shrinks it, through Fit.
 */
#include "engine/ui/Text.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Font.h"
#include "engine/ui/GlyphAtlas.h"

/// Texts are laid out one after the other: they can share the memory.
static TextBlock& SharedBlock() {
  // Never deleted, so it stays usable while other statics are destroyed at exit.
  static auto& block = *new TextBlock;
  return block;
}

Text::Text() { _hasLetters = true; }

void Text::MarkText() {
  MarkVertices();
  MarkLayout();
}

// ---------------------------------------------------------------- measuring

glm::vec2 Text::Measure(std::string_view text, float width) const {
  TextBlock& block = SharedBlock();
  block.Set(text, Style, width, Markup);
  return block.Size;
}

float Text::PreferredWidth(std::string_view text) const { return Measure(text, 0).x; }
float Text::PreferredHeight(std::string_view text, float width) const { return Measure(text, Wrap ? width : 0).y; }

LayoutSize Text::AskSize(int axis) {
  // The height depends on the box's present width when wrapping, so the width has to be settled
  // before axis 1 is asked.
  const float size = axis == 0 ? PreferredWidth(Content.Get()) : PreferredHeight(Content.Get(), Box().Size().x);
  return {0, size, 0};
}

// ---------------------------------------------------------------- drawing

TextStyle Text::Fit(TextBlock& block, glm::vec2 space) const {
  TextStyle style = Style;
  const float width = Wrap ? space.x : 0;
  const auto fits = [&] {
    constexpr float kSlack = 0.01f;
    // A cut word counts as not fitting even if the size does. The slack keeps float rounding from
    // shrinking a text that fits exactly.
    return !block.CutsWord && block.Size.x <= space.x + kSlack && block.Size.y <= space.y + kSlack;
  };
  block.Set(Content.Get(), style, width, Markup);
  // From 32 with a MinSize of 30.5 this tries 31, then 30.5, and stops there even if the text
  // still overflows. The block is left laid out in the returned style, which FillMesh relies on.
  while (style.MinSize > 0 && style.Size > style.MinSize && !fits()) {
    style.Size = std::max(style.Size - 1, style.MinSize);
    block.Set(Content.Get(), style, width, Markup);
  }
  return style;
}

void Text::FillMesh(VertexList& mesh) {
  const Rect area = Box().Area();
  TextBlock& block = SharedBlock();
  const TextStyle style = Fit(block, area.Size());
  Font& font = Font::Find(style.Font);
  const Ref<::Canvas> canvas = Canvas();
  const float pixels = canvas ? canvas->ScaleFactor() : 1;

  const glm::vec2 share = ShareOf(Alignment);
  // A share of 0 keeps the block at the top edge and 1 at the bottom: 40 units of text in an area
  // of 100 with 0.5 start 30 below the top.
  const float top = area.Max.y - (area.Size().y - block.Size.y) * share.y;
  const ColorBytes color = Color.Get();
  for (size_t i = 0; i < block.Lines.size(); i++) {
    const TextBlock::Line& line = block.Lines[i];
    // In units of the type size: with a spacing of 1 the second baseline lies 1.25 + 1 = 2.25
    // below the top, which is 72 units at size 32.
    const float below = static_cast<float>(i) * TextBlock::LineHeight * style.LineSpacing + TextBlock::Baseline;
    const float baseline = std::round((top - below * style.Size) * pixels);
    const float left = (area.Min.x + (area.Size().x - line.Width) * share.x) * pixels;
    for (int at = line.First; at < line.End; at++) {
      const TextBlock::Letter& letter = block.Letters[at];
      if (letter.Sign == ' ') continue;
      // Letters lie on whole pixels, and are drawn for the quarter that is left.
      const float quarters = std::round((left + letter.X * pixels) * 4);
      // At 10.3 pixels, quarters is 41, the pixel 10 and the remaining quarter 1. Floor keeps that
      // remainder within 0 to 3 left of zero too: -0.3 gives pixel -1 and quarter 3.
      const float pixel = std::floor(quarters / 4);
      const Font::Glyph& glyph = font.Draw(letter.Sign, style.Size * pixels, static_cast<int>(quarters - pixel * 4));
      if (glyph.Area.Size().x <= 0) continue;

      ColorBytes tint = letter.IsTinted ? letter.Tint : color;
      // The text's own alpha fades tinted letters as well: 128 with 128 gives 128 * 128 / 255 =
      // 64.
      if (letter.IsTinted) tint.a = static_cast<uint8_t>(tint.a * color.a / 255);
      const glm::vec2 pen(pixel, baseline);
      // Pen and glyph are in pixels; dividing brings the quad back to the units of the box.
      const Rect quad{(pen + glyph.Area.Min) / pixels, (pen + glyph.Area.Max) / pixels};
      const auto corner = [&](float x, float y, float u, float v) {
        return Vertex{.Position = {x, y, 0}, .Color = tint, .TexCoord = {u, v}};
      };
      const Rect& from = glyph.TexCoords;
      mesh.AddQuad({corner(quad.Min.x, quad.Max.y, from.Min.x, from.Max.y),
                    corner(quad.Max.x, quad.Max.y, from.Max.x, from.Max.y),
                    corner(quad.Max.x, quad.Min.y, from.Max.x, from.Min.y),
                    corner(quad.Min.x, quad.Min.y, from.Min.x, from.Min.y)});
    }
  }
}

Ref<Texture> Text::MainTexture() { return GlyphAtlas::Picture(); }
