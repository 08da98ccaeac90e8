#pragma once
#include "engine/ui/controls/Selectable.h"

/// The control that the player dealt with last: keys go there, and bubbles open beside it.
///
/// On a page arrows mark a control, and Enter presses it. A controller's cross and its A do the same. A marked text
/// field has the caret: Enter ends what the player writes, or sends it.
/// - Keys begin at the page's `Answer`. Without one they begin at its first control, and at its `PageHead` last.
/// - While nothing is marked, Enter presses the answer. If something is paid or lost by that, or there is no answer, it
///   only marks where keys begin.
/// - Who presses Enter again and again has not read what that brings. So what is new is not pressed for a moment, and
///   anything but a free answer not before he pauses.
/// - When the marked control goes, perhaps with its dialog, the one before it is marked again.
/// - A finger or the mouse ends this. While keys could fly, only Enter counts, and only for a page with an answer.
class Selection {
 public:
  /// None when there is none.
  static Ref<SceneObject> Object();
  /// None clears it.
  static void Set(const Ref<SceneObject>& object);
  static void Clear() { Set(nullptr); }
  /// Its control has gone.
  static void Return();
  /// What is marked; none when the player uses fingers, or it is covered.
  static Ref<SceneObject> ByKeys();
  /// As keys do.
  static void Mark(const Ref<SceneObject>& object);
  /// A page opens or closes, or has another answer.
  static void TellOfChange();

  /// The frame's turn.
  static void ReadKeys();

 private:
  /// By the tab key: forwards or backwards in the order of the tree.
  static void Step(bool isBack);
  /// To the nearest one in a direction on the screen. A list scrolls until it shows.
  static void Move(glm::vec2 direction);
  static void Enter();
};
