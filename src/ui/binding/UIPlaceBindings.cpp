/*
 * Writes bound values into the size, place, scale or rotation of widgets. Polling bindings also
 * have a GetValue that reads the current state from the widget, while the others only write. The
 * list bindings work from a count or an index: one computes the length of an area, the other moves
 * its object below the chosen item, waiting some frames if that item isn't there yet.
 */
#include "ui/binding/UIPlaceBindings.h"

#include "engine/object/Clock.h"
#include "ui/binding/UIPictureBindings.h"

namespace UIBinding {

// ---------------------------------------------------------------- as bound

glm::vec3 RectTransformSizeBinding::GetValue() { return Target ? glm::vec3(Target->SizeDelta.Get(), 0) : glm::vec3(0); }
void RectTransformSizeBinding::ApplyNewPollingValue(glm::vec3 size) { Target->SizeDelta = glm::vec2(size); }

glm::vec2 UIRectSizeBinding::GetValue() { return Target ? Target->Size() : glm::vec2(0); }
void UIRectSizeBinding::ApplyNewPollingValue(glm::vec2 size) { Target->SizeDelta = size; }

void UIAnchorPosBinding::ApplyNewValue(glm::vec2 position) { Target->AnchoredPosition = position; }

glm::vec3 UILocalScaleBinding::GetValue() {
  return ModifyRectSize && Target ? glm::vec3(Target->Size(), 0) : Owner().LocalScale();
}
void UILocalScaleBinding::ApplyNewPollingValue(glm::vec3 scale) {
  // A bound picture computes its own size from its scale, so it is handed the scale, of which only
  // x counts. Without one the object itself is scaled.
  const auto picture = ModifyRectSize ? Get<UIImageBinding>() : nullptr;
  if (picture) {
    picture->UpdateScale(scale.x);
  } else {
    Owner().SetLocalScale(scale);
  }
}

// ---------------------------------------------------------------- one of two

void UIActiveAnchorPositionBinding::ApplyNewValue(bool value) {
  Target->AnchoredPosition = value ? ActivePosition : DeactivePosition;
}

void UIActiveRectSizeBinding::ApplyNewValue(bool value) {
  const glm::vec2 size = value ? ActiveRectSize : DeActiveRectSize;
  Target->SetSizeKeepAnchors(0, size.x);
  Target->SetSizeKeepAnchors(1, size.y);
}

void ActiveRectSizeValueBinding::ApplyNewValue(bool value) { Target->SizeDelta = value ? ActiveSize : DeactiveSize; }

void UIActiveRotationBinding::ApplyNewValue(bool value) {
  Owner().SetLocalEuler(value ? ActiveAngles : DeActiveAngles);
}

void ActiveLayoutElementValueBinding::ApplyNewValue(bool value) {
  const LayoutElementValue& size = value ? ActiveValue : DeactiveValue;
  Target->MinWidth = size.MinWidth;
  Target->MinHeight = size.MinHeight;
  Target->PreferredWidth = size.PreferredWidth;
  Target->PreferredHeight = size.PreferredHeight;
  Target->FlexibleWidth = size.FlexibleWidth;
  Target->FlexibleHeight = size.FlexibleHeight;
}

// ---------------------------------------------------------------- lists

void UIGridRectSizeBinding::ApplyNewValue(double count) {
  const auto box = Get<Box>();
  if (!box) return;
  // Used as an axis below: 0 is x and the width, 1 is y and the height.
  const bool isVertical = Target.As<VerticalGroup>() != nullptr;
  const Edges& padding = Target->Padding;
  const float ends = isVertical ? padding.Top + padding.Bottom : padding.Left + padding.Right;
  // There is one gap fewer than there are items. With cells of 100, spacing 10 and 20 of padding,
  // 3 items need 110 * 3 - 10 + 20 = 340.
  const double size = (cellSize[isVertical] + Target->Spacing) * count - Target->Spacing + ends;
  box->SetSizeKeepAnchors(isVertical, static_cast<float>(size));
}

void UIItemSelectedBinding::ApplyNewValue(double index) {
  // Ends the wait for an earlier choice, which could otherwise move the object after this newer
  // one.
  StopAllTasks();
  // Parking comes before the checks, so the object is hidden for None, and also for an index that
  // never gets an item.
  Park();
  if (index >= None || !parentRect) return;
  if (Owner().Active()) {
    Run(PlaceWhenThere(static_cast<int>(index)));
  } else {
    PlaceAt(static_cast<int>(index));
  }
}

Routine UIItemSelectedBinding::PlaceWhenThere(int index) {
  // Waits for the item, but gives up after about 30 frames. PlaceAt checks the index again, so
  // after giving up the object stays parked.
  const int last = Clock::FrameCount() + 30;
  co_await Until([this, index, last] { return parentRect->ChildCount() > index || Clock::FrameCount() > last; });
  PlaceAt(index);
}

void UIItemSelectedBinding::PlaceAt(int index) {
  if (index < 0 || index >= parentRect->ChildCount()) return;
  Owner().SetParent(&parentRect->Child(index), false);
  Owner().SetSiblingIndex(sibling);
  // Indices start at 0, so 0, 2 and 4 get the offset. With anchorPos (0, 10) and evenOffset (5,
  // 0), item 0 has it at (5, 10) and item 1 at (0, 10).
  const glm::vec3 place = anchorPos + (oddDiffEven && index % 2 == 0 ? evenOffset : glm::vec3(0));
  if (Box* box = Box::Of(Owner())) box->AnchoredPosition = glm::vec2(place);
  // Scale and rotation are reset so that nothing is left over from the former parent; the
  // quaternion has w first and means no rotation.
  Owner().SetLocalScale(glm::vec3(1));
  Owner().SetLocalRotation({1, 0, 0, 0});
  if (const auto graphic = Get<Graphic>()) graphic->SetEnabled(true);
}

void UIItemSelectedBinding::Park() {
  // Without tempRect it stays below its last item and is only not drawn.
  if (tempRect) Owner().SetParent(tempRect);
  if (const auto graphic = Get<Graphic>()) graphic->SetEnabled(false);
}

}  // namespace UIBinding
