#pragma once
#include "engine/ui/controls/Selectable.h"

/// The control that the player dealt with last: keys go there, and bubbles open beside it.
///
/// On a page arrows mark a control, and Enter presses it. A controller's cross and its A do the same. A marked text
/// field has the caret: Enter ends what the player writes, or sends it.
/// - Keys begin at the page's `Answer`. Without one they begin at its first control, and at its `PageHead` last.
/// - While nothing is marked, Enter presses the answer. If something is paid or lost by that, or there is no answer, it
///   only marks where keys begin.
/// - A player who presses Enter again and again has not read what that has opened. So for a moment it presses nothing
///   there, and until he pauses only an answer that costs nothing.
/// - When the marked control goes, perhaps with its dialog, the one before it is marked again.
/// - A finger or the mouse ends this. While keys fly the plane, only Enter counts, and only on a page with an answer.
class Selection {
 public:
  /// The selected control's object, or none.
  static Ref<SceneObject> Object();
  /// None clears it.
  static void Set(const Ref<SceneObject>& object);
  static void Clear() { Set(nullptr); }
  /// The selected control has gone: the one before it is selected again.
  static void Return();
  /// The control that keys have marked; none when the player uses fingers, or the control is covered.
  static Ref<SceneObject> ByKeys();
  /// Marks a control as keys do.
  static void Mark(const Ref<SceneObject>& object);
  /// To be called when a page opens or closes, or has another answer.
  static void TellOfChange();

  /// Called once a frame.
  static void ReadKeys();

 private:
  /// Selects the next control, for the tab key: forwards or backwards in the order of the tree.
  static void Step(bool isBack);
  /// Selects the nearest control in a direction on the screen. A list scrolls until that shows.
  static void Move(glm::vec2 direction);
  static void Enter();
};
