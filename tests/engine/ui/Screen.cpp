#include "tests/engine/ui/Screen.h"

#include "engine/render/Screen.h"

TestScreen::TestScreen() {
  Screen::Resize(1920, 1080);
  Eye = &SceneObject::Create("eye")->Add<Camera>();
  Eye->Owner().SetPosition({0, 0, -10});
  Root = SceneObject::Create("Canvas");
  Root->Add<Canvas>().Camera = Eye;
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
