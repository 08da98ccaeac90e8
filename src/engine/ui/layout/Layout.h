#pragma once
#include <vector>

#include "engine/ui/layout/Box.h"
#include "engine/ui/layout/LayoutSize.h"

/// Works out what layout groups and fitters decide: once a frame, and whenever someone reads a size before that.
class Layout {
 public:
  /// Something at this box has changed. The outermost group above it is laid out anew, with all groups in it.
  static void Mark(Box& box);
  /// The same for the object of a component.
  static void MarkObjectOf(const Component& component);
  /// Lays out what has been marked.
  static void Finish() {
    if (_isPending) Run();
  }
  /// The objects whose layout waits.
  static std::vector<Ref<SceneObject>> Waiting();

  /// The size that an object's components would like; the values of its `LayoutElement` win.
  static LayoutSize Ask(const Box& box, int axis);

 private:
  static void Run();
  static void Measure(Box& box, int axis);
  static void Arrange(Box& box, int axis);

  static inline bool _isPending = false;
};
