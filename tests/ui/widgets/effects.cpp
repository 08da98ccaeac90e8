/*
 * Checks the meshes that graphic effects produce, and the timing of lights, waiting images and
 * particles. Meshes are built directly by calling the fill and modify functions, without drawing
 * to a screen, while time passes only through stepped frames. Most expected values are positions,
 * counts of vertices or opacities at a given moment, so the length and number of the steps belong
 * to the tests.
 */
#include <doctest/doctest.h>

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/ui/text/Text.h"
#include "tests/engine/ui/Screen.h"
#include "ui/widgets/effects/MarqueeLight.h"
#include "ui/widgets/effects/OutlineShadow.h"
#include "ui/widgets/effects/TwinkleUISprite.h"
#include "ui/widgets/effects/UIParticleSystem.h"
#include "ui/widgets/effects/WaitingAnim.h"
#include "ui/widgets/images/AdvancedImage.h"

/// A quad 10 units wide and high about the origin, with half the alpha.
static VertexList Quad(bool ofText) {
  VertexList mesh;
  mesh.AddQuad({{-5, -5}, {5, 5}}, ColorBytes(10, 20, 30, 128), {{0, 0}, {1, 1}});
  // Starts the quad at its second corner, so the effect can't rely on one fixed order of corners.
  if (ofText) std::ranges::rotate(mesh.Vertices, mesh.Vertices.begin() + 1);
  return mesh;
}

TEST_CASE("outlines and shadows lie below the graphic") {
  TestScreen screen;
  struct Case {
    Effect Kind;
    glm::vec2 Outline, Shadow;
    bool OfText;
    size_t Copies;
    Rect Reaches;  // of all that is drawn
  };
  // A shadow of text is moved and widened: the right edge is 5 + 4 + 2 = 11 and the lower one -5 -
  // 1 - 2 = -8. A plain outline makes four copies, moved by both signs of x and y. Combined with a
  // shadow it makes circles instead; the outer one has five copies at radius 2, which reach 5 + 2
  // = 7 to the right, 5 + 2 sin 72° = 6.902 upwards and -5 - 2 cos 36° = -6.618 to the left.
  const Case cases[] = {
      {Effect::None, {3, 3}, {3, 3}, true, 0, {{-5, -5}, {5, 5}}},
      {Effect::Shadow, {3, 3}, {4, -1}, false, 1, {{-5, -6}, {9, 5}}},
      {Effect::Shadow, {3, 3}, {4, -1}, true, 1, {{-5, -8}, {11, 6}}},  // pushed outwards by 2
      {Effect::Outline, {3, -2}, {9, 9}, true, 4, {{-8, -7}, {8, 7}}},
      {Effect::Outline, {0, 0}, {9, 9}, true, 4, {{-5, -5}, {5, 5}}},
      {Effect::OutlineAndShadow, {2, 2}, {0, 0}, true, 8, {{-6.618f, -6.902f}, {7, 6.902f}}},
      {Effect::OutlineAndShadow, {0, 0}, {0, 0}, true, 0, {{-5, -5}, {5, 5}}},
      {Effect::OutlineAndShadow, {0, 0}, {4, -1}, false, 1, {{-5, -6}, {9, 5}}},
  };
  auto& effect = AddBox(screen.Root, {10, 10}).Owner().Add<OutlineShadow>();
  effect.outlineEffectColor = effect.shadowEffectColor = ColorBytes(200, 0, 0, 100);
  for (const Case& given : cases) {
    CAPTURE(&given - cases);
    effect.Effect = given.Kind;
    effect.outlineEffectDistance = given.Outline;
    effect.shadowEffectDistance = given.Shadow;
    VertexList mesh = Quad(given.OfText);
    effect.ModifyMesh(mesh);

    // Each quad has 6 indices. The test stops here if the count is wrong, because the loop below
    // tells copies from the graphic by their index.
    REQUIRE(mesh.Indices.size() == 6 * (given.Copies + 1));
    const auto drawn = mesh.Triangles(), own = Quad(given.OfText).Triangles();
    Rect reach;
    for (size_t i = 0; i < drawn.size(); i++) {
      reach = {glm::min(reach.Min, glm::vec2(drawn[i].Position)), glm::max(reach.Max, glm::vec2(drawn[i].Position))};
      // What comes first is drawn first, so the copies have to precede the graphic to lie below
      // it.
      const bool isCopy = i < 6 * given.Copies;
      // The effect's alpha is multiplied by that of the graphic: 100 * 128 / 255 is 50.
      CHECK(drawn[i].Color == (isCopy ? ColorBytes(200, 0, 0, 50) : own[i % 6].Color));
      if (!isCopy) CHECK(drawn[i].Position == own[i % 6].Position);
    }
    CHECK(glm::length(reach.Min - given.Reaches.Min) < 0.01f);
    CHECK(glm::length(reach.Max - given.Reaches.Max) < 0.01f);
  }

  // Values out of range are limited as they are assigned: 800 becomes 600, 9 becomes 5, 0 becomes
  // 1 and -1 becomes 0.
  effect.outlineEffectDistance = {800, -700};
  effect.CircleCount = 9;
  effect.FirstSample = 0;
  effect.ExpandSize = {-1, 3};
  CHECK(effect.outlineEffectDistance == glm::vec2(600, -600));
  CHECK((effect.CircleCount == 5 && effect.FirstSample == 1 && effect.ExpandSize == glm::vec2(0, 3)));
}

TEST_CASE("lights run around an image") {
  TestScreen screen;
  auto& image = AddBox<UIExtend::AdvancedImage>(screen.Root, {200, 100});
  auto& lights = image.Owner().Add<MarqueeLight>();
  // A curve with a single key is constant, so the lights keep their full width all the way.
  lights.xWidthCurve.Keys = lights.yWidthCurve.Keys = {{.Time = 0, .Value = 1}};
  // Returns the bounds of each quad, rounded to whole units. It relies on four vertices for each
  // quad, and starts from inverted infinite bounds so that the first corner sets them.
  const auto drawn = [&] {
    VertexList mesh;
    image.FillMesh(mesh);
    lights.ModifyMesh(mesh);
    std::vector<Rect> quads;
    for (size_t i = 0; i < mesh.Vertices.size(); i += 4) {
      Rect quad{glm::vec2(INFINITY), glm::vec2(-INFINITY)};
      for (size_t k = i; k < i + 4; k++) {
        quad.Min = glm::min(quad.Min, glm::round(glm::vec2(mesh.Vertices[k].Position)));
        quad.Max = glm::max(quad.Max, glm::round(glm::vec2(mesh.Vertices[k].Position)));
      }
      quads.push_back(quad);
    }
    return quads;
  };
  const auto pass = [](float seconds) { Frame::Step(seconds); };

  CHECK(drawn().empty());
  for (int i = 0; i < 15; i++) pass(0.1f);  // half-way along the top and the bottom
  CHECK(drawn() == std::vector<Rect>{{{-10, 30}, {10, 50}}, {{-10, -50}, {10, -30}}});
  // 1.5 + 1.7 seconds have passed, which falls into the pause between the two runs, when no light
  // is drawn.
  for (int i = 0; i < 17; i++) pass(0.1f);
  CHECK(drawn().empty());
  for (int i = 0; i < 8; i++) pass(0.1f);  // half-way along the sides
  CHECK(drawn() == std::vector<Rect>{{{-100, -10}, {-80, 10}}, {{80, -10}, {100, 10}}});

  image.Type = ImageType::Tiled;
  image.Sprite = New<Sprite>(New<Texture>(50, 50));
  CHECK(drawn().size() > 2);  // stays as it is
}

TEST_CASE("waiting images run in order, and a twinkle ends before the next one begins") {
  TestScreen screen;
  auto& image = AddBox<Image>(screen.Root, {50, 50});
  auto& waiting = image.Owner().Add<WaitingAnim>();
  CHECK(waiting.CurrentIndex() == 6);
  CHECK(waiting.GetSpriteName(6) == "tx_0006");
  // The number is filled up to two digits behind "tx_00", and a longer one is not cut.
  CHECK(waiting.GetSpriteName(123) == "tx_00123");
  // There are 12 images, and an index outside 0 to 11 falls back to 0.
  for (const auto& [wanted, kept] : {std::pair(-1, 0), {12, 0}, {11, 11}}) {
    waiting.SetCurrentIndex(wanted);
    CHECK(waiting.CurrentIndex() == kept);
  }
  Frame::Step(0.09);
  Frame::Step(0.09);
  // Each step of 0.09 goes on by one image, and after the last one it starts over: 11, 0, 1.
  CHECK(waiting.CurrentIndex() == 1);

  auto& warning = image.Owner().Add<TwinkleUISprite>();
  std::string alphas;
  for (int i = 0; i < 8; i++) {
    warning.Twinkle();
    if (i > 3) warning.speed = 0;  // the second one gets no further
    Frame::Step(0.03);
    alphas += std::to_string(std::lround(image.Color->a * 10)) + " ";
  }
  // Twinkle is called in every frame. If each call began anew, the alpha would stay at 4; instead
  // it runs through 4, 1, 7 and 10. Only the call after that starts a second one, which stands
  // still at speed 0.
  CHECK(alphas == "4 1 7 10 10 10 10 10 ");
}

TEST_CASE("particles are drawn as quads, and played by name") {
  TestScreen screen;
  // Makes a particle system with its effect. The object is off while the given function fills it
  // in, so that name and way of playing are known before anything can start.
  const auto add = [&](auto set) -> UIParticleSystem& {
    const auto owner = &AddBox(screen.Root, {100, 100}).Owner();
    owner->SetActive(false);
    auto& system = owner->Add<ParticleSystem>();
    system.Shape = ParticleSystem::EmitShape::Point;  // they fly away from the player
    system.StartLifetime = 1;
    system.StartSize = 10;
    auto& effect = owner->Add<UIParticleSystem>();
    set(system, effect);
    owner->SetActive(true);
    return effect;
  };
  const auto pass = [](int tenths) {
    for (int i = 0; i < tenths; i++) Frame::Step(0.1);
  };
  const auto drawn = [](UIParticleSystem& effect) {
    VertexList mesh;
    effect.FillMesh(mesh);
    return mesh;
  };

  auto& thrown = add([](ParticleSystem& system, UIParticleSystem& effect) {
    system.Loop = false;
    system.Tiles = {2, 2};
    effect.Id = "Upgrade";
    effect.AutoPlay = false;
    effect.PlayMode = UIParticleSystem::AutoPlayMode::Customize;
    effect.Count = 3;
    effect.UseParticleColor = false;
    effect.Color = ColorBytes(200, 0, 0, 100);
  });
  // It doesn't play by itself, so nothing may appear until its name is called.
  pass(3);
  CHECK(drawn(thrown).Vertices.empty());
  UIParticleSystem::PlayByID("Other");
  UIParticleSystem::PlayByID("Upgrade");
  pass(6);
  const VertexList quads = drawn(thrown);
  // Three particles with four corners each.
  REQUIRE(quads.Vertices.size() == 12);
  CHECK((quads.Vertices[0].Position == glm::vec3(-5, -5, 0) && quads.Vertices[2].Position == glm::vec3(5, 5, 0)));
  CHECK(quads.Vertices[0].Color == ColorBytes(200, 0, 0, 100));
  // With 2 by 2 tiles the first one is the upper left quarter of the texture.
  CHECK((quads.Vertices[0].TexCoord == glm::vec2(0, 0.5f) && quads.Vertices[2].TexCoord == glm::vec2(0.5f, 1)));
  thrown.BlendRatio = 0;
  CHECK(drawn(thrown).Vertices[0].Color.a == 0);
  thrown.Get<ParticleSystem>()->Tiles = {0, 0};
  // Zero tiles must not lose the quads or divide by zero.
  CHECK(drawn(thrown).Vertices.size() == 12);
  // By now 1.4 seconds have passed since the throw, more than the lifetime of 1.
  pass(8);
  CHECK(drawn(thrown).Vertices.empty());  // it threw once

  auto& steady = add([](ParticleSystem& system, UIParticleSystem& effect) {
    system.Rate = 100;
    effect.Id = "Steady";
    effect.IgnoreTimeScale = true;
  });
  pass(3);
  CHECK(drawn(steady).Vertices.size() == 4 * 15);
  UIParticleSystem::StopByID("Steady");
  pass(1);
  CHECK(!drawn(steady).Vertices.empty());  // those that live finish
  const float scale = std::exchange(Clock::Scale, 0.00001f);
  // The game's clock hardly moves, yet the particles age by 1.2 seconds and vanish, because this
  // effect ignores its scale.
  pass(12);
  CHECK(drawn(steady).Vertices.empty());
  Clock::Scale = scale;
  // Plays for 0.3 seconds only. The last particles live for one more second, so all are gone after
  // 1.6.
  steady.Play(0.3f);
  pass(16);
  CHECK(drawn(steady).Vertices.empty());

  const auto alone = &AddBox<UIParticleSystem>(screen.Root, {1, 1});
  // Without a particle system on the same object the effect has nothing to draw, and switches
  // itself off.
  CHECK(!alone->Enabled());
}
