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
  /// The same, while he chooses with keys; none when he uses fingers, or the control is covered.
  static Ref<SceneObject> ByKeys();

  /// The frame's turn.
  static void ReadKeys();

 private:
  /// By the tab key: forwards or backwards in the order of the tree. It begins with what Enter would press,
  /// and not with what leads out.
  static void Step(bool isBack);
  /// To the nearest one in a direction on the screen; like `Step`, when none is selected.
  static void Move(glm::vec2 direction);
};
