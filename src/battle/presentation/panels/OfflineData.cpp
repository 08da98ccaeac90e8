#include "battle/presentation/panels/OfflineData.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/missions/DuelController.h"
#include "battle/flow/missions/ScuffleController.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "config/modes/GameMode.h"
#include "engine/object/Scene.h"
#include "server/player/UserProfile.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"

using UIBinding::UIBindingHelper;

namespace TarnGUI {

void CareerDataContext::OnEnable() {
  const GameMode mode = BattleContext::GameMode;
  HasRank = mode == GameMode::SCUFFLE;
  IsSingleList = mode != GameMode::SCUFFLE && mode != GameMode::DUEL;
  if (mode != GameMode::DUEL) Score = "";
  if (IsSingleList) return ShowPlayer();
  if (const auto duel = FindFirst<DuelController>(); duel && mode == GameMode::DUEL) RefreshDuelScore(duel->scoreData);
  if (const auto scuffle = FindFirst<ScuffleController>(); scuffle && mode == GameMode::SCUFFLE) {
    ScuffleController::SortRecordList(scuffle->record);
    RefreshScuffleScore(scuffle->record);
  }
}

static void Show(UIBinding::Collection<CareerDataItemContext>& list, int index, const std::string& alias, int kills,
                 int deaths, bool isPlayer, int rank = 0) {
  const auto row = UIBindingHelper::GetItem(index, list);
  row->Alias = alias;
  row->Kill = kills;
  row->Death = deaths;
  row->IsTeammate = isPlayer;
  row->HasRank = rank > 0;
  if (rank > 0) row->Rank = LocalNumbers::Text(rank);
}

void CareerDataContext::ShowPlayer() {
  const auto row = UIBindingHelper::GetItem(0, LeftDataList);
  row->IsTeammate = true;
  row->Alias = UserProfile::Inst()->UserAlias;
  row->HasRank = false;
  const auto& status = BattleStatusMgr::BattleStatus;
  if (!status) return;
  row->Kill = status->GetKillNpcCount();
  row->Death = status->GetPlayerKilledCount();
}

void CareerDataContext::RefreshScuffleScore(const std::vector<ScufflePlaneRecord>& records) {
  const int count = static_cast<int>(records.size()), left = (count + 1) / 2;
  for (int i = 0; i < count; i++) {
    const ScufflePlaneRecord& pilot = records[i];
    Show(i < left ? LeftDataList : RightDataList, i < left ? i : i - left, pilot.Alais, pilot.kills, pilot.deaths,
         pilot.bindHashCode == ScuffleController::PLAYER_HASHCODE, i + 1);
  }
}
void CareerDataContext::RefreshDuelScore(const DuelScoreData& score) {
  Show(LeftDataList, 0, UserProfile::Inst()->UserAlias, score.kills, score.killedTimes, true);
  Show(RightDataList, 0, LocalizeUtils::GetEnemyPlaneName(score.enemyPlane), score.enemyKills, score.enemyKilledTimes,
       false);
  Score = LocalNumbers::Format("{0} : {1}", score.enemyKilledTimes, score.killedTimes);
}

void SurviveDataContext::OnEnable() {
  UserAlias = UserProfile::Inst()->UserAlias;
  const auto& status = BattleStatusMgr::BattleStatus;
  if (!status) return;
  Kill = status->GetKillNpcCount();
  Death = status->GetPlayerKilledCount();
}

}  // namespace TarnGUI
