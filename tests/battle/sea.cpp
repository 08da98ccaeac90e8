#include <doctest/doctest.h>

#include "battle/presentation/environment/WaterControl.h"
#include "battle/presentation/environment/WaterReflection.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "tests/core/Fixtures.h"

TEST_CASE("the sea mirrors what stands above it, on its layers only") {
  OpenEmptyScene();
  Screen::Resize(160, 90);
  Screen::Open(false);
  const auto eye = SceneObject::Create("eye");
  eye->Tag = "Main";
  auto& camera = eye->Add<Camera>();
  eye->SetPosition({0, 12, -20});
  eye->SetRotation(Euler(20, 0, 0));
  const auto addBoard = [](glm::vec3 place, int layer) {
    const auto object = SceneObject::Create("board");
    auto& board = object->Add<Renderer>();
    object->Layer = layer;
    object->SetPosition(place);
    board.Mesh = Mesh::Quad(4, 4);
    board.Material = New<Material>("Unlit");  // has no back
    board.Material->Set("_Color", Color{1, 0, 0, 1});
  };
  constexpr int kShown = 10;
  constexpr float kLevel = 2;
  addBoard({-6, kLevel + 4, 0}, kShown);
  addBoard({0, kLevel + 4, 0}, 0);
  addBoard({6, kLevel - 4, 0}, kShown);

  const auto sea = SceneObject::Create("sea");
  sea->SetActive(false);  // as a template's fields are, its own are set before it wakes
  sea->SetPosition({0, kLevel, 0});
  const auto material = New<Material>("Water");
  auto& surface = SceneObject::Create("surface", sea)->Add<Renderer>();
  surface.Owner().SetLocalRotation(Euler(90, 0, 0));
  surface.Mesh = Mesh::Quad(900, 900);
  surface.Material = material;
  sea->Add<WaterControl>().Mat = material;
  sea->Add<WaterReflection>().ReflectLayers = 1 << kShown;
  sea->SetActive(true);
  for (int i = 0; i < 2; i++) Frame::Step(0.02);

  const auto seen = material->Texture("_ReflectionTex").As<RenderTexture>()->ReadPixels();
  const auto isRed = [&](float x, float height) {
    const glm::vec2 at = glm::vec2(camera.WorldToViewport({x, kLevel + height, 0})) * 256.f;
    const ColorBytes pixel = seen->Pixels[static_cast<size_t>(at.y) * 256 + static_cast<size_t>(at.x)];
    return pixel.r > 200 && pixel.g < 50;
  };
  CHECK(isRed(-6, -4));
  CHECK(!isRed(-6, 4));
  CHECK(!isRed(0, -4));
  CHECK(!isRed(6, 4));  // what lies below does not float above
  CHECK(!isRed(6, -4));

  // Behind a wall it mirrors nothing new, until it shows again.
  const auto wall = SceneObject::Create("wall", eye);
  wall->SetLocalPosition({0, 0, 1});
  auto& front = wall->Add<Renderer>();
  front.Mesh = Mesh::Quad(9, 9);
  front.Material = New<Material>("Unlit");
  const auto drawsAnew = [&] {
    bool isNew = false;
    for (int i = 0; i < 4; i++) {
      const uint64_t before = material->Texture("_ReflectionTex")->Version;
      eye->SetPosition(eye->Position() + glm::vec3(0.1f, 0, 0));
      Frame::Step(0.02);
      Screen::ReadPixels();  // the card is done
      isNew = material->Texture("_ReflectionTex")->Version != before;
    }
    return isNew;
  };
  CHECK(!drawsAnew());
  wall->SetActive(false);
  CHECK(drawsAnew());

  sea->SetActive(false);
  CHECK(!material->Texture("_ReflectionTex"));
  OpenEmptyScene();
}
