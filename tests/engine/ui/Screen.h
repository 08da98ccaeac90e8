#pragma once
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "tests/engine/object.h"

/// A canvas with a camera, on a screen of 1920 x 1080: one pixel is one unit.
struct TestScreen : TestWorld {
  TestScreen();
  void Resize(int width, int height);

  Ref<SceneObject> Root;
  Ref<Camera> Eye;
  const std::vector<DrawPart>& Parts() const;
};

/// Points to another object.
class Pointer : public Graphic {
 public:
  Marked<Ref<SceneObject>, &Pointer::MarkVertices> Target{this};
};

/// An object with a box in the middle of its parent, or at a place seen from there.
Box& AddBox(const Ref<SceneObject>& parent, glm::vec2 size, glm::vec2 position = glm::vec2(0));
/// The same with a component, a graphic mostly.
template <class T>
T& AddBox(const Ref<SceneObject>& parent, glm::vec2 size, glm::vec2 position = glm::vec2(0)) {
  return AddBox(parent, size, position).Owner().template Add<T>();
}
