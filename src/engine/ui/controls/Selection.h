#pragma once
#include "engine/ui/controls/Selectable.h"

/// The control that the player dealt with last: keys go there, and bubbles open beside it.
class Selection {
 public:
  /// None when there is none.
  static Ref<SceneObject> Object();
  /// None clears it.
  static void Set(const Ref<SceneObject>& object);
  static void Clear() { Set(nullptr); }

  /// The frame's turn.
  static void ReadKeys();

 private:
  /// By the tab key: forwards or backwards in the order of the tree.
  static void Step(bool isBack);
  /// To the nearest one in a direction on the screen; the first one, when none is selected.
  static void Move(glm::vec2 direction);
};
