#include "battle/presentation/environment/BuildingCoverController.h"

#include "battle/flow/BattleContext.h"

void BuildingCoverController::Validate() {
  if (ConverRenderer) return;
  const auto renderers = Owner().GetAllInChildren<Renderer>(true);
  const auto cover = std::ranges::find(renderers, "Cover", [](const auto& renderer) { return renderer->Owner().Name; });
  if (cover != renderers.end()) ConverRenderer = *cover;
}
void BuildingCoverController::SetCamp(Camp camp) {
  if (!ConverRenderer) return;
  ConverRenderer->Values.Set("_TintColor", BattleContext::IsPlayerTeamate(camp) ? MateColor : OpponColor);
}
