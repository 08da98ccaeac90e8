#include "ui/progression/refits/EquipStarContext.h"

#include "ui/UIDataUtils.h"
#include "ui/binding/IndexCurve.h"

namespace TarnGUI {

void FillStars(UIBinding::Collection<EquipStarContext>& list, int star, int count, float scale) {
  for (int i = 0; i < count; i++) {
    const auto row = UIBinding::UIBindingHelper::GetItem(i, list);
    row->StarIcon = UIDataUtils::GetEquipmentStarIcon(star, i + 1);
    row->StarIconScale = glm::vec3(scale);
  }
}

void EquipStarContext::Show(bool animated) {
  StarScaleCurve = StarAlphaCurve = static_cast<int>(animated ? CurveStatus::Active : CurveStatus::Nor_Act);
}

}  // namespace TarnGUI
