/*
 * Resizes a test screen and checks how pages, backgrounds and coordinates adapt to it, and how one
 * object follows another. Expected values are in canvas units, which differ from pixels once the
 * canvas is scaled. Platform, orientation and canvas scale are global, so the tests set them
 * before the widgets are used and put platform and orientation back at the end.
 */
#include <doctest/doctest.h>

#include "engine/asset/Folders.h"
#include "engine/object/Frame.h"
#include "engine/render/Screen.h"
#include "tests/engine/ui/Screen.h"
#include "ui/widgets/images/BackgroundPosition.h"
#include "ui/widgets/images/UIBackgroundSizeAdapter.h"
#include "ui/widgets/layout/KeepRelativeCoord.h"
#include "ui/widgets/screen/CanvasPadding.h"
#include "ui/widgets/screen/CanvasScalerController.h"
#include "ui/widgets/screen/ScreenHelper.h"

TEST_CASE("pages keep away from the notch of a phone, however it is held") {
  // Kept to be restored at the end, since the cases overwrite the platform for the whole program.
  const std::string platform = Folders::Platform;
  using Side = CanvasPadding::Mode;
  using Move = CanvasPadding::PosMoveMode;
  constexpr auto kBoth = static_cast<Side>(3), kAll = static_cast<Side>(15);
  constexpr auto kLeft = ScreenOrientation::LandscapeLeft, kRight = ScreenOrientation::LandscapeRight;
  struct Case {
    const char *Platform, *Id;
    Side Sides;
    Move How;
    ScreenOrientation Held;
    Edges Kept;  // between the page and the edges of the screen
  };
  // Edges are listed as left, bottom, right, top. Nothing is kept on Android, for an unknown id or
  // without sides. Moving by position shifts the whole page, so 38 gained at the bottom are lost
  // at the top. When the phone is turned to the right, the left padding of "Avatar" changes over
  // to the right edge.
  const Case cases[] = {
      {"Android", "Main", kAll, Move::Anchor, kLeft, {}},
      {"iOS", "Main", kAll, Move::Anchor, kLeft, {85, 38, 85, 0}},
      {"iOS", "Main", Side::None, Move::Anchor, kLeft, {}},
      {"iOS", "Nothing", kAll, Move::Anchor, kLeft, {}},
      {"iOS", "Main", Side::Bottom, Move::Position, kLeft, {0, 38, 0, -38}},
      {"iOS", "Avatar", Side::Left, Move::Anchor, kLeft, {85, 0, 0, 0}},
      {"iOS", "Avatar", Side::Left, Move::Anchor, kRight, {0, 0, 85, 0}},
      {"iOS", "Avatar", kBoth, Move::Anchor, kRight, {0, 0, 85, 0}},
  };
  for (const Case& given : cases) {
    CAPTURE(&given - cases);
    TestScreen screen;
    screen.Resize(2436, 1125);
    Folders::Platform = given.Platform;
    Screen::Orientation = given.Held;
    Box& page = AddBox(screen.Root, {0, 0});
    page.AnchorMin = {0, 0};
    page.AnchorMax = {1, 1};
    // The padding is added and filled in while the page is off, so that it starts with the
    // settings of the case and not with its defaults.
    page.Owner().SetActive(false);
    auto& padding = page.Owner().Add<CanvasPadding>();
    padding.id = given.Id;
    padding.mode = given.Sides;
    padding.posMoveMode = given.How;
    padding.useDeviceOrientation = true;
    page.Owner().SetActive(true);
    Frame::Step();
    Frame::Step();

    const Rect whole = Box::Of(*screen.Root)->Area();
    // The page's area is relative to its own position, so this is added to compare it with the
    // area of the root.
    const Rect area{page.Area().Min + glm::vec2(page.Owner().LocalPosition()),
                    page.Area().Max + glm::vec2(page.Owner().LocalPosition())};
    CHECK(glm::distance(area.Min - whole.Min, {given.Kept.Left, given.Kept.Bottom}) < 0.1f);
    CHECK(glm::distance(whole.Max - area.Max, {given.Kept.Right, given.Kept.Top}) < 0.1f);

    // A server's script may know the phone better.
    padding.posMoveMode = Move::Anchor;
    padding.mode = Side::Left;
    padding.SetLeft(100);
    // Only the left side is switched on, so the right value is ignored: the page loses 100 units
    // of width and not 150.
    padding.SetRight(50);
    CHECK(page.Size().x == doctest::Approx(whole.Size().x - 100));
    CHECK(padding.Right() == 0);
  }
  Folders::Platform = platform;
  Screen::Orientation = ScreenOrientation::Unknown;
}

TEST_CASE("backgrounds cover every screen, and its pixels become units") {
  TestScreen screen;
  auto& back = AddBox<TarnGUI::UIBackgroundSizeAdapter>(screen.Root, {1, 1});
  back.rect = Box::Of(back.Owner());
  back.originalSize = {1920, 1080};
  back.AdapteSize();
  auto& helper = AddBox<ScreenHelper>(screen.Root, {1, 1});

  struct Case {
    glm::ivec2 Pixels;
    glm::vec2 Units, Covers;
  };
  // The picture keeps its shape and grows until it covers both directions. For 2400 by 1080 the
  // width asks for 2400 / 1920 = 1.25, which makes the height 1350. For 2048 by 1536 the canvas
  // has 1920 by 1440 units, and the height asks for 1440 / 1080 = 4/3, which makes the width 2560.
  // Resizing alone has to bring this about.
  for (const Case& given : {Case{{1920, 1080}, {1920, 1080}, {1920, 1080}},
                            {{2400, 1080}, {2400, 1080}, {2400, 1350}},
                            {{2048, 1536}, {1920, 1440}, {2560, 1440}}}) {
    CAPTURE(given.Pixels.x);
    screen.Resize(given.Pixels.x, given.Pixels.y);
    CHECK(glm::vec2(CanvasScalerController::ActiveWidth(), CanvasScalerController::ActiveHeight()) == given.Units);
    CHECK(back.rect->Size() == given.Covers);

    Frame::Step(0);  // at once, also in a pause
    const glm::vec2 corner(given.Pixels);
    // The origin of the canvas is its centre, so the upper right corner of the screen lies at half
    // the units.
    CHECK(glm::distance(helper.ScreenToUISpace(corner), given.Units / 2.0f) < 0.01f);
    CHECK(glm::distance(helper.ViewToUISpace({0, 1}), given.Units * glm::vec2(-0.5f, 0.5f)) < 0.01f);
    CHECK(glm::distance(helper.UIToScreenSpace(helper.ScreenToUISpace({70, 30})), {70, 30}) < 0.01f);
  }
  // This scaler goes over from fitting the width at 4:3 to fitting the height at 16:9. A width of
  // 1680 is half-way between them: the factors 0.875 and 1 give their geometric mean, about 0.935,
  // and 1680 / 0.935 is 1796.
  for (const auto& [width, units] :
       {std::pair(1440, glm::vec2(1920, 1440)), {1680, {1796, 1155}}, {1920, {1920, 1080}}}) {
    screen.Resize(width, 1080);
    CanvasScalerController::SetCannvasScaler();
    CHECK(glm::distance(glm::vec2(width, 1080) / Canvas::ScaleFactor(), units) < 1);
  }
  CanvasScalerController::SetScaler();
  // With a fixed size the screen no longer matters: the square picture is doubled to cover 1000 by
  // 500.
  back.useFixedSize = true;
  back.fixedSize = {1000, 500};
  back.originalSize = {500, 500};
  back.AdapteSize();
  CHECK(back.rect->Size() == glm::vec2(1000, 1000));

  screen.Resize(1920, 1080);
  auto& scenery = SceneObject::Create("scenery")->Add<BackgroundPosition>();
  scenery.backgroundSize = {20, 10};
  scenery.camera3d = screen.Eye;
  scenery.RepositionBackground();
  // This is 5 / tan 30°, the distance at which a view of 60° sees a height of 10. It then sees a
  // width of about 17.8, less than the 20 of the background, so no edge shows.
  CHECK(scenery.Owner().LocalPosition().z == doctest::Approx(8.660254f));
}

TEST_CASE("an object follows another one at its first distance") {
  TestWorld world;
  using Type = Tarn::KeepRelativeCoord::RelativeType;
  for (const Type type : {Type::None, Type::Position, Type::Rotation, Type::Both}) {
    CAPTURE(static_cast<int>(type));
    const auto leader = SceneObject::Create("leader"), follower = SceneObject::Create("follower");
    follower->SetPosition({1, 0, 0});
    follower->SetActive(false);
    auto& bond = follower->Add<Tarn::KeepRelativeCoord>();
    bond.relativeTrans = leader;
    bond.relativeType = type;
    // The distance is taken when the follower is switched on, so it must be in place before this
    // and the leader may move only afterwards.
    follower->SetActive(true);
    leader->SetEuler({0, 90, 0});
    leader->SetPosition({0, 5, 0});
    Frame::Step();
    const bool moves = type == Type::Position || type == Type::Both, turns = type >= Type::Rotation;
    // The distance turns with the leader: (1, 0, 0) turned by 90° about y is (0, 0, -1), and the
    // leader's place adds 5 to y. This also holds if only the position is followed.
    CHECK(glm::distance(follower->Position(), moves ? glm::vec3(0, 5, -1) : glm::vec3(1, 0, 0)) < 0.001f);
    CHECK(follower->Euler().y == doctest::Approx(turns ? 90 : 0));
  }
}
