#include "battle/flow/online/TeamControllers.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/bases/BaseGuardBattleUnitCfgData.h"
#include "net/realtime/CloudMsgKey.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"

namespace Realtime {

void BDBController::UpdateBattlefieldInfo(const Dictionary& info) {
  CampScoreController::UpdateBattlefieldInfo(info);
  RedScoreThisRound = info.Get(CloudMsgKey::RedScoreThisRound, RedScoreThisRound);
  BlueScoreThisRound = info.Get(CloudMsgKey::BlueScoreThisRound, BlueScoreThisRound);
}

static bool IsOfBase(const UnitManager& unit) {
  if (unit.UnitType != Tarn::UnitType::Building) return false;
  const int type = CfgDataCollection::Get<BaseGuardBattleUnitCfgData>()->GetBuildingType(BattleContext::TerrainName(),
                                                                                         unit.UnitFlag);
  return type >= BaseGuardBattleUnitCfgData::Building_Tower && type <= BaseGuardBattleUnitCfgData::Building_Chimney;
}
void BDBController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  CampScoreController::OnUnitDestroy(unit);
  if (!IsOfBase(*unit) || !unit->Action->HasLived()) return;
  const auto killer = BattleContext::GetUnit(unit->Action->LastAttackHashCode);
  if (!killer) return;
  const bool isMate = killer->IsCurrentPlayer() || BattleContext::IsPlayerTeamate(killer->Camp);
  const std::string name = killer->IsCurrentPlayer() ? UserProfile::Inst()->UserAlias : killer->NickName;
  WarnBuildingDestroy(name, LanguageManager::GetValue("Base"), isMate, !isMate);
}
void BDBController::WarnBuildingDestroy(const std::string& killer, const std::string& dead, bool killerIsMate,
                                        bool deadIsMate) {
  UnitsAudioHelper::PlayeUIClip("IngameBaseHint");
  TextManager::Inst()->ShowFlagInfo(LocalizeUtils::GetKillInfo(killer, dead, killerIsMate, deadIsMate, false));
}

}  // namespace Realtime
