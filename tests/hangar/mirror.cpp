/*
 * Renders a red board above a polished green floor and reads pixels back, both from the mirror
 * camera's own texture and from the finished screen. The scene is built first, the mirror is woken
 * last, and one frame then draws both pictures.
 */
#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "hangar/FloorMirror.h"

TEST_CASE("the floor mirrors what stands on it") {
  Screen::Resize(160, 90);
  Screen::Open(false);
  Frame::Step();
  const auto root = SceneObject::Create("hall");
  auto& viewer = SceneObject::Create("viewer", root)->Add<Camera>();
  viewer.Owner().SetPosition({0, 10, -20});
  // From 10 up and 20 back, a tilt of 27 degrees aims almost exactly at the origin.
  viewer.Owner().SetRotation(Euler(27, 0, 0));
  auto& board = SceneObject::Create("board", root)->Add<Renderer>();
  board.Owner().SetPosition({4, 4, 0});
  board.Mesh = Mesh::Quad(4, 4);
  board.Material = New<Material>("Unlit");  // has no back
  board.Material->Set("_Color", Color{1, 0, 0, 1});

  auto& floor = SceneObject::Create("floor", root)->Add<Renderer>();
  floor.Owner().SetRotation(Euler(90, 0, 0));
  floor.Mesh = Mesh::Quad(60, 60);
  floor.Material = New<Material>("Polished");
  floor.Material->Set("_Color", Color{0, 0.5f, 0, 1});
  floor.Material->Set("_Polish", 1);

  const auto object = SceneObject::Create("mirror", root);
  object->SetActive(false);  // as a template's fields are, its own are set before it wakes
  auto& camera = object->Add<Camera>();
  camera.SetEnabled(false);
  camera.Mirrored = true;
  camera.Clear = ClearMode::Color;
  auto& mirror = object->Add<FloorMirror>();
  mirror.Viewer = &viewer;
  mirror.Mirror = &camera;
  object->SetActive(true);
  Frame::Step();

  // Both pictures are sampled through the viewer's projection, so the mirror's texture has to line
  // up with the viewer's screen. The place must lie in view, or the index leaves the pixels.
  const auto redAt = [&](const Texture& seen, glm::vec3 place) {
    const glm::vec2 pixel = glm::vec2(viewer.WorldToViewport(place)) * glm::vec2(seen.Width(), seen.Height());
    return seen.Pixels[static_cast<size_t>(pixel.y) * seen.Width() + static_cast<size_t>(pixel.x)].r;
  };
  const auto mirrored = camera.Target->ReadPixels(), shown = Screen::ReadPixels();
  CHECK(redAt(*mirrored, {4, -4, 0}) > 200);
  // The board at height 4 has its image at -4. These are the board itself, the empty side and a
  // spot below the image.
  for (const glm::vec3 other : {glm::vec3(4, 4, 0), {-4, -4, 0}, {4, -12, 0}}) CHECK(redAt(*mirrored, other) == 0);
  // The viewer's line to this point meets the floor near (2.9, 0, -5.7), so the colour read there
  // is the floor's.
  CHECK(redAt(*shown, {4, -4, 0}) > 100);  // on the floor, and less bright than the board itself
  CHECK(redAt(*shown, {4, 4, 0}) > 200);
  CHECK(redAt(*shown, {-4, -4, 0}) < 20);
  DestroyNow(root);
}
