#include "ui/widgets/screen/CanvasScalerController.h"

#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"

static float Aspect() { return static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()); }

bool CanvasScalerController::IsMatchWidth() { return Aspect() <= Canvas::Reference.x / Canvas::Reference.y; }

void CanvasScalerController::SetCannvasScaler() {
  constexpr float kNarrow = 4.0f / 3, kWide = Canvas::Reference.x / Canvas::Reference.y;
  Canvas::Match = std::clamp((Aspect() - kNarrow) / (kWide - kNarrow), 0.0f, 1.0f);
}
void CanvasScalerController::SetScaler() { Canvas::Match.reset(); }

float CanvasScalerController::ActiveWidth() {
  return IsMatchWidth() ? Canvas::Reference.x : std::ceil(Canvas::Reference.y * Aspect());
}
float CanvasScalerController::ActiveHeight() {
  if (!IsMatchWidth()) return Canvas::Reference.y;
  return std::ceil(Canvas::Reference.x * static_cast<float>(Screen::Height()) / static_cast<float>(Screen::Width()));
}
