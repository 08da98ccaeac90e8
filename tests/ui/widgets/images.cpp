/*
 * Checks which texture pixel an image widget shows at a given place, and where it can be touched.
 * The drawing tests let an image fill a mesh and search its triangles for a place, so wrong
 * geometry, texture coordinates or winding make a case fail. The touch test asks the canvas for
 * the first hit instead, so its images have to be active on the test screen. Textures are 100
 * pixels wide and high, which lets texture coordinates times 100 be compared as pixel numbers.
 */
#include <doctest/doctest.h>

#include "engine/text/Text.h"
#include "engine/ui/graphics/TouchShape.h"
#include "tests/engine/ui/Screen.h"
#include "ui/widgets/images/AdvancedImage.h"
#include "ui/widgets/images/CoverImage.h"

using UIExtend::AdvancedImage;

/// 100 x 100 pixels; those of the right half are transparent.
static Ref<Sprite> HalfSprite() {
  const auto texture = New<Texture>(100, 100);
  for (int i = 0; i < 100 * 100; i++)
    texture->Pixels[static_cast<size_t>(i)] = {255, 255, 255, uint8_t(i % 100 < 50 ? 255 : 0)};
  return New<Sprite>(texture);
}

/// Which pixel of the texture is seen at a place, counted from the lower left corner of the image; "-" for none.
static std::string PixelAt(Image& image, glm::vec2 place) {
  VertexList mesh;
  image.FillMesh(mesh);
  // The mesh is counted from the pivot, as Area is, so the place is moved there from the lower
  // left corner.
  place += image.Box().Area().Min;
  for (size_t i = 0; i + 2 < mesh.Indices.size(); i += 3) {
    const Vertex &a = mesh.Vertices[mesh.Indices[i]], &b = mesh.Vertices[mesh.Indices[i + 1]],
                 &c = mesh.Vertices[mesh.Indices[i + 2]];
    // Two sides of the triangle serve as axes, and the inverse gives the place as shares of them.
    // It lies inside when neither share is negative and their sum is at most 1. The same shares
    // then blend the texture coordinates.
    const glm::mat2 sides(glm::vec2(b.Position - a.Position), glm::vec2(c.Position - a.Position));
    const glm::vec2 part = glm::inverse(sides) * (place - glm::vec2(a.Position));
    if (part.x < 0 || part.y < 0 || part.x + part.y > 1) continue;
    CHECK(glm::determinant(sides) < 0);  // clockwise
    const glm::vec2 pixel = a.TexCoord + (b.TexCoord - a.TexCoord) * part.x + (c.TexCoord - a.TexCoord) * part.y;
    return Format("{0},{1}", std::lround(pixel.x * 100), std::lround(pixel.y * 100));
  }
  return "-";
}

TEST_CASE("images can be mirrored, flipped and hollow") {
  TestScreen screen;
  const auto sprite = HalfSprite();
  const auto framed = New<Sprite>(sprite->Texture);
  // The borders leave 50 pixels for the middle. In an image 200 wide the middle is 150 wide, so
  // place 95 is halfway through it: pixel 20 + 25 = 45.
  framed->Border = {.Left = 20, .Bottom = 10, .Right = 30, .Top = 10};

  struct Case {
    const char* What;
    void (*Set)(AdvancedImage&);
    std::vector<std::pair<glm::vec2, const char*>> Seen;
  };
  // Boxes are 200 x 100, so a plain image shows pixel 25 at place 50. Mirrored both ways, the
  // original fills the upper left quarter: height 90 is 40 of the 50 above the middle, pixel 80.
  const Case cases[] = {
      {"plain", [](AdvancedImage&) {}, {{{50, 25}, "25,25"}}},
      {"flipped", [](AdvancedImage& i) { i.horizontalFlip = i.verticalFlip = true; }, {{{50, 25}, "75,75"}}},
      {"mirrored across",
       [](AdvancedImage& i) { i.horizontalMirror = true; },
       {{{40, 25}, "40,25"}, {{160, 25}, "40,25"}}},
      {"mirrored both ways",
       [](AdvancedImage& i) { i.horizontalMirror = i.verticalMirror = true; },
       {{{40, 90}, "40,80"}, {{160, 10}, "40,80"}}},
      {"without a mesh", [](AdvancedImage& i) { i.enabledPopulateMesh = false; }, {{{50, 25}, "-"}}},
      {"solid part", [](AdvancedImage& i) { i.useSpriteMesh = true; }, {{{50, 25}, "25,25"}, {{150, 25}, "-"}}},
      {"two strips",
       [](AdvancedImage& i) {
         i.FillCenter = false;
         // These are shares of the image: 0.1 of 200 is a strip of 20, so place 30 is already
         // empty.
         i.fillBorders = {.Left = 0.1f, .Right = 0.1f};
       },
       {{{10, 5}, "5,5"}, {{190, 95}, "95,95"}, {{30, 5}, "-"}, {{100, 50}, "-"}}},
      {"sliced",
       [](AdvancedImage& i) { i.Type = ImageType::Sliced; },
       {{{10, 5}, "10,5"}, {{95, 50}, "45,50"}, {{190, 95}, "90,95"}}},
      {"sliced, flipped",
       [](AdvancedImage& i) {
         i.Type = ImageType::Sliced;
         // The borders change sides too: place 15 lies in the right border, at pixel 100 - 15 =
         // 85.
         i.horizontalFlip = true;
       },
       {{{15, 5}, "85,5"}, {{190, 5}, "10,5"}}},
      {"sliced, mirrored",
       [](AdvancedImage& i) {
         i.Type = ImageType::Sliced;
         // Borders at the mirror line are dropped. In the left 100, 20 are border and 80 show
         // pixels 20 to 70, so place 60 is pixel 45.
         i.horizontalMirror = i.verticalMirror = true;
       },
       {{{10, 95}, "10,95"}, {{190, 5}, "10,95"}, {{60, 50}, "45,10"}, {{140, 50}, "45,10"}}},
      {"sliced, hollow with a frame",
       [](AdvancedImage& i) {
         i.Type = ImageType::Sliced;
         i.FillCenter = false;
         // The strip reaches beyond the border: place 35 is 15 of 150 into the middle, pixel 20 +
         // 5 = 25.
         i.fillBorders = {.Left = 0.2f};
       },
       {{{10, 50}, "10,50"}, {{35, 50}, "25,50"}, {{95, 50}, "-"}}},
      {"smaller than its borders",
       [](AdvancedImage& i) {
         i.Type = ImageType::Sliced;
         // Borders of 20 and 30 don't fit into 25 and shrink to 10 and 15. Place 17.5 is halfway
         // through the right one, pixel 85.
         i.Box().SizeDelta = {25, 100};
       },
       {{{5, 50}, "10,50"}, {{17.5f, 50}, "85,50"}}},
  };
  for (const Case& given : cases) {
    CAPTURE(given.What);
    auto& image = AddBox<AdvancedImage>(screen.Root, {200, 100});
    given.Set(image);
    // Set has to run first, since it chooses the type that decides about the sprite.
    image.Sprite = image.Type == ImageType::Sliced ? framed : sprite;
    for (const auto& [place, pixel] : given.Seen) {
      CAPTURE(place.x);
      CHECK(PixelAt(image, place) == pixel);
    }
    image.SetNativeSize();
    CHECK(image.Box().Size() == glm::vec2(image.horizontalMirror ? 200 : 100, image.verticalMirror ? 200 : 100));
  }

  // Hidden, it keeps its place.
  auto& image = AddBox<AdvancedImage>(screen.Root, {200, 100});
  const size_t drawn = screen.Parts().size();
  image.visible = false;
  // Turning the component off and on must not bring a hidden image back into view.
  image.SetEnabled(false);
  image.SetEnabled(true);
  CHECK(image.Culled);
  image.visible = true;
  CHECK(screen.Parts().size() == drawn);
}

TEST_CASE("touch areas of images differ from what is seen") {
  TestScreen screen;
  const auto isHit = [](glm::vec2 place) { return bool(Canvas::FirstHitAt(glm::vec2(960, 540) + place).Graphic); };
  const auto add = [&](auto set) -> AdvancedImage& {
    const auto owner = &AddBox(screen.Root, {200, 100}).Owner();
    // The object stays off until the image has its settings, and is then turned on with them in
    // place.
    owner->SetActive(false);
    auto& image = owner->Add<AdvancedImage>();
    image.Sprite = HalfSprite();
    set(image);
    owner->SetActive(true);
    return image;
  };

  // Twice 200 x 100 reaches 200 and 100 from the middle. The area follows the box: at a width of
  // 300 it reaches 300.
  auto& large = add([](AdvancedImage& image) { image.hitScale = {2, 2}; });
  CHECK((isHit({190, 90}) && isHit({0, 0}) && !isHit({210, 0})));
  large.Box().SizeDelta = {300, 100};
  CHECK(isHit({290, 0}));
  // The images stand on the same spot, so each one stops taking touches before the next is tried.
  large.RaycastTarget = false;
  CHECK((!isHit({190, 90}) && !isHit({0, 0})));

  auto& small = add([](AdvancedImage& image) { image.hitScale = {0.5f, 0.5f}; });
  CHECK((isHit({45, 20}) && !isHit({60, 0}) && !isHit({0, 30})));
  small.RaycastTarget = false;

  auto& solid = add([](AdvancedImage& image) { image.useSpriteHitArea = true; });
  CHECK((isHit({-90, 40}) && !isHit({10, 0})));

  auto& shape = solid.Owner().Add<TouchShape>();
  shape.Corners = {{50, 0}, {100, 50}, {100, -50}};
  // The shape adds to the solid pixels. At 55 the triangle is only 5 high to either side, so a
  // height of 20 misses it.
  solid.hitArea = &shape;
  CHECK((isHit({-90, 40}) && isHit({80, 10}) && !isHit({55, 20})));
  solid.useSpriteHitArea = false;
  CHECK((!isHit({-90, 40}) && isHit({80, 10})));
}

TEST_CASE("a picture that covers its rectangle loses its sides, and is never stretched") {
  TestScreen screen;
  auto& image = AddBox<UIExtend::CoverImage>(screen.Root, {200, 100});
  image.Sprite = HalfSprite();
  // To cover 200 x 100 the square picture grows to 200 x 200, and pixels 25 to 75 of its height
  // remain. Place 25 is pixel 37.5, rounded to 38.
  CHECK(PixelAt(image, {50, 25}) == "25,38");
  Box::Of(image.Owner())->SizeDelta = {50, 100};
  CHECK(PixelAt(image, {10, 25}) == "35,25");
}
