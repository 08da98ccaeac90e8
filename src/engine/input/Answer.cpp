/*
 * Plays Enter or the controller's A as a finger on this control, but gives way to another one
 * chosen by keys, and may let the first press only mark the control.
 */
#include "engine/input/Answer.h"

#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"

Answer::Answer() {
  Keys = {Key::Enter};
  Buttons = {PadButton::A};
}

void Answer::OnEnable() {
  KeyFinger::OnEnable();
  Selection::TellOfChange();
}

Ref<SceneObject> Answer::Now() {
  for (const PlayedFinger* finger : Enabled()) {
    const auto answer = dynamic_cast<const Answer*>(finger);
    if (!answer || !answer->IsWithinReach()) continue;
    const auto control = Canvas::FirstHitAt(answer->Middle()).Graphic->Owner().GetInParents<Selectable>();
    if (control && control->CanInteract()) return &control->Owner();
  }
  return nullptr;
}

void Answer::Play() {
  const auto chosen = Selection::ByKeys();
  // A press already under way is played on even if another control is chosen meanwhile, so it can
  // still end.
  if (IsDown() || !chosen || chosen.Get() == &Owner()) KeyFinger::Play();
}

bool Answer::Counts() {
  if (Selection::IsEndOfDouble()) return false;
  if (!MarksFirst || Selection::ByKeys().Get() == &Owner()) return true;
  Selection::Mark(&Owner());
  return false;
}
