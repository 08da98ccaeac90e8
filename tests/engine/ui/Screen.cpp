#include "tests/engine/ui/Screen.h"

#include "engine/object/Frame.h"
#include "engine/render/Screen.h"

TestScreen::TestScreen() {
  Resize(1920, 1080);
  Eye = &SceneObject::Create("eye")->Add<Camera>();
  Eye->Owner().SetPosition({0, 0, -10});
  Root = SceneObject::Create("Canvas");
  Root->Add<Canvas>().Camera = Eye;
  Canvas::UpdateAll();  // the camera sees it
}

/// Once a test has opened the screen, a new size counts from the next frame on.
void TestScreen::Resize(int width, int height) {
  Screen::Resize(width, height);
  for (int i = 0; i < 2; i++) Frame::Step();
}

const std::vector<DrawPart>& TestScreen::Parts() const {
  Canvas::UpdateAll();
  return Eye->Lists.at(0)->Parts;
}

Box& AddBox(const Ref<SceneObject>& parent, glm::vec2 size, glm::vec2 position) {
  Box& box = SceneObject::Create("box", parent)->Add<Box>();
  box.SizeDelta = size;
  box.AnchoredPosition = position;
  return box;
}
