#include <doctest/doctest.h>

#include "engine/object/Maths.h"
#include "engine/render/Light.h"
#include "engine/render/drawing/WorldSize.h"
#include "tests/engine/render/Stage.h"

/// The table of a fog that is blue all over, and thickens evenly.
static void SetFog(float start, float end) {
  const auto table = New<Texture>(256, 2);
  for (int i = 0; i < 256; i++) {
    table->Pixels[i] = kBlue;
    table->Pixels[256 + i] = ColorBytes(255, static_cast<uint8_t>(i), 255);
  }
  SetGlobal("_DynamicTexture", table);
  SetGlobal("_FogStart", start);
  SetGlobal("_FogEnd", end);
  GlobalKeyword("FOG_ON", start >= 0);
}

TEST_CASE("fog covers what is far away, but not the sky") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& light = SceneObject::Create("light", stage.root)->Add<Light>();
  light.Kind = LightKind::Ambient;
  light.Color = {2, 2, 2, 1};
  const char* shaders[] = {"Lit", "Land", "Leaves", "Particle/AlphaBlend", "Particle/Add", "Unlit", "Sky"};
  for (int i = 0; i < 7; i++) {
    auto& quad = stage.AddQuad({i * 20 - 60, 0, 90}, kRed, shaders[i]);  // 100 ahead
    if (i == 4) quad.Values.Set("_TintColor", Color{1, 1, 1, 50});       // as strong as a flame
  }

  SetFog(50, 150);
  Frame::Step();
  for (int i = 0; i < 4; i++) CHECK(Stage::At(static_cast<float>(i * 20 - 60), 0).Color.b > 110);
  CHECK(Stage::At(20, 0).Color.r < 140);  // what glows only fades
  CHECK(Stage::At(20, 0).Color.b < 10);
  CHECK(Stage::At(40, 0) == kRed);
  SetFog(150, 150);
  Frame::Step();
  CHECK(Stage::At(-60, 0) == kRed);

  SetFog(-1, 60);  // off, but the ground still vanishes before the end of the world
  Frame::Step();
  CHECK(Stage::At(-60, 0) == kRed);
  CHECK(Stage::At(-40, 0) == kBlue);
  SetFog(-1, -1);
}

TEST_CASE("the sky lies behind all else and goes with the viewer") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  stage.AddQuad({0, 0, 1}, kGreen, "Sky");
  stage.AddQuad({5, 0, 500}, kRed, "Particle/AlphaBlend").Material->Blending = Blending::Solid;
  for (const float place : {0.0f, 7000.0f}) {
    camera.Owner().SetPosition({place, 0, -10});
    Frame::Step();
    CHECK(Stage::At(-8, 0) == kGreen);
    CHECK(Stage::At(8, 0) == (place == 0 ? kRed : kGreen));
  }
}

TEST_CASE("leaves are cut out, and ground shows its grain") {
  Stage stage;
  stage.AddCamera(kBlue);
  auto& light = SceneObject::Create("light", stage.root)->Add<Light>();
  light.Kind = LightKind::Ambient;
  light.Color = {2, 2, 2, 1};
  auto& leaves = stage.AddQuad({-30, 0, 0}, kRed, "Leaves");
  leaves.Values.Set("_MainTex", New<Texture>(2, 1, std::vector<ColorBytes>{{255, 255, 255, 0}, {255, 255, 255, 255}}));
  auto& land = stage.AddQuad({30, 0, 0}, kGreen, "Land");
  land.Material->Keyword("_DETAIL", true);
  land.Material->Set("_DetailTex", New<Texture>(1, 1, std::vector<ColorBytes>{{255, 255, 255, 64}}));
  Frame::Step();
  CHECK(Stage::At(-38, 0) == kBlue);
  CHECK(Stage::At(-22, 0) == kRed);
  CHECK(Stage::At(30, 0) == Pixel(0, 211, 0));  // upright it is rock: lit by 1.65, with half of it
}

TEST_CASE("a processor that falls behind draws the world smaller, until it is fast enough") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  stage.AddQuad({40, 20, 0}, kRed);
  const auto list = New<DrawList>();
  list->Parts = {{.Mesh = Mesh::Quad(2, 60), .Count = 6}};
  camera.Lists.push_back(list);
  const auto run = [](double seconds) {
    for (int i = 0; i < 400; i++) WorldSize::Adapt(seconds, 0.016);
    return WorldSize::Share();
  };
  CHECK(run(0.03) == doctest::Approx(2 / 3.0f));
  stage.AddQuad({-40, 20, 0}, kGreen);  // or the picture would rest
  Frame::Step();
  CHECK(Stage::At(40, 27) == kRed);
  CHECK(Stage::At(40, 33) == kBlack);
  CHECK(Stage::At(0, 0) == Pixel(255, 255, 255));  // the interface stays sharp
  CHECK(Stage::At(-2, 0) == kBlack);
  const float settled = run(0.014);
  CHECK(settled == run(0.014));
  CHECK(run(0.005) == 1);
}

TEST_CASE("the sea goes with the viewer, moves, and mirrors what was drawn for it") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  camera.Orthographic = false;
  camera.Owner().SetPosition({0, 10, 0});
  const Color deep{0, 0, 0.5f, 1};
  auto& sea = stage.AddQuad({0, 0, 0}, deep, "Water");
  sea.Owner().SetRotation(Euler(90, 0, 0));
  sea.Mesh = Mesh::Quad(2000, 2000);
  const auto waves = New<Texture>(2, 1, std::vector<ColorBytes>{{128, 128, 128, 128}, {255, 128, 255, 128}});
  waves->Repeat = true;
  sea.Material->Set("_NormalTex", waves);
  sea.Material->Set("_SkyColor", deep);
  const auto shown = [] { return Screen::ReadPixels()->Pixels; };
  Frame::Step();
  const auto first = shown();
  CHECK(Stage::At(0, 10) == kBlack);
  CHECK(Stage::At(0, -10).Color.b > 80);
  camera.Owner().SetPosition({90'000, 10, 0});
  Frame::Step();
  CHECK(Stage::At(0, -10).Color.b > 80);
  camera.Owner().SetPosition({0, 10, 0});
  for (int i = 0; i < 30; i++) Frame::Step();
  CHECK(shown() != first);

  SetGlobal("_ReflectionTex", New<Texture>(1, 1, std::vector<ColorBytes>{kRed}));
  sea.Material->Keyword("REFLECTION_ON", true);
  Frame::Step();
  CHECK(Stage::At(0, -4).Color.g < 50);
  sea.Material->Set("_ReflectionTex", New<Texture>(1, 1, std::vector<ColorBytes>{kGreen}));
  Frame::Step();
  CHECK(Stage::At(0, -4).Color.g > 100);
  SetGlobal("_ReflectionTex", nullptr);
}
