#include "ui/widgets/images/UIBackgroundSizeAdapter.h"

#include "engine/render/Screen.h"
#include "ui/widgets/screen/CanvasScalerController.h"

namespace TarnGUI {

void UIBackgroundSizeAdapter::Validate() {
  if (!rect) rect = Box::Of(Owner());
}

void UIBackgroundSizeAdapter::OnEnable() {
  Screen::Resized += WhileEnabled(&UIBackgroundSizeAdapter::AdapteSize);
  AdapteSize();
}

void UIBackgroundSizeAdapter::AdapteSize() {
  const glm::vec2 screen(CanvasScalerController::ActiveWidth(), CanvasScalerController::ActiveHeight());
  SetSize(CalcAdaptScale(useFixedSize ? fixedSize : screen, originalSize));
}

float UIBackgroundSizeAdapter::CalcAdaptScale(glm::vec2 screenActiveSize, glm::vec2 itemOriginalSize) {
  return std::max(screenActiveSize.x / itemOriginalSize.x, screenActiveSize.y / itemOriginalSize.y);
}

void UIBackgroundSizeAdapter::SetSize(float scale) {
  if (rect) rect->SizeDelta = glm::ceil(originalSize * scale);
}

}  // namespace TarnGUI
