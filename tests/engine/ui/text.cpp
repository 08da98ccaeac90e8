/*
 * Checks how texts are broken, drawn, measured, coloured and searched for a caret. MeasureText and
 * PreferredWidth serve as rulers, so most expectations follow from the fonts themselves and not
 * from fixed widths. Drawn letters are compared by the pixels they leave in the shared glyph
 * atlas, and labels by the mesh they fill, four vertices to a letter.
 */
#include "engine/ui/text/Text.h"

#include <doctest/doctest.h>

#include "engine/text/Text.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "tests/engine/ui/Screen.h"

/// What stands in the lines: "The quick|brown fox".
static std::string Lines(const std::string& text, float width, const TextStyle& style = {}, bool markup = false) {
  TextBlock block;
  block.Set(text, style, width, markup);
  std::u32string lines;
  for (const auto& line : block.Lines) {
    // The first line is told by its address, so that a bar stands between lines and an empty line
    // shows as two bars.
    if (&line != &block.Lines.front()) lines += '|';
    for (int i = line.First; i < line.End; i++) lines += block.Letters[i].Sign;
  }
  std::string bytes;
  for (const char32_t sign : lines) {
    // The cast keeps 16 bits, so the cases have to stay within signs up to U+FFFF.
    char16_t units[] = {static_cast<char16_t>(sign), 0};
    bytes += ToUtf8(units);
  }
  return bytes;
}

TEST_CASE("lines break where readers expect it") {
  struct Case {
    const char *text, *widest, *lines;  // as wide as the second text
  };
  for (const Case& c : {
           // The space at a break stays at the end of the upper line, while a newline belongs to
           // neither. "brown fox" is exactly as wide as the limit and must still fit.
           Case{"The quick brown fox", "brown fox", "The quick |brown fox"},
           Case{"one\n\ntwo", "twotwo", "one||two"},
           Case{"Geschwindigkeit ja", "Geschwi", "Geschwi|ndigkeit |ja"},
           Case{"ready-made", "ready-m", "ready-|made"},
           Case{"air-combat/players/me.jpg", "air-combat/pla", "air-|combat/|players/me.jpg"},  // a path by its names
           Case{"战斗机在高空飞行", "战斗机在", "战斗机在|高空飞行"},
           Case{"战斗机在，高空", "战斗机在", "战斗机|在，高空"},  // no line begins with a comma
           Case{"战斗机（高空）", "战斗机（", "战斗机|（高空）"},  // or ends with an opening bracket
           Case{"ジェットで撃つ", "ジェット", "ジェット|で撃つ"},
           Case{"敵のジェット", "敵のジ", "敵の|ジェッ|ト"},  // nor with a small letter
           Case{"空き容量を増やしてから、お試しください", "空き容量を増やして",
                "空き容量を|増やしてから、|お試しください"},
           Case{"전투기가 난다", "전투기가 난", "전투기가 |난다"},  // Korean has words
           Case{"Мы тут — в небе", "Мы тут", "Мы |тут — |в небе"},
           Case{"Salut à tous !", "Salut à tous", "Salut à |tous !"},
           Case{"", "x", ""},
       }) {
    CHECK(Lines(c.text, MeasureText(c.widest, {}).x) == c.lines);
  }
}

/// How dark the pixels of a drawn letter are.
static std::vector<uint8_t> Drawn(char32_t letter, int font = 0) {
  // Drawing comes before the picture is read, since it is what puts the letter into the atlas and
  // says where.
  const Rect place = Font::Find(font).Draw(letter, 40, 0).TexCoords;
  const Texture& letters = *GlyphAtlas::Picture();
  const glm::vec2 whole(letters.Width(), letters.Height());
  // The coordinates are fractions of the whole picture. Rounding guards against a product that
  // falls just short of a whole pixel, which a plain conversion would cut off.
  const glm::ivec2 from = glm::round(place.Min * whole), to = glm::round(place.Max * whole);
  std::vector<uint8_t> pixels;
  for (int y = from.y; y < to.y; y++) {
    for (int x = from.x; x < to.x; x++)
      pixels.push_back(letters.Pixels[static_cast<size_t>(y) * letters.Width() + x].a);
  }
  return pixels;
}

TEST_CASE("each region writes shared signs in its own way") {
  using enum Font::Region;
  // Runs the action under one region and leaves Japan set afterwards, so the order of the checks
  // does not matter.
  const auto in = [](Font::Region region, auto action) {
    Font::SetRegion(region);
    const auto result = action();
    Font::SetRegion(Japan);
    return result;
  };
  const auto bone = [] { return Drawn(U'骨'); };
  CHECK(in(Japan, bone) != in(China, bone));
  CHECK(in(Taiwan, bone) != in(China, bone));
  CHECK(in(Korea, bone) != in(China, bone));
  // Only Chinese quotes are as wide as the signs beside them.
  const auto quote = [] { return MeasureText("“", {.Size = 1}).x; };
  // At size 1 a width is a share of the font size: 1 is as wide as a full sign.
  CHECK(in(China, quote) == 1);
  CHECK(in(Korea, quote) < 0.5f);
}

TEST_CASE("players' names have their letters") {
  for (const int font : {0, 1}) {
    // U+0378 is assigned to no character, so its picture is what a font shows for a letter it
    // lacks. A name's letter that looks the same is missing.
    const auto nobodys = Drawn(U'\u0378', font);
    for (const char32_t letter : std::u32string_view(U"łŁşğİőčřžțђїєґўқәάώΊếđ")) {
      INFO(font, " ", static_cast<int>(letter));
      CHECK(Drawn(letter, font) != nobodys);
    }
  }
}

TEST_CASE("what is measured is what is drawn") {
  TestScreen screen;
  const TextStyle styles[] = {{.Size = 28}, {.Font = 1, .Size = 41.5f, .LineSpacing = 0.8f}};
  for (const TextStyle& style : styles) {
    for (const std::string text : {"Die Flugzeuge warten", "飞行员必须注意燃料", "Fly low: 100 %"}) {
      // A label as wide as its text has one line, a narrower one has more.
      const glm::vec2 size = MeasureText(text, style);
      // Given exactly its own width, a text must not break; one unit less has to give a second
      // line.
      CHECK(MeasureText(text, style, size.x) == size);
      const glm::vec2 narrow = MeasureText(text, style, size.x - 1);
      CHECK(narrow.x < size.x);
      // The first line is 1.25 sizes high and the second is scaled by the spacing: 2.5 * 28 = 70,
      // and (1.25 + 1) * 41.5 = 93.375.
      CHECK(narrow.y == doctest::Approx((1.25f + 1.25f * style.LineSpacing) * style.Size));

      // The size of the screen must not change the width of a text in units, though letters are
      // drawn for another number of pixels.
      for (const int width : {1280, 1920}) {
        screen.Resize(width, width * 9 / 16);
        Text& label = AddBox<Text>(screen.Root, {900, 100});
        label.Style = style;
        label.Content = text;
        label.Alignment = Alignment::Center;
        VertexList mesh;
        label.FillMesh(mesh);
        float left = 900, right = -900;
        for (const Vertex& vertex : mesh.Vertices) {
          left = std::min(left, vertex.Position.x);
          right = std::max(right, vertex.Position.x);
        }
        CHECK(right - left == doctest::Approx(size.x).epsilon(0.02));
        CHECK(left == doctest::Approx(-size.x / 2).epsilon(0.03));
        CHECK(label.PreferredWidth(text) == size.x);
      }
    }
  }
}

TEST_CASE("a text of megabytes holds up no frame: only its beginning is laid out") {
  const auto width = [](size_t letters) { return MeasureText(std::string(letters, 'x'), {}).x; };
  CHECK(width(50'000) < width(5'000'000));
  // The cut therefore lies above 50,000 letters and at 5,000,000 at the latest.
  CHECK(width(5'000'000) == width(50'000'000));
}

TEST_CASE("texts can colour their parts, and shrink to fit") {
  TestScreen screen;
  Text& label = AddBox<Text>(screen.Root, {300, 50});
  const auto colorsOf = [&](const std::string& text) {
    label.Content = text;
    VertexList mesh;
    label.FillMesh(mesh);
    std::vector<ColorBytes> colors;
    // One vertex in four is enough, as the corners of a letter share its colour.
    for (size_t i = 0; i < mesh.Vertices.size(); i += 4) colors.push_back(mesh.Vertices[i].Color);
    return colors;
  };
  label.Color = Color{1, 1, 1, 0.5f};
  // The label's alpha of 0.5 multiplies that of the tag: 255 becomes 128, and the 0x80 of the blue
  // letter becomes 64.
  const ColorBytes white(255, 255, 255, 128), red(255, 0, 0, 128), blue(0, 0, 255, 64);
  CHECK(colorsOf("a<color=#FF0000>b<color=#0000FF80>c</color>d</color>e") == std::vector{white, red, blue, red, white});
  // The ten signs of the broken tag are drawn along with a and b.
  CHECK(colorsOf("a<color=#F>b").size() == 12);  // no tag, so it shows
  label.Markup = false;
  CHECK(colorsOf("<color=#FF0000>b").size() == 16);

  label.Wrap = false;
  label.Style = TextStyle{.Size = 40, .MinSize = 28};
  const auto widthOf = [&](const std::string& text) {
    label.Content = text;
    VertexList mesh;
    label.FillMesh(mesh);
    // The third vertex from the end belongs to the last letter, the front one to the first, so the
    // difference spans the text.
    return mesh.Vertices.end()[-3].Position.x - mesh.Vertices.front().Position.x;
  };
  const std::string text = "A rather long label";
  REQUIRE(label.PreferredWidth(text) > 310);
  CHECK(widthOf(text) <= 300);
  CHECK(widthOf(text) > 280);
  // At 40 the doubled text is wider than 620; shrunk to the least size of 28 that is still more
  // than 434.
  CHECK(widthOf(text + text) > 400);  // no smaller than allowed
  label.Wrap = true;
  label.Box().SizeDelta = {250, 200};
  label.Content = "Geschwindigkeit";
  REQUIRE(label.PreferredWidth("Geschwindigkeit") > 250);
  CHECK(label.Block().Lines.size() == 1);  // rather small than cut
}

TEST_CASE("a caret finds its place in a text, and back") {
  TestScreen screen;
  Text& label = AddBox<Text>(screen.Root, {400, 200});
  label.Content = "Höhe\nhalten, langsam sinken";
  label.Style = TextStyle{.Size = 40, .LineSpacing = 1.5f};
  const TextBlock block = label.Block();
  REQUIRE(block.Lines.size() == 3);  // the last one begins with "sinken"

  const auto near = [](const Rect& a, glm::vec2 bottom) {
    return a.Size() == glm::vec2(0, 50) && glm::length(a.Min - bottom) < 0.01f;
  };
  const auto widthOf = [&](const char* text) { return label.PreferredWidth(text); };
  // Offsets count bytes, and ö has two: 3 lies behind "Hö", 5 before the newline, 22 before
  // "sinken". The box reaches up to 100, a caret is 40 * 1.25 = 50 high and lines are 75 apart,
  // which gives bottoms at 50, -25 and -100.
  CHECK(near(block.CaretAt(0), {-200, 50}));
  CHECK(near(block.CaretAt(3), {-200 + widthOf("Hö"), 50}));
  CHECK(near(block.CaretAt(5), {-200 + widthOf("Höhe"), 50}));
  CHECK(near(block.CaretAt(6), {-200, -25}));
  CHECK(near(block.CaretAt(28), {-200 + widthOf("sinken"), -100}));
  // 2 is left out because it lies inside the ö.
  for (const int offset : {0, 1, 3, 5, 6, 10, 22, 28}) {
    const Rect caret = block.CaretAt(offset);
    CHECK(block.OffsetAt(caret.Center() + glm::vec2(1, 0)) == offset);
  }
  // Points outside go to the nearest line and its nearer end: the end of the first, the beginning
  // of the last.
  CHECK(block.OffsetAt({900, 900}) == 5);
  CHECK(block.OffsetAt({-900, -900}) == 22);
}
