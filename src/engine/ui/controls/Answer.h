#pragma once
#include "engine/object/Component.h"

/// The control in the middle of its object is what the page is about: keys begin there. See `Selection`.
///   {"is": "Answer"}
class Answer : public Component {
 public:
  /// Something is paid or lost by it, so Enter only marks it at first. So it does with a text field, to write there.
  bool MarksFirst = false;

  /// None while it is covered, or can't be used.
  Ref<SceneObject> Control() const;

  /// The last one in the order of the tree that has its control; none when no page has an answer.
  static Ref<Answer> Now();

  void OnEnable() override;
};

/// What leads out of a page, and whatever stands beside that, like the player's money: keys get there last.
class PageHead : public Component {};
