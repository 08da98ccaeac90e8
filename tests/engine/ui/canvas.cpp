/*
 * Checks what a canvas draws, when it builds its meshes anew, and which graphics a touch finds.
 * Most cases change the tree or a graphic and then ask for Parts, which updates the canvases
 * first, so no frame has to pass in between. The red part of a colour serves as the number of an
 * image, both in the drawing order and in the hits. The later cases look at the mesh of a single
 * image: its edges, its area and its vertices.
 */
#include "engine/ui/graphics/Canvas.h"

#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/EmptyGraphic.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/text/Text.h"
#include "tests/engine/ui/Screen.h"

/// The colours of the quads in the order in which they are drawn, by their red part.
static std::vector<int> Order(const TestScreen& screen) {
  std::vector<int> reds;
  for (const DrawPart& part : screen.Parts()) {
    // A quad has six indices, two triangles, so each step lands on the first corner of the next
    // one.
    for (int i = 0; i < part.Count; i += 6) {
      reds.push_back(part.Mesh->Vertices[part.Mesh->Indices[part.First + i]].Color.r);
    }
  }
  return reds;
}

static Image& AddImage(const Ref<SceneObject>& parent, int red, glm::vec2 size = {100, 100}, glm::vec2 at = {0, 0}) {
  Image& image = AddBox<Image>(parent, size, at);
  image.Color = ColorBytes(static_cast<uint8_t>(red), 0, 0);
  return image;
}

TEST_CASE("graphics are drawn in the order of the tree") {
  TestScreen screen;
  Image& first = AddImage(screen.Root, 1);
  Image& second = AddImage(screen.Root, 2);
  AddImage(&first.Owner(), 3);
  auto& inside = AddBox<Canvas>(screen.Root, {500, 500});
  AddImage(&inside.Owner(), 4);
  Image& last = AddImage(screen.Root, 5);
  // A parent comes before its children, and these before its next sibling: 3 lies under 1 and so
  // is drawn ahead of 2.
  CHECK(Order(screen) == std::vector{1, 3, 2, 4, 5});
  CHECK(screen.Parts().size() == 3);  // neighbours are one part; the canvas inside has a mesh of its own

  first.Owner().SetSiblingIndex(1);
  CHECK(Order(screen) == std::vector{2, 1, 3, 4, 5});
  last.Owner().SetParent(&inside.Owner());
  inside.Owner().SetSiblingIndex(0);
  CHECK(Order(screen) == std::vector{4, 5, 2, 1, 3});
  second.Owner().SetActive(false);
  first.SetEnabled(false);
  // An inactive object hides with everything below it, while a disabled graphic hides alone, so 3
  // stays although its parent 1 goes.
  CHECK(Order(screen) == std::vector{4, 5, 3});
  inside.SetEnabled(false);
  CHECK(Order(screen) == std::vector{4, 5, 3});
  // Without its own canvas the inner branch joins the mesh of the outer one, and the three images
  // become one part.
  CHECK(screen.Parts().size() == 1);
  last.Owner().SetLocalPosition({150'000, 0, 0});  // parked far outside
  // This takes child 3 along, and 5 is parked, so only 4 is left.
  DestroyNow(&first.Owner());
  CHECK(Order(screen) == std::vector{4});

  last.Owner().SetLocalPosition({0, 0, 0});
  const auto texture = New<Texture>(8, 8);
  auto& picture = AddBox<RawImage>(screen.Root, {8, 8});
  CHECK(screen.Parts().size() == 1);
  // A part has one texture, so the picture can no longer share a part with the plain images before
  // it.
  picture.Texture = texture;
  CHECK(screen.Parts().size() == 2);
  CHECK(screen.Parts()[1].Texture == texture);
}

TEST_CASE("what leaves a canvas unnoticed can still be destroyed") {
  TestScreen screen;
  const auto plain = SceneObject::Create("no box", screen.Root);
  AddImage(plain, 1);
  AddBox<Mask>(plain, {10, 10});
  CHECK(Order(screen) == std::vector{1});
  // The object has no box, and no update runs between leaving and being destroyed, so the canvas
  // gets no chance to sort out its lists first.
  plain->SetParent(nullptr);
  DestroyNow(plain);
  Frame::Step();
  CHECK(Order(screen).empty());
}

TEST_CASE("a change leaves other canvases alone") {
  TestScreen screen;
  const auto top = screen.Root->Get<Canvas>();
  AddImage(screen.Root, 1);
  auto& inside = AddBox<Canvas>(screen.Root, {500, 500});
  auto& label = AddBox<Text>(&inside.Owner(), {300, 50});
  label.Content = "1";
  // Brings the meshes up to date before the counts are taken; otherwise the first build would look
  // like a needless one.
  screen.Parts();
  const int rebuilds = top->Rebuilds(), inner = inside.Rebuilds();
  screen.Parts();
  CHECK(inside.Rebuilds() == inner);

  label.Content = "12";
  CHECK(Canvas::Waiting() == std::vector<Ref<Graphic>>{&label});
  // Two characters are two quads of six indices. The inner canvas is the last sibling, so its part
  // is the last one.
  CHECK(screen.Parts().back().Count == 12);
  CHECK(inside.Rebuilds() == inner + 1);
  CHECK(top->Rebuilds() == rebuilds);
  CHECK(Canvas::Waiting().empty());

  // What nobody sees costs nothing, and is up to date when it shows again.
  label.Owner().SetLocalPosition({0, 200'000, 0});
  screen.Parts();
  const int parked = inside.Rebuilds();
  label.Content = "123";
  label.Owner().SetLocalPosition({0, 150'000, 0});
  screen.Parts();
  // Neither the new text nor a move from one far place to another builds a mesh; the third
  // character appears only after the return, with 18 indices.
  CHECK(inside.Rebuilds() == parked);
  label.Owner().SetLocalPosition({0, 0, 0});
  CHECK(screen.Parts().back().Count == 18);
}

TEST_CASE("groups fade, masks clip, and both decide about touches") {
  TestScreen screen;
  const glm::vec2 middle(960, 540);
  // Places are pixels from the middle of the screen, here equal to units. The topmost graphic
  // comes first, the reverse of the drawing order.
  const auto hits = [&](glm::vec2 place) {
    std::vector<int> reds;
    for (const auto& hit : Canvas::HitsAt(middle + place)) reds.push_back(ColorBytes(hit.Graphic->Color).r);
    return reds;
  };

  Box& viewport = AddBox(screen.Root, {200, 200});
  viewport.Owner().Add<Mask>();
  AddImage(&viewport.Owner(), 1);
  Image& wide = AddImage(&viewport.Owner(), 2, {600, 50});
  // It spans 240 to 260 while the mask ends at 100, so it is left out entirely and needs no
  // clipping.
  auto& free = AddImage(&viewport.Owner(), 3, {20, 20}, {250, 0});
  CHECK(Order(screen) == std::vector{1, 2});
  REQUIRE(screen.Parts().size() == 2);  // the first lies inside completely
  CHECK(!screen.Parts()[0].Clip);
  CHECK(screen.Parts()[1].Clip == Rect{{-100, -100}, {100, 100}});
  CHECK(hits({0, 0}) == std::vector{2, 1});
  // The wide image reaches to 300 and would be hit here if the mask did not cut touches as well.
  CHECK(hits({250, 0}).empty());
  // Frees this one image from the mask, for drawing and for touches alike.
  free.Maskable = false;
  CHECK(Order(screen) == std::vector{1, 2, 3});
  CHECK(hits({250, 0}) == std::vector{3});

  auto& outer = viewport.Owner().Add<CanvasGroup>();
  auto& group = wide.Owner().Add<CanvasGroup>();
  outer.Alpha = group.Alpha = 0.5f;
  const auto alpha = [&](int corner) {  // of the wide one, from the bottom left
    const DrawPart& part = screen.Parts()[1];
    return part.Mesh->Vertices[part.Mesh->Indices[part.First] + corner].Color.a;
  };
  // Nested groups multiply: 0.5 * 0.5 * 255 is 63.75, rounded to 64.
  CHECK(alpha(0) == 64);
  wide.Owner().SetLocalPosition({-220, 0, 0});  // its right end is 20 units away from the mask's
  viewport.Owner().Get<Mask>()->Fade.Right = 80;
  CHECK(alpha(0) == 64);
  // The right end is at -220 + 300 = 80, and 20 of the 80 units of fade remain there: a quarter of
  // 64 is 16.
  CHECK(alpha(2) == 16);
  group.Alpha = 0;
  CHECK(Order(screen) == std::vector{1, 3});
  CHECK(hits({0, 0}) == std::vector{2, 1});  // unseen, but still touched
  group.BlocksRaycasts = false;
  wide.RaycastTarget = true;
  // The group has the last word: its image is passed over although RaycastTarget is on, and the
  // touch reaches the one behind.
  CHECK(hits({0, 0}) == std::vector{1});
}

TEST_CASE("the edges of frames lie on whole pixels") {
  TestScreen screen;
  Screen::Resize(1280, 720);
  // Half of 101 around 7 puts the sides at -43.5 and 57.5 units, between pixels even at a scale of
  // 1, so the mesh has to be rounded.
  auto& image = AddBox<Image>(screen.Root, {101, 50}, {7, 3});
  image.Sprite = New<Sprite>(New<Texture>(64, 32));
  image.Type = ImageType::Sliced;
  const auto mesh = screen.Parts()[0].Mesh;
  // An empty mesh would let the loop below pass without checking anything.
  REQUIRE(!mesh->Vertices.empty());
  for (const Vertex& vertex : mesh->Vertices) {
    const glm::vec2 pixel = glm::vec2(vertex.Position) * Canvas::ScaleFactor();
    CHECK(glm::length(pixel - glm::round(pixel)) < 1e-3f);
  }
}

TEST_CASE("images fill their rectangle in several ways") {
  TestScreen screen;
  const auto sprite = New<Sprite>(New<Texture>(64, 32));
  sprite->Border = {.Left = 8, .Bottom = 8, .Right = 16, .Top = 8};
  auto& image = AddBox<Image>(screen.Root, {200, 100});
  image.Sprite = sprite;
  const auto filled = [&] {
    VertexList mesh;
    image.FillMesh(mesh);
    return mesh;
  };
  const auto area = [&] {  // of all triangles
    float twice = 0;
    const auto corners = filled().Triangles();
    for (size_t i = 0; i < corners.size(); i += 3) {
      const glm::vec2 a(corners[i].Position), b(corners[i + 1].Position), c(corners[i + 2].Position);
      // Twice the signed area of a triangle, positive when clockwise. One that faces the wrong way
      // lowers the sum instead of hiding in it.
      twice += (c.x - a.x) * (b.y - a.y) - (b.x - a.x) * (c.y - a.y);  // clockwise counts
    }
    return twice / 2;
  };

  CHECK(area() == doctest::Approx(200 * 100));
  image.PreserveAspect = true;
  CHECK(area() == doctest::Approx(200 * 100));
  image.Box().SizeDelta = {100, 100};
  // The sprite is twice as wide as high, so in a square of 100 it keeps its shape at 100 x 50.
  CHECK(area() == doctest::Approx(100 * 50));
  image.PreserveAspect = false;

  image.Type = ImageType::Sliced;
  CHECK(area() == doctest::Approx(100 * 100));
  CHECK(filled().Vertices.size() == 9 * 4);
  CHECK(filled().Vertices[2].Position == glm::vec3(-42, -42, 0));  // the corner keeps its size
  // The border of 8 is an eighth of the texture's width of 64 and a quarter of its height of 32.
  CHECK(filled().Vertices[2].TexCoord == glm::vec2(0.125f, 0.25f));
  image.FillCenter = false;
  // The centre is what the borders leave: 100 - 8 - 16 = 76 wide and 100 - 8 - 8 = 84 high.
  CHECK(area() == doctest::Approx(100 * 100 - 76 * 84));
  image.FillCenter = true;
  image.Type = ImageType::Tiled;  // 76 x 84 in tiles of 40 x 16
  CHECK(area() == doctest::Approx(100 * 100));
  // 76 / 40 takes 2 columns and 84 / 16 takes 6 rows, the last ones cut. Four corners, two edges
  // of 2, two of 6 and 12 tiles inside make 32 quads.
  CHECK(filled().Vertices.size() == 4 * (4 + 2 * 2 + 2 * 6 + 2 * 6));

  image.Type = ImageType::Filled;
  for (const FillMethod method : {FillMethod::Across, FillMethod::Upright, FillMethod::Radial}) {
    image.Method = method;
    for (const bool forward : {true, false}) {
      image.FillForward = forward;
      // In a square, a turn by whole quarters covers the same share of the area as of the circle,
      // so one formula fits the radial method too; between such angles it need not.
      for (const float share : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f}) {
        image.FillAmount = share;
        CHECK(area() == doctest::Approx(share * 100 * 100));
      }
    }
  }
}

TEST_CASE("graphics keep their layer, and those without one belong to the interface") {
  const TestScreen screen;
  AddImage(screen.Root, 1);
  // A part has one layer, so two images that would otherwise be drawn together are split.
  AddImage(screen.Root, 2).Owner().Layer = FindLayer("Share");
  REQUIRE(screen.Parts().size() == 2);
  CHECK(screen.Parts()[0].Layer == FindLayer("UI"));
  CHECK(screen.Parts()[1].Layer == FindLayer("Share"));
}
