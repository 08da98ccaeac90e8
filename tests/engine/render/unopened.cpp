#include <doctest/doctest.h>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

TEST_CASE("whoever draws before the screen is open does it off screen") {
  Texture::White()->ReadCopy(0);
  SceneObject::Create("camera")->Add<Camera>().Draw();
  CHECK(Screen::ReadPixels()->Width() == Screen::Width());
}
