/*
 * Keeps a value from 0 to 1 and shows it as a filled image, a box's size or, in the loading bar,
 * an anchor.
 */
#include "ui/widgets/images/ProgressBar.h"

#include "engine/object/Maths.h"

namespace UIExtend {

void ProgressBar::Awake() {
  if (!Image) Image = Get<::Image>();
  // Taken before Show shrinks the box, as the size at value 1.
  if (Image && Size == glm::vec2(0)) Size = Image->Box().Size();
  _isAwake = true;
  if (ProtectedValue != 1) Show();  // rows get their values while they are still hidden
}

float ProgressBar::GetValue() const { return ProtectedValue; }

void ProgressBar::SetValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  if (Approximately(value, ProtectedValue)) return;
  ProtectedValue = value;
  // Before Awake the value is only stored, since `Image` and `Size` may not be set yet.
  if (_isAwake) Show();
}

void ProgressBar::Show() {
  if (!Image) return;
  if (Image->Type == ImageType::Filled) {
    Image->FillAmount = ProtectedValue;
  } else {
    const bool isAcross = Direction == UIExtend::Direction::Horizontal;
    Image->Box().SizeDelta = Size * (isAcross ? glm::vec2(ProtectedValue, 1) : glm::vec2(1, ProtectedValue));
  }
}

}  // namespace UIExtend

void LoadingProgressBar::Awake() {
  // Must be found before the base Awake, which may already call Show.
  if (!RectTransform) RectTransform = Get<Box>();
  ProgressBar::Awake();
}
void LoadingProgressBar::Show() {
  if (RectTransform) RectTransform->AnchorMax = glm::vec2(ProtectedValue, 0.5f);
}
