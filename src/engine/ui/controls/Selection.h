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
  /// Its control has gone: who uses keys is again where he was before its dialog came.
  static void Return();
  /// Where he is while he chooses with keys; none when he uses fingers, or the control is covered.
  static Ref<SceneObject> ByKeys();
  /// As if he had gone there with keys.
  static void Mark(const Ref<SceneObject>& object);

  /// A page opens or closes, or has another answer.
  static void TellOfChange();
  /// Who presses Enter, or A on a controller, again and again means what was there at first.
  static bool IsEndOfDouble();

  /// The frame's turn.
  static void ReadKeys();

 private:
  /// To where keys begin on a page.
  static void Begin();
  /// By the tab key: forwards or backwards in the order of the tree.
  static void Step(bool isBack);
  /// To the nearest one in a direction on the screen. A list scrolls until it shows.
  static void Move(glm::vec2 direction);
};
