#pragma once
#include "engine/input/KeyFinger.h"

/// What a page is about: Enter, or A on a controller, presses it, unless the player has gone to another control by
/// keys. They begin here, too.
///   {"is": "Answer"}
class Answer : public KeyFinger {
 public:
  Answer();

  /// The first press only marks it, and the next one counts: so nothing is paid unread. A marked text field has the
  /// caret.
  bool MarksFirst = false;

  /// The control that Enter would press now; none when no page has an answer.
  static Ref<SceneObject> Now();

  void OnEnable() override;

 protected:
  void Play() override;
  bool Counts() override;
  bool Flies() const override { return false; }
};
