#include "ui/pages/ProgressBar.h"

#include "engine/object/Maths.h"

namespace UIExtend {

void ProgressBar::Awake() {
  if (!Image) Image = Get<::Image>();
  if (Image && Size == glm::vec2(0)) Size = Image->Box().Size();
}

float ProgressBar::GetValue() const { return ProtectedValue; }

void ProgressBar::SetValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  if (Approximately(value, ProtectedValue)) return;
  ProtectedValue = value;
  if (!Image) return;
  if (Image->Type == ImageType::Filled) {
    Image->FillAmount = value;
  } else {
    const bool isAcross = Direction == UIExtend::Direction::Horizontal;
    Image->Box().SizeDelta = Size * (isAcross ? glm::vec2(value, 1) : glm::vec2(1, value));
  }
}

}  // namespace UIExtend

void LoadingProgressBar::Awake() {
  if (!RectTransform) RectTransform = Get<Box>();
}
void LoadingProgressBar::SetValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  if (Approximately(value, ProtectedValue)) return;
  ProtectedValue = value;
  if (RectTransform) RectTransform->AnchorMax = glm::vec2(value, 0.5f);
}
