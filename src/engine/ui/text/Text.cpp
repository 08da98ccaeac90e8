/*
 * Measures and draws a label by way of one TextBlock that all labels share. Measure and Block both
 * refill it, so a block must be used up before another text is measured. FillMesh takes the
 * finished lines, has Font draw each letter at its size in screen pixels, and turns the result
 * back into canvas units.
 */
#include "engine/ui/text/Text.h"

#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/GlyphAtlas.h"

/// Texts are laid out one after the other: they can share the memory.
static TextBlock& SharedBlock() {
  static auto& block = *new TextBlock;
  return block;
}

Text::Text() { _hasLetters = true; }

// These changes can alter the measured size too; Alignment only moves the text, so it marks the
// vertices alone.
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

// Width 0 turns off breaking, so only line feeds in the text end a line.
float Text::PreferredWidth(std::string_view text) const { return Measure(text, 0).x; }
float Text::PreferredHeight(std::string_view text, float width) const { return Measure(text, Wrap ? width : 0).y; }

LayoutSize Text::AskSize(int axis) {
  // The height depends on the box's width, which is final by the time it is asked for.
  const float size = axis == 0 ? PreferredWidth(Content.Get()) : PreferredHeight(Content.Get(), Box().Size().x);
  return {0, size, 0};
}

// ---------------------------------------------------------------- drawing

const TextBlock& Text::Block() const {
  const Rect area = Box().Area();
  const glm::vec2 space = area.Size();
  const float width = Wrap ? space.x : 0;
  TextBlock& block = SharedBlock();
  const auto fits = [&] {
    constexpr float kSlack = 0.01f;
    // A word cut in two counts as not fitting, so smaller type is tried first.
    return !block.CutsWord && block.Size.x <= space.x + kSlack && block.Size.y <= space.y + kSlack;
  };
  TextStyle style = Style;
  block.Set(Content.Get(), style, width, Markup);
  // From 14.5 with a minimum of 12 it tries 13.5, 12.5 and 12, and stays at 12 even if that
  // doesn't fit. A minimum of 0 turns shrinking off.
  while (style.MinSize > 0 && style.Size > style.MinSize && !fits()) {
    style.Size = std::max(style.Size - 1, style.MinSize);
    block.Set(Content.Get(), style, width, Markup);
  }
  block.Place(area, Alignment);
  return block;
}

/// A letter's quad, in a text's order of corners.
static void AddLetter(VertexList& mesh, const Rect& area, ColorBytes color, const Rect& texCoords) {
  const auto corner = [&](float x, float y, float u, float v) {
    return Vertex{.Position = {x, y, 0}, .Color = color, .TexCoord = {u, v}};
  };
  const auto& [from, to] = texCoords;
  mesh.AddQuad({corner(area.Min.x, area.Max.y, from.x, to.y), corner(area.Max.x, area.Max.y, to.x, to.y),
                corner(area.Max.x, area.Min.y, to.x, from.y), corner(area.Min.x, area.Min.y, from.x, from.y)});
}

void Text::FillMesh(VertexList& mesh) {
  const TextBlock& block = Block();
  const float size = block.Style.Size, pixels = ::Canvas::ScaleFactor();
  Font& font = Font::Find(block.Style.Font);
  const ColorBytes color = Color.Get();
  for (const TextBlock::Line& line : block.Lines) {
    // Rounded to a whole screen pixel once for each line, so that its letters share one baseline.
    const float baseline = std::round((line.TopLeft.y - TextBlock::Baseline * size) * pixels);
    for (int i = line.First; i < line.End; i++) {
      const TextBlock::Letter& letter = block.Letters[i];
      if (letter.Sign == ' ') continue;
      // Letters lie on whole pixels, and are drawn for the quarter that is left.
      const float quarters = std::round((line.TopLeft.x + letter.X) * pixels * 4);
      // 41 quarters are pixel 10 and shift 1. Rounding down keeps the shift within 0 to 3 left of
      // zero as well: -1 gives pixel -1 and shift 3.
      const float pixel = std::floor(quarters / 4);
      const Font::Glyph& glyph = font.Draw(letter.Sign, size * pixels, static_cast<int>(quarters - pixel * 4));
      if (glyph.Area.Size().x <= 0) continue;

      ColorBytes tint = letter.IsTinted ? letter.Tint : color;
      // The label's alpha also applies to tinted letters, so they fade along with it.
      if (letter.IsTinted) tint.a = static_cast<uint8_t>(tint.a * color.a / 255);
      const glm::vec2 pen(pixel, baseline);
      AddLetter(mesh, {(pen + glyph.Area.Min) / pixels, (pen + glyph.Area.Max) / pixels}, tint, glyph.TexCoords);
    }
  }
}

// Asked for anew, since the atlas replaces its picture when it is full.
Ref<Texture> Text::MainTexture() { return GlyphAtlas::Picture(); }
