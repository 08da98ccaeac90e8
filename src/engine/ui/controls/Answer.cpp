/*
 * Finds the control that keys begin at by looking up what a finger on the middle of the object
 * would hit, and tells the selection when an answer is enabled.
 */
#include "engine/ui/controls/Answer.h"

#include "engine/input/PlayedFinger.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"

Ref<SceneObject> Answer::Control() const {
  const auto hit = Canvas::FirstHitAt(Canvas::ToScreen(PlayedFinger::MiddleOf(Owner()))).Graphic;
  // What covers it belongs to another answer or to none.
  if (!hit || hit->Owner().GetInParents<Answer>().Get() != this) return nullptr;
  const auto control = hit->Owner().GetInParents<Selectable>();
  return control && control->CanInteract() ? &control->Owner() : nullptr;
}

Ref<Answer> Answer::Now() {
  Ref<Answer> now;
  for (const auto& top : Canvas::Tops()) {
    for (const auto& answer : top->Owner().GetAllInChildren<Answer>()) {
      if (answer->Control()) now = answer;
    }
  }
  return now;
}

void Answer::OnEnable() { Selection::TellOfChange(); }
