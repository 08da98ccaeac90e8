/*
 * Checks by their pixels how particles, lines, sprites, levels of detail and merged meshes are
 * drawn. Each test hangs components under a Stage's root, steps a frame and reads chosen places
 * with Stage::At. Particle systems are stopped first and then emit by hand, so that it is known
 * where each particle lies. Some tests also read DrawCount::Calls, a shared counter that they set
 * to zero just before the frame they measure.
 */
#include <doctest/doctest.h>

#include "engine/object/Maths.h"
#include "engine/render/LodGroup.h"
#include "engine/render/Sprite.h"
#include "engine/render/drawing/Triangles.h"
#include "engine/render/effects/Emitter.h"
#include "engine/render/effects/LineRenderer.h"
#include "engine/render/effects/ParticleRenderer.h"
#include "engine/render/effects/SpriteRenderer.h"
#include "tests/engine/render/Stage.h"

/// Four pixels: red and green above, blue and nothing below.
static Ref<Texture> FourColors() {
  // The rows begin at the bottom, so blue and the transparent pixel come first.
  auto texture = New<Texture>(2, 2, std::vector<ColorBytes>{{0, 0, 255}, {0, 0, 0, 0}, {255, 0, 0}, {0, 255, 0}});
  // Smoothing would mix the four colours, and the exact comparisons would fail.
  texture->Smooth = false;
  return texture;
}

// Sets the place before the component is added, so the component never stands at the origin first.
template <class T>
static T& Add(const Stage& stage, glm::vec3 place) {
  const auto owner = SceneObject::Create("effect", stage.root);
  owner->SetPosition(place);
  return owner->Add<T>();
}

TEST_CASE("particles face the viewer, or lie along their flight, and show their tile") {
  Stage stage;
  stage.AddCamera(kBlack);
  const auto add = [&](glm::vec3 place, glm::vec3 angles, float stretch) -> ParticleSystem& {
    auto& system = Add<ParticleSystem>(stage, place);
    system.Stop();
    system.Shape = ParticleSystem::EmitShape::Point;
    system.StartSpeed = 20;
    system.StartSize = 10;
    system.Owner().SetEuler(angles);
    auto& renderer = system.Owner().Add<ParticleRenderer>();
    renderer.Material = New<Material>("Particle/AlphaBlend");
    renderer.Material->Set("_MainTex", FourColors());
    renderer.Stretch = stretch;
    return system;
  };
  // Ten wide around -50, it covers -55 to -45. Places 3 off the middle fall into the four pixels,
  // and -57 lies outside.
  add({-50, 0, 0}, {0, 0, 0}, 0).Emit(1);
  add({0, 0, 0}, {0, 90, 0}, 1.5f).Emit(1);  // flies to the right, 30 longer than wide
  auto& tiled = add({50, 0, 0}, {0, 0, 0}, 0);
  tiled.Tiles = {2, 2};
  // After 1.5 of 4 seconds the particle has lived 0.375 of its life. Of four tiles that makes
  // 0.375 x 4 = 1.5, which is tile 1, counted from 0 at the upper left.
  tiled.StartLifetime = 4;
  tiled.Emit(1);
  tiled.Simulate(1.5f);
  // No time passes, so the particles are still where Emit and Simulate left them.
  Frame::Step(0);

  CHECK(Stage::At(-53, 3) == kRed);
  CHECK(Stage::At(-47, 3) == kGreen);
  CHECK(Stage::At(-53, -3) == kBlue);
  CHECK(Stage::At(-47, -3) == kBlack);
  CHECK(Stage::At(-57, 3) == kBlack);
  // Without the stretch of 1.5 x 20 the particle would end at 5. The next check shows that it grew
  // in length only.
  CHECK(!(Stage::At(18, 3) == kBlack));
  CHECK(Stage::At(0, 8) == kBlack);
  CHECK(Stage::At(53, -3) == kGreen);  // the second tile, all over
  // The curve reaches 1 before 0.375 of the life, and 1 x 4 would be tile 4, one past the end.
  tiled.FrameOverLife.Keys = {{.Time = 0, .Value = 0}, {.Time = 0.3f, .Value = 1}};
  CHECK(tiled.TileOf(tiled.Particles()[0]) == 3);  // the last one stays

  // Explosions that are out of view don't begin: their place decides, as there is nothing else yet.
  CHECK(add({50, 30, 0}, {}, 0).Get<ParticleRenderer>()->Visible());
  // The view reaches 80 units to either side, so 50 lies inside and 600 far outside.
  CHECK(!add({600, 30, 0}, {}, 0).Get<ParticleRenderer>()->Visible());
}

TEST_CASE("particles fade towards the ground that would cut them") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& system = Add<ParticleSystem>(stage, {0, 0, 0});
  system.Stop();
  // The particle reaches from -20 to 20, so all three places below lie on it, and only the ground
  // can make them differ.
  system.StartSize = 40;
  system.StartSpeed = 0;
  auto& renderer = system.Owner().Add<ParticleRenderer>();
  renderer.Material = New<Material>("Particle/AlphaBlend");
  // The normal (0, 1, 0) and the offset 10 describe the plane y = -10. Place -12 is below it and
  // shows nothing, -4 is 6 above it and shows about half, and 5 is 15 above it and shows in full.
  renderer.Ground = {0, 1, 0, 10};
  system.Emit(1);
  Frame::Step(0);
  const auto shownAt = [](float y) { return int(Stage::At(0, y).Color.r); };
  CHECK(shownAt(-12) == 0);
  CHECK(shownAt(-4) == doctest::Approx(128).epsilon(0.15));
  CHECK(shownAt(5) == 255);
}

TEST_CASE("a trail that comes up to the viewer doesn't lie over the flame in which it begins") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& trail = Add<ParticleSystem>(stage, {0, 0, -8});
  trail.Stop();
  // Particles stay in the world where they were emitted. When the object moves, the first one
  // remains at z -8, close to the camera.
  trail.LocalSpace = false;
  trail.StartSpeed = 0;
  trail.StartSize = 40;
  trail.Owner().Add<ParticleRenderer>().Material = New<Material>("Particle/AlphaBlend");
  trail.Emit(1);
  trail.Owner().SetPosition({0, 0, 0});
  trail.Emit(1);
  // It lies behind the first particle but before the trail's object at z 0. It covers the middle
  // only if the trail is sorted by its object's place and not by its nearest particle.
  stage.AddQuad({0, 0, -1}, kBlue);
  Frame::Step(0);
  CHECK(Stage::At(0, 0) == kBlue);
  // The quad ends at 10 and the particles at 20, so here the trail itself must show.
  CHECK(!(Stage::At(15, 0) == kBlack));
}

TEST_CASE("a line is as wide as it says and changes its colour along the way") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  auto& line = Add<LineRenderer>(stage, {500, 0, 0});  // its points lie in the world
  line.Material = New<Material>("Trail");
  line.Points = {{-40, 0, 0}, {0, 0, 0}, {40, 0, 0}};
  line.StartWidth = 4;
  line.EndWidth = 20;
  line.StartColor = kRed;
  line.EndColor = kBlue;
  Frame::Step();
  // Halfway along, the colour is half red and half blue.
  CHECK(Stage::At(0, 0) == Pixel(128, 0, 128));
  // Two units from the start the line is 4 + 16 x 2 / 80 = 4.4 wide, so it ends 2.2 above its
  // middle. Near the other end it is 19.6 wide, and 7 lies within it.
  CHECK(Stage::At(-38, 4) == kBlack);
  CHECK(!(Stage::At(38, 7) == kBlack));
  // The object stands at 500, out of view, so visibility must come from the points.
  CHECK(line.Visible());
  line.Material->Set("_Alpha", 0.5f);
  Frame::Step();
  CHECK(Stage::At(0, 0) == Pixel(64, 0, 64));

  camera.Orthographic = false;
  line.Material->Set("_NearFade", 20.f);  // it is half as far away
  Frame::Step();
  // The line is 10 away and the fade begins at 20. The brightness falls from 64 to 16, a quarter,
  // which is the square of that half.
  CHECK(Stage::At(0, 0) == Pixel(16, 0, 16));
}

TEST_CASE("sprites are drawn together, the farthest first, and show one of their frames") {
  Stage stage;
  stage.AddCamera(kBlack);
  const auto sprite = New<Sprite>(FourColors());
  const auto add = [&](glm::vec3 place) -> SpriteRenderer& {
    auto& renderer = Add<SpriteRenderer>(stage, place);
    renderer.Sprite = sprite;
    renderer.PixelsPerUnit = 0.1f;  // 20 across
    renderer.Tiles = {2, 2};
    return renderer;
  };
  // Two pixels at 0.1 per unit make 20, so each of the 2 x 2 frames is 10 across. This sprite
  // covers -5 to 5 and the next one -3 to 7, so place 6 shows only the second.
  add({0, 0, 1});
  add({2, 0, 2}).Frame = 1;
  add({0, 0, 3}).Owner().SetEuler({0, 180, 0});
  auto& faint = add({60, 0, 0});
  faint.Color.a = 0;
  auto& far = add({600, 0, 0});
  DrawCount::Calls = 0;
  Frame::Step();
  // All the sprites share one picture and fit into one call, even the one that is turned around.
  CHECK(DrawCount::Calls == 1);
  CHECK(Stage::At(0, 0) == kRed);
  CHECK(Stage::At(6, 0) == kGreen);
  // An alpha of 0 doesn't count as out of view; only the place decides.
  CHECK((faint.Visible() && !far.Visible()));

  // One that is new asks whether its place is in view.
  CHECK(add({60, 20, 0}).Visible());
  CHECK(!add({600, 20, 0}).Visible());
}

TEST_CASE("tiles that make no sense still show something") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& system = Add<ParticleSystem>(stage, {-50, 0, 0});
  system.Stop();
  system.StartSpeed = 0;
  system.StartSize = 20;
  system.Owner().Add<ParticleRenderer>().Material = New<Material>("Particle/AlphaBlend");
  system.Emit(1);
  auto& sprite = Add<SpriteRenderer>(stage, {50, 0, 0});
  sprite.Sprite = New<Sprite>(New<Texture>(2, 2));
  sprite.PixelsPerUnit = 0.1f;
  // Zero, a negative number and NAN can't divide a picture into tiles, and the row set below lies
  // far beyond the last. Both renderers must still draw something.
  for (const glm::vec2 tiles : {glm::vec2(0), glm::vec2(-3, 1), glm::vec2(NAN, 1)}) {
    system.Tiles = sprite.Tiles = tiles;
    system.Row = 1'000'000'000;
    Frame::Step();
    CHECK(!(Stage::At(-50, 0) == kBlack));
    CHECK(!(Stage::At(50, 0) == kBlack));
  }
}

TEST_CASE("the smaller a model is on the screen, the plainer it is drawn") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  auto& fine = stage.AddQuad({0, 0, 0}, kRed);
  auto& plain = stage.AddQuad({0, 0, 0}, kGreen);
  auto& group = SceneObject::Create("group", stage.root)->Add<LodGroup>();
  // Each level has the least share of the screen's height at which it is drawn. The quad's
  // diagonal is 28: at size 45 it takes 28 / 90 = 0.31 and is fine, at 100 it takes 0.14 and is
  // plain, at 1000 it takes 0.014 and isn't drawn.
  group.Levels = {{0.3f, {&fine}}, {0.05f, {&plain}}};
  group.RecomputeBounds();
  for (const auto& [size, color] : {std::pair(45.0f, kRed), {100.0f, kGreen}, {1000.0f, kBlack}}) {
    camera.Size = size;  // half the height, in which they have 28
    Frame::Step();
    CHECK(Stage::At(0, 0) == color);
  }
  // At size 100 the second level is still the one that is drawn, but now it holds the red quad.
  std::swap(group.Levels[0].Renderers, group.Levels[1].Renderers);
  group.RecomputeBounds();
  camera.Size = 100;
  Frame::Step();
  CHECK(Stage::At(0, 0) == kRed);
  // With the group gone nothing chooses between the two any more, so neither may stay hidden.
  DestroyNow(&group);
  camera.Size = 45;
  Frame::Step();
  CHECK((fine.Visible() && plain.Visible()));
}

TEST_CASE("meshes become one, also those that are mirrored") {
  Stage stage;
  stage.AddCamera(kBlack);
  const auto quad = Mesh::Quad(20, 20);
  // A scale of -1 reverses the order of each triangle's corners. Unless Merge turns it back, this
  // quad would show its back side.
  const glm::mat4 mirrored = glm::scale(glm::translate(glm::mat4(1), {30, 0, 0}), {-1, 1, 1});
  auto& merged = stage.AddQuad({0, 0, 0}, kRed, "Unlit");
  merged.Mesh = Mesh::Merge({{quad}, {quad, mirrored}});
  for (int i = 0; i < 2; i++) {  // the second time it is on the card only
    Frame::Step();
    CHECK(Stage::At(0, 0) == kRed);
    CHECK(Stage::At(30, 0) == kRed);
    CHECK(merged.Mesh->Vertices.empty());
  }
}

TEST_CASE("what turns to the viewer does so before it is drawn") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& tree = stage.AddQuad({0, 0, 0}, kRed, "Unlit");
  auto& hidden = stage.AddQuad({900, 0, 0}, kRed, "Unlit");
  // Turned around, the quad shows its back, so red appears only if the handler runs before the
  // drawing in the same frame.
  tree.Owner().SetEuler({0, 180, 0});
  int turned = 0;
  tree.BeforeDraw += [&] { tree.Owner().SetEuler({0, 0, 0}), turned++; };
  // Adding 100 lets one number tell both results: 1 means that the tree's handler ran once and
  // this one, out of view, not at all.
  hidden.BeforeDraw += [&] { turned += 100; };
  Frame::Step();
  CHECK(Stage::At(0, 0) == kRed);
  CHECK(turned == 1);
}

TEST_CASE("a picture at rest knows particles, lines and sprites") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& system = Add<ParticleSystem>(stage, {-50, 0, 0});
  system.Stop();
  system.Shape = ParticleSystem::EmitShape::Point;
  system.StartSpeed = 0;
  system.StartSize = 20;
  // The particle must neither die nor move, or the picture would never come to rest.
  system.StartLifetime = 1e6f;
  system.Owner().Add<ParticleRenderer>().Material = New<Material>("Particle/AlphaBlend");
  system.Emit(1);
  auto& line = Add<LineRenderer>(stage, {});
  line.Material = New<Material>("Trail");
  line.Points = {{-10, 0, 0}, {10, 0, 0}};
  line.StartWidth = line.EndWidth = 10;
  auto& sprite = Add<SpriteRenderer>(stage, {50, 0, 0});
  sprite.Sprite = New<Sprite>(New<Texture>(2, 2));
  sprite.PixelsPerUnit = 0.1f;
  // Gives the picture 15 frames to settle, then tells whether one more frame passes without a
  // single draw call.
  const auto rest = [] {
    for (int i = 0; i < 15; i++) Frame::Step();
    DrawCount::Calls = 0;
    Frame::Step();
    return DrawCount::Calls == 0;
  };
  CHECK(rest());
  system.Clear();
  Frame::Step();
  CHECK(Stage::At(-50, 0) == kBlack);
  CHECK(rest());
  // The line now ends at -5, so the middle is bare. The point is written directly, with no call to
  // announce it, and the next frame must notice all the same.
  line.Points[1].x = -5;
  Frame::Step();
  CHECK(Stage::At(0, 0) == kBlack);
  CHECK(rest());
  sprite.Color = kRed;
  Frame::Step();
  CHECK(Stage::At(50, 0) == kRed);
}

TEST_CASE("what is warmed up shows as it would have anyway") {
  Stage stage;
  stage.AddCamera(kBlack);
  // This object isn't under the stage's root, so the Stage won't destroy it, and the test does so
  // at its end.
  const auto holder = New<SceneObject>("template");
  holder->Add<Renderer>().Material = New<Material>("Unlit");
  holder->Get<Renderer>()->Mesh = Mesh::Quad(20, 20);
  auto& sprite = SceneObject::Create("sprite", holder)->Add<SpriteRenderer>();
  sprite.Sprite = New<Sprite>(FourColors());
  sprite.PixelsPerUnit = 0.1f;
  auto& particles = SceneObject::Create("particles", holder)->Add<ParticleRenderer>();
  particles.Material = New<Material>("Particle/Add");
  Renderer::WarmUp(*holder);
  const auto shown = Instantiate(holder, stage.root);
  shown->Find("sprite")->SetPosition({50, 0, 0});
  Frame::Step();
  CHECK(Stage::At(0, 0) == Pixel(255, 255, 255));
  // The sprite covers 40 to 60 across and -10 to 10 in height, so this place lies in its upper
  // left pixel.
  CHECK(Stage::At(45, 5) == kRed);
  DestroyNow(holder);
}
