/*
 * A binding hands its number to a bar, which clamps and stores it and then redraws through its
 * subclass's `Show`.
 */
#include "ui/binding/ProgressBarBinding.h"

namespace UIBinding {

void AbstractProgressBar::SetValue(float value) {
  _value = std::clamp(value, 0.0f, 1.0f);
  Show();
}

void AnchorProgressBar::Show() {
  Box& box = Box::Need(Owner());
  if (Direction == ProgressBarDirection::Horizontal) {
    box.AnchorMax = glm::vec2(Value(), box.AnchorMax->y);
  } else {
    // A value of 0.25 puts the lower anchor at 0.75, so the bar grows downwards.
    box.AnchorMin = glm::vec2(box.AnchorMin->x, 1 - Value());
  }
}

void FillAmountProgressBar::Show() {
  const auto image = Get<Image>();
  if (image && image->Type == ImageType::Filled) image->FillAmount = Value();
}

void ProgressBarBinding::ApplyNewValue(double share) { Target->SetValue(static_cast<float>(share)); }

}  // namespace UIBinding
