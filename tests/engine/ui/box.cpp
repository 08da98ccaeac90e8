/*
 * Checks how a box gets its size and place from its anchors, pivot and parent, and that this holds
 * however the values arrive: by field, from JSON, by a position set on the object, by a tween or
 * by copying a template. The cases write one side and read the other, such as AnchoredPosition
 * against LocalPosition. TestScreen supplies a canvas with its middle at the world's origin, so
 * world corners divided by the canvas scale are units from that middle.
 */
#include "engine/ui/layout/Box.h"

#include <doctest/doctest.h>

#include "engine/asset/ObjectReader.h"
#include "engine/object/Frame.h"
#include "tests/engine/ui/Screen.h"

// Results come from float arithmetic, so points less than 0.001 apart count as equal.
static bool Near(glm::vec2 a, glm::vec2 b) { return glm::length(a - b) < 1e-3f; }

TEST_CASE("size and place follow from anchors, pivot and the parent") {
  TestWorld world;
  const auto parent = SceneObject::Create("parent");
  Box& outer = parent->Add<Box>();
  outer.Pivot = {0.25f, 0.5f};
  outer.SizeDelta = {400, 200};  // from (-100, -100) to (300, 100)

  struct Case {
    glm::vec2 anchorMin, anchorMax, pivot, position, delta;
    glm::vec2 size, local;  // expected
  };
  // A size is the span between the anchors plus the delta: 400 - 64 = 336 in the second row. The
  // place is measured from the parent's pivot to the box's own, which also picks the point between
  // the anchors: in the last row x is -100 + 0.75 * 400 = 200 and y is -100 + 5 = -95.
  for (const Case& c : {
           Case{{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {10, 20}, {50, 30}, {50, 30}, {110, 20}},
           Case{{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-64, -32}, {336, 168}, {100, 0}},
           Case{{0, 1}, {1, 1}, {0, 1}, {8, -8}, {-16, 40}, {384, 40}, {-92, 92}},
           Case{{0.25f, 0}, {0.75f, 0}, {1, 0}, {0, 5}, {0, 60}, {200, 60}, {200, -95}},
       }) {
    Box& box = AddBox(parent, c.delta, c.position);
    box.AnchorMin = c.anchorMin;
    box.AnchorMax = c.anchorMax;
    box.Pivot = c.pivot;
    CHECK(Near(box.Size(), c.size));
    CHECK(Near(box.Owner().LocalPosition(), c.local));
    CHECK(box.AnchoredPosition == c.position);
    CHECK(box.SizeDelta == c.delta);

    // One edge moves, the opposite one stays.
    const glm::vec2 upper = box.OffsetMax();
    // Keeping the opposite edge takes a new size and a new position together, as either alone
    // would move both edges or the wrong one.
    box.SetOffsetMin({-3, 7});
    CHECK(Near(box.OffsetMin(), {-3, 7}));
    CHECK(Near(box.OffsetMax(), upper));
    box.SetOffsetMax({11, 13});
    CHECK(Near(box.OffsetMin(), {-3, 7}));
    CHECK(Near(box.OffsetMax(), {11, 13}));
    // Axis 0 is x. Where the anchors span the parent's 400 units, a width of 77 means a delta of
    // -323.
    box.SetSizeKeepAnchors(0, 77);
    CHECK(box.Size().x == doctest::Approx(77));
  }
}

TEST_CASE("files say in few words where a box lies") {
  TestScreen screen;
  std::string problem;
  // The text goes into the JSON as it is, so a single word must bring its own quotes. The result
  // is the child of a 400 x 200 parent.
  const auto read = [&](const std::string& rect) {
    ObjectReader reader(
        "page", [](auto&, auto&) { return std::nullopt; }, [&](const std::string& text) { problem = text; });
    Ref<Object> known;
    const auto source =
        reader.ReadTemplate(R"({"rect": {"size": [400, 200]}, "children": [{"rect": )" + rect + "}]}", known);
    const auto made = Instantiate(source, screen.Root);
    // The copy stands on its own, so the template can go before the child is used.
    DestroyNow(source);
    return made->Children()[0];
  };
  const struct {
    const char* rect;
    glm::vec2 min, max;  // from the middle of the parent
  } cases[] = {
      {R"("fill")", {-200, -100}, {200, 100}},
      {R"({"size": [20, 10], "pos": [5, 0]})", {-5, -5}, {15, 5}},
      {R"({"at": "right top", "size": [20, 10], "pos": [-8, -8]})", {172, 82}, {192, 92}},
      {R"({"at": "wide bottom", "size": [-16, 10]})", {-192, -100}, {192, -90}},
      {R"({"at": "tall left", "margin": [1, 2, 3, 4], "size": [20, 0], "pos": [8, 0]})", {-192, -98}, {-172, 96}},
      {R"({"at": "wide tall", "margin": [1, 2, 3, 4], "pivot": [0, 1]})", {-199, -98}, {197, 96}},
      {R"({"size": [20, 10], "pivot": [0, 0], "scale": [2, 2]})", {0, 0}, {40, 20}},
  };
  // Margins run left, bottom, right, top and count only along a stretched axis: "tall left" goes
  // from -100 + 2 to 100 - 4 upwards, but starts at -200 + 8 sideways, without the left margin of
  // 1.
  for (const auto& [rect, min, max] : cases) {
    CAPTURE(rect);
    const auto corners = Box::Of(*read(rect))->WorldCorners();
    CHECK(Near(glm::vec2(corners[0]) / Canvas::WorldScale, min));
    CHECK(Near(glm::vec2(corners[2]) / Canvas::WorldScale, max));
  }
  CHECK(problem.empty());
  // A bad word is reported and reading goes on, so a child is still made.
  read(R"({"at": "left up"})");
  CHECK(problem == "page: rect: \"up\" is no place in a parent");
  read(R"({"at": "left", "position": [1, 1]})");
  CHECK(problem == "page: rect: boxes have no \"position\"");
}

TEST_CASE("positions can be written by hand, and boxes follow their parents") {
  TestScreen screen;
  Box& panel = AddBox(screen.Root, {600, 400}, {100, 0});
  Box& inner = AddBox(&panel.Owner(), {-20, -20});
  inner.AnchorMin = {0, 0};
  inner.AnchorMax = {1, 1};
  Box& corner = AddBox(&inner.Owner(), {10, 10});
  corner.AnchorMin = corner.AnchorMax = corner.Pivot = {1, 1};

  // The panel's right edge is at 100 + 300 = 400 and its top at 200. The inner box is 10 less on
  // each side, which leaves (390, 190).
  CHECK(Near(corner.WorldCorners()[2], {3.9f, 1.9f}));  // the upper right, at 0.01 world units a unit
  CHECK(Near(corner.WorldCorners()[0], {3.8f, 1.8f}));
  panel.SizeDelta = {800, 400};
  CHECK(Near(corner.WorldCorners()[2], {4.9f, 1.9f}));

  panel.Owner().SetPosition({0, 1, 0});
  CHECK(Near(panel.AnchoredPosition, {0, 100}));
  // The depth of 7 has no counterpart in AnchoredPosition and must survive when that is written
  // below.
  panel.Owner().SetLocalPosition({5, 6, 7});
  CHECK(Near(panel.AnchoredPosition, {5, 6}));
  panel.AnchoredPosition = {1, 2};
  CHECK(panel.Owner().LocalPosition() == glm::vec3(1, 2, 7));

  const glm::vec3 place = corner.Owner().Position();
  corner.Owner().SetParent(screen.Root);
  CHECK(Near(corner.Owner().Position(), place));
  // The new parent's upper right corner, where the anchors are, lies at (960, 540) from the
  // middle, so the kept place is now measured from there.
  CHECK(Near(corner.AnchoredPosition, glm::vec2(place) * 100.0f - glm::vec2(960, 540)));
}

TEST_CASE("two tweens share a box, one for each axis") {
  TestScreen screen;
  const Ref<Box> box = &AddBox(screen.Root, {10, 10});
  AnchorTo(box, 0, 100, 0.1f);
  AnchorTo(box, 1, 50, 0.2f);
  SizeTo(box, {30, 20}, 0.1f);
  // The steps have to outlast the longer tween of 0.2 seconds. Neither axis may write back an old
  // value of the other.
  for (int i = 0; i < 20; i++) Frame::Step();
  CHECK(Near(box->AnchoredPosition, {100, 50}));
  CHECK(Near(box->Size(), {30, 20}));
}

TEST_CASE("the copy of a template fits its new parent, also while it is inactive") {
  TestScreen screen;
  const auto page = New<SceneObject>("page");
  const auto plain = New<SceneObject>("no box");
  plain->SetParent(page);
  plain->SetActive(false);
  const auto panel = New<SceneObject>("panel");
  panel->SetParent(page);
  panel->SetActive(false);
  for (const auto& object : {page, panel}) {
    Box& box = object->Add<Box>();
    box.AnchorMin = {0, 0};
    box.AnchorMax = {1, 1};
    box.SizeDelta = {0, 0};
  }
  // The target lies inside the template, so the copy has to point to its own panel and not to the
  // one destroyed below.
  page->Add<Pointer>().Target = panel;

  const auto copy = Instantiate(page, screen.Root);
  CHECK(Near(Box::Of(*copy->Find("panel"))->Size(), {1920, 1080}));
  CHECK(copy->Get<Pointer>()->Target.Get() == copy->Find("panel"));
  DestroyNow(page);

  // No screen shows less than the reference.
  struct Case {
    int width, height;
    glm::vec2 units;
  };
  // The smaller ratio to 1920 x 1080 sets the scale: for 2048 x 1536 it is 2048 / 1920, about
  // 1.07, which leaves 1536 / 1.07 = 1440 units of height.
  for (const Case& c :
       {Case{1280, 720, {1920, 1080}}, Case{2400, 1080, {2400, 1080}}, Case{2048, 1536, {1920, 1440}}}) {
    screen.Resize(c.width, c.height);
    CHECK(Near(Box::Of(*copy->Find("panel"))->Size(), c.units));
    CHECK(Near(screen.Eye->WorldToScreen({0, 0, 0}), glm::vec2(c.width, c.height) * 0.5f));
    CHECK(Near(screen.Eye->WorldToScreen(Box::Of(*copy)->WorldCorners()[2]), glm::vec2(c.width, c.height)));
  }
}
