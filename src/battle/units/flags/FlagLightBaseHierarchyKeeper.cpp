/*
 * Collects the renderers below its owner when validated. SetUp then tints them all, by whether the
 * base's camp is on the player's team.
 */
#include "battle/units/flags/FlagLightBaseHierarchyKeeper.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlagBase.h"
#include "engine/render/Renderer.h"

void FlagLightBaseHierarchyKeeper::Validate() { Renderers = Owner().GetAllInChildren<Renderer>(true); }

void FlagLightBaseHierarchyKeeper::SetUp(const Ref<BattleFlagBase>& flagBase) {
  const Color color = BattleContext::IsPlayerTeamate(flagBase->camp) ? MateColor : OppenColor;
  for (const auto& renderer : Renderers) renderer->Values.Set("_TintColor", color);
}
