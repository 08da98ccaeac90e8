/*
 * Checks three things around the hangar's view: a camera that circles a target and follows drags,
 * a sky that moves with the viewer, and a still picture that takes the place of the live hall.
 * Each test sets up a scene, changes one input, usually steps a frame, and then compares positions
 * or pixels. They open an empty scene at the end so that their objects do not reach the next test.
 */
#include "engine/input/Gestures.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/RawImage.h"
#include "hangar/HangarRenderTexture.h"
#include "hangar/SkyBoxController.h"
#include "hangar/ViewControl.h"
#include "tests/config/ConfigFolder.h"
#include "tests/core/Fixtures.h"

/// A camera that circles what stands at (0, 1, 0).
struct Orbit {
  Orbit() {
    Screen::Resize(360, 360);
    OpenEmptyScene();
    const auto middle = SceneObject::Create("middle");
    middle->SetPosition({0, 1, 0});
    Eye = SceneObject::Create("eye");
    Eye->Add<Camera>();
    View = &Eye->Add<ViewControl>();
    View->orbitCamera = Eye;
    View->cameraOribitParams = {.target = middle, .xSpeedScale = 1, .ySpeedScale = 1};
  }
  ~Orbit() { OpenEmptyScene(); }

  /// By so many degrees.
  void Drag(GesturePhase phase, glm::vec2 way = {0, 0}) {
    // The frame after each gesture lets the control act on it, so every call also moves time on.
    DragGesture drag{.Phase = phase, .Movement = way};
    Gestures::OnDrag(drag);
    Frame::Step();
  }
  bool LooksFrom(float pitch, float yaw, float distance) const {
    // The camera stands behind its own line of sight: with pitch and yaw 0 and a distance of 25 it
    // is at (0, 1, -25).
    const glm::vec3 place = glm::vec3(0, 1, 0) - Euler(pitch, yaw, 0) * glm::vec3(0, 0, distance);
    return glm::distance(Eye->Position(), place) < 0.1f && Angle(Eye->Rotation(), Euler(pitch, yaw, 0)) < 0.2f;
  }

  Ref<SceneObject> Eye;
  Ref<ViewControl> View;
};

TEST_CASE_FIXTURE(Orbit, "the hangar's camera glides in, then the player turns it") {
  View->initEuler = {18, 350, 0};
  Frame::Step(0);
  Frame::Step(1);
  CHECK(LooksFrom(18, 350, 25));
  View->Focus(true);
  Drag(GesturePhase::Started);
  // From 350 to 70 is 80 degrees by the short way. The drag made during the glide must leave no
  // trace, or the yaw would not end at 70 below.
  Drag(GesturePhase::Updated, {90, 0});                     // not yet
  CHECK(DeltaAngle(350, EulerOf(Eye->Rotation()).y) < 60);  // the short way, past 0
  CHECK(DeltaAngle(350, EulerOf(Eye->Rotation()).y) > 0);
  Frame::Step(0.5f);
  CHECK(LooksFrom(16, 70, 19.6f));
  Drag(GesturePhase::Ended);
  CHECK(LooksFrom(16, 70, 19.6f));

  Drag(GesturePhase::Started);
  Drag(GesturePhase::Updated, {5, 0});
  CHECK(LooksFrom(16, 75, 19.6f));
  Drag(GesturePhase::Ended);  // goes on for a while, slower and slower
  // Each frame keeps nine tenths of the last movement: 5 gives 4.5, then 4.05 and so on. That adds
  // up to 45 more degrees, hence 120 in the end.
  CHECK(LooksFrom(16, 79.5f, 19.6f));
  for (int i = 0; i < 100; i++) Frame::Step();
  CHECK(LooksFrom(16, 120, 19.6f));

  Drag(GesturePhase::Started);
  Drag(GesturePhase::Updated, {0, 90});  // never below the floor
  // The pitch stops at -20, where the whole drag would have taken it from 16 to -74.
  CHECK(LooksFrom(-20, 120, 19.6f));
  for (int i = 0; i < 6; i++) Drag(GesturePhase::Updated);
  Drag(GesturePhase::Ended);  // the finger rested before it left
  CHECK(LooksFrom(-20, 120, 19.6f));

  View->ResetToFocusedPosAndRotImmediatly();
  // No frame runs in between, so the reset has to take effect within the call.
  CHECK(LooksFrom(16, 70, 19.6f));
  View->Focus(false);
  Frame::Step(0.5f);
  CHECK(LooksFrom(18, 350, 25));
}

TEST_CASE("a sky goes with the viewer, and rises with him above the clouds") {
  const ConfigFolder folder{{"configfile/terrainBoundaryData.json", R"({"SkyBoxOffset": {"HL": 100}})"}};
  // Whatever name is loaded, the scene comes up empty, and only the name "HL" matters for finding
  // the offset.
  Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
  Scenes::Load("HL");
  Frame::Step(0);
  const auto eye = SceneObject::Create("eye"), sky = SceneObject::Create("sky");
  eye->Tag = "Main";
  eye->Add<Camera>();
  auto& follower = sky->Add<SkyBoxController>();
  follower.Skybox2 = SceneObject::Create("below");
  // The viewer's height and the sky's. At 1000 the sky stays at its configured offset of 100, and
  // at 2000 it has risen to 450. The second sky takes the same height below zero.
  const std::pair<float, float> heights[] = {{1000, 100}, {2000, 450}};
  for (const auto& [height, expected] : heights) {
    eye->SetPosition({5, height, 7});
    Frame::Step(0.02f);
    CHECK(sky->Position() == glm::vec3(5, expected, 7));
    CHECK(follower.Skybox2->Position() == glm::vec3(5, -expected, 7));
  }
  OpenEmptyScene();
}

TEST_CASE("a page shows one picture of the hangar in place of the hall") {
  Screen::Resize(64, 32);
  Screen::Open(false);
  OpenEmptyScene();
  const auto object = SceneObject::Create("eye");
  auto& camera = object->Add<Camera>();
  camera.Clear = ClearMode::Color;
  camera.Background = {1, 0, 0, 1};
  auto& still = object->Add<HangarRenderTexture>();
  still.BKG = &SceneObject::Create("picture")->Add<RawImage>();
  still.Scale = 0.5f;

  // The texture is looked up anew at each call, since the picture may have been given another one.
  const auto seen = [&] { return Ref<Texture>(still.BKG->Texture).As<RenderTexture>()->ReadPixels(); };
  still.DisableCameraAndRenderTexture();
  CHECK(!camera.Enabled());
  CHECK(seen()->Width() == 32);
  CHECK(seen()->Pixels[0].r == 255);
  still.EnableCamera();
  // The camera must let go of the texture, or it would go on drawing there instead of on the
  // screen.
  CHECK((camera.Enabled() && !camera.Target));
  // A new background shows whether the second call takes a fresh picture or keeps the red one.
  camera.Background = {0, 0, 1, 1};
  still.DisableCameraAndRenderTexture();
  CHECK(seen()->Pixels[0].b == 255);
  OpenEmptyScene();
}
