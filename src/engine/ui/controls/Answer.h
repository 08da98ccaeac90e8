#pragma once
#include "engine/object/Component.h"

/// Marks the control in the middle of its object as the one that the page is about: keys begin there. See `Selection`.
///   {"is": "Answer"}
class Answer : public Component {
 public:
  /// Pressing it costs or loses something, so the first Enter only marks it. Text fields need this, too, for writing.
  bool MarksFirst = false;

  /// None while it is covered, or can't be used.
  Ref<SceneObject> Control() const;

  /// The last one in the order of the tree that has its control; none when no page has an answer.
  static Ref<Answer> Now();

  void OnEnable() override;
};

/// The part of a page that leads out of it, with what stands beside that, like the player's money: keys get there last.
class PageHead : public Component {};
