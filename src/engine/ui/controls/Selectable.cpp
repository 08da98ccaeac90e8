/*
 * Decides whether a control can be used, shows that by sprite or opacity, and gives up the
 * selection when the control is disabled. The look follows the control's own `Interactable`, while
 * `CanInteract` also asks the groups above.
 */
#include "engine/ui/controls/Selectable.h"

#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"

bool Selectable::CanInteract() const {
  if (!Interactable) return false;
  for (Ref<SceneObject> at = &Owner(); at; at = at->Parent()) {
    const Box* box = Box::Of(*at);
    if (box && box->Group() && !box->Group()->Interactable) return false;
  }
  return true;
}

void Selectable::ShowState() {
  // A change made while disabled shows later, when `OnEnable` calls this.
  if (!ActiveAndEnabled()) return;
  const auto image = Get<Image>();
  if (DisabledSprite && image) {
    image->OverrideSprite = Interactable ? nullptr : DisabledSprite;
  } else {
    const float opacity = Interactable ? 1 : 0.45f;
    // The canvas is told only when the opacity really changes.
    if (std::exchange(Box::Need(Owner())._opacity, opacity) != opacity) Canvas::MarkOrder(Owner());
  }
}

void Selectable::Press(PointerEvent&) {}
void Selectable::Release(PointerEvent&) {}
void Selectable::Submit() {}
void Selectable::OnSelect() {}
void Selectable::OnDeselect() {}

void Selectable::OnEnable() { ShowState(); }
void Selectable::OnDisable() {
  if (Selection::Object().Get() == &Owner()) Selection::Return();
}
