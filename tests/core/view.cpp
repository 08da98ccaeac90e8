/*
 * Checks what a camera sees, what a ruler draws and how a clip plays. The first two tests open a
 * small screen of 80 x 60 pixels and share one camera set-up, so that world units and pixels are
 * easy to relate. Drawing and playing advance only with Frame::Step, hence a step stands between
 * each change and its check.
 */
#include <doctest/doctest.h>

#include "core/SceneExtensions.h"
#include "core/components/ScreenRuler.h"
#include "core/math/BoundsEx.h"
#include "core/time/TimeEx.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/tween/ClipPlayer.h"

/// A camera at the origin that sees 80 x 60 units from 1 to 100 ahead.
static Camera& AddCamera() {
  auto& camera = SceneObject::Create("camera")->Add<Camera>();
  camera.Orthographic = true;
  // Size is half the height of the view: 30 gives 60 units, and the 80 x 60 screen makes the width
  // 80, so x runs from -40 to 40.
  camera.Size = 30;
  camera.Near = 1;
  camera.Far = 100;
  camera.Clear = ClearMode::Color;
  camera.Background = {0, 0, 0, 1};
  return camera;
}

TEST_CASE("boxes are seen unless they lie beyond one side of the view") {
  Screen::Resize(80, 60);
  Screen::Open(false);
  Frame::Step();
  auto& camera = AddCamera();
  struct Case {
    Bounds Box;
    bool IsSeen;
    float Right = 0, Down = 0;  // how the view's edges are moved
  };
  // A box is its centre and half its size: centre 42 with 1 spans 41 to 43 and lies beyond the
  // right edge at 40. A positive Right moves that edge outwards, a positive Down moves the lower
  // edge inwards. The box of 500 is seen although none of its corners is in view.
  const Case cases[] = {
      {{{0, 0, 50}, {1, 1, 1}}, true},   {{{0, 0, 0}, {500, 500, 500}}, true},
      {{{0, 0, 102}, {1, 1, 1}}, false}, {{{0, 0, -2}, {1, 1, 1}}, false},
      {{{42, 0, 50}, {1, 1, 1}}, false}, {{{42, 0, 50}, {1, 1, 1}}, true, 0.1f},
      {{{0, -28, 50}, {1, 1, 1}}, true}, {{{0, -28, 50}, {1, 1, 1}}, false, 0, 0.2f},
  };
  for (const Case& c : cases) {
    CAPTURE(c.Box.Center.x + c.Box.Center.y + c.Box.Center.z);
    CHECK(BoundsEx::IsBoundsInCameraEx(c.Box, camera, 0, c.Right, c.Down, 0) == c.IsSeen);
  }
  DestroyNow(&camera.Owner());

  const Bounds large{{0, 0, 0}, {3, 3, 3}};
  // In x this box spans -1 to 3, and touching the border at 3 still counts as inside. The next one
  // spans 0 to 4 and sticks out.
  CHECK(BoundsEx::IsBoundsContainsAnotherBounds(large, {{1, 1, 1}, {2, 1, 1}}));
  CHECK(!BoundsEx::IsBoundsContainsAnotherBounds(large, {{2, 1, 1}, {2, 1, 1}}));
  CHECK(!BoundsEx::IsBoundsContainsAnotherBounds({{1, 1, 1}, {2, 1, 1}}, large));
}

TEST_CASE("a ruler draws guide lines over the picture") {
  Screen::Resize(80, 60);
  Screen::Open(false);
  Frame::Step();
  auto& camera = AddCamera();
  auto& ruler = camera.Owner().Add<ScreenRuler>();
  ruler.UIWidth = 800;
  ruler.UIHeight = 600;
  // Ten ruler units make one pixel (800 / 80), so 105 falls in row 10 and 205 in column 20.
  ruler.HorizontalLines = {105};
  ruler.VerticalLines = {205, -50};
  // Pixels are stored row by row, so the factor 80 must match the width given to Resize.
  const auto at = [](int x, int y) { return Screen::ReadPixels()->Pixels[y * 80 + x]; };
  const ColorBytes black(0, 0, 0), red(255, 0, 0), green(0, 255, 0);
  Frame::Step();
  CHECK(at(70, 10) == green);
  CHECK(at(70, 12) == black);
  CHECK(at(20, 50) == red);
  CHECK(at(40, 30) == black);
  ruler.SetEnabled(false);
  Frame::Step();
  CHECK(at(70, 10) == black);
  DestroyNow(&camera.Owner());
}

TEST_CASE("a clip is played to its end, and then it is told") {
  const auto clip = New<Clip>();
  clip->Name = "Star";
  clip->Tracks.push_back({.Property = "LocalPosition.x"});
  clip->Tracks[0].Curve.Keys = {{.Time = 0, .Value = 0}, {.Time = 0.25f, .Value = 5}};
  // The clip lasts 0.25 seconds, and six steps make 0.6. While paused, only the player that
  // ignores the time scale gets to the end; the other one does so after resuming. The further
  // steps show that the end is told just once and that the last value, 5, stays.
  for (const bool useTimeScale : {true, false}) {
    const auto object = SceneObject::Create("star");
    auto& player = object->Add<ClipPlayer>();
    player.Clips = {clip};
    int told = 0;
    player.Run(Play(&player, "Star", useTimeScale, [&] { told++; }));
    Tarn::TimeEx::PauseTime();
    for (int i = 0; i < 6; i++) Frame::Step(0.1);
    CHECK(told == (useTimeScale ? 0 : 1));
    Tarn::TimeEx::ResumeTime();
    for (int i = 0; i < 6; i++) Frame::Step(0.1);
    CHECK(told == 1);
    CHECK(object->LocalPosition().x == 5);
    DestroyNow(object);
  }
}
