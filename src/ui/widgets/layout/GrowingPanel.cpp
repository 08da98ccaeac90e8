#include "ui/widgets/layout/GrowingPanel.h"

namespace TarnGUI {

void GrowingPanel::Awake() { _least = Box::Need(Owner()).Size().y; }

void GrowingPanel::LateUpdate() {
  constexpr float kMargin = 32;  // above and below, on the screen
  Box& box = Box::Need(Owner());
  const auto height = [](const Ref<SceneObject>& object) { return Box::Need(*object).Size().y; };
  const float wanted = box.Size().y - height(List->Viewport) + height(List->Content);
  const float most = std::max(_least, box.Outer()->Size().y - 2 * kMargin);
  box.SetSizeKeepAnchors(1, std::clamp(wanted, _least, most));
}

}  // namespace TarnGUI
