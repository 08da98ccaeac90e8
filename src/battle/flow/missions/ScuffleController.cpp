#include "battle/flow/missions/ScuffleController.h"

#include <algorithm>

#include "battle/flow/BattleContext.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/modes/ScuffleModeCfgData.h"
#include "core/HashCodeMgr.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "server/player/UserProfile.h"
#include "text/LocalizeUtils.h"

void ScuffleController::MissionStart() {
  scuffleData = CfgDataCollection::Get<ScuffleModeCfgData>()->GetScuffleData(BattleContext::MissionIndex);
  if (!Exists(scuffleData)) return;
  TimedMissionController::MissionStart();
  Record<BattleStatus_Offline>()->planes.push_back(CurrentPlane());
  totalMemberCnt = scuffleData->NpcCnt() + 1;
  CreatePlayerPlane();
  CallLater(&ScuffleController::CreateFirstWaveNPC, 3);
  StartClock(scuffleData->GameTime);
  BattleUIAgent::Inst()->UpdateRank_Scuffle(totalMemberCnt, totalMemberCnt);
}

// ---------------------------------------------------------------- pilots

static glm::vec3 AnyPlace() {
  const glm::vec3 place = Random::OnSphere() * 3000.f;
  return {place.x, 2000, place.z};
}

void ScuffleController::CreatePlayerPlane() {
  CreatePlayer(CurrentPlane(), AnyPlace(), 1);
  PLAYER_HASHCODE = BattleContext::FindCurrentPlayerUnit()->HashCode;
  BindRecord(PLAYER_HASHCODE, UserProfile::Inst()->UserAlias, CurrentPlane());
}
void ScuffleController::CreateFirstWaveNPC() {
  for (const int plane : scuffleData->NpcPlaneList) CreateNPC(HashCodeMgr::GetHashCode(), plane);
}
void ScuffleController::CreateNPC(int hashCode, int planeId) {
  const std::string alias = LocalizeUtils::GetEnemyPlaneName(planeId);
  CreateNpc(
      {.aiID = scuffleData->AiID, .hashCode = hashCode, .unitId = planeId, .position = AnyPlace(), .alias = alias});
  BindRecord(hashCode, alias, planeId);
}
Routine ScuffleController::DelayCreateNpc(int hashCode, int planeId) {
  co_await Seconds(3);
  CreateNPC(hashCode, planeId);
}

void ScuffleController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  TimedMissionController::OnUnitDestroy(unit);
  if (!isFighting) return;
  const int attacker = unit->Action->LastAttackHashCode;
  if (unit->IsCurrentPlayer()) {
    CountKill(attacker, unit->HashCode);
    return ReturnPlayer(&ScuffleController::CreatePlayerPlane);
  }
  if (BattleContext::GetUnit(attacker)) {  // an NPC that has crashed counts for nobody
    if (BattleContext::IsCurrentPlayer(attacker)) {
      ShowKillExp(scuffleData->AiID);
      TimedMissionController::CountKill(scuffleData->AiID);
    }
    CountKill(attacker, unit->HashCode);
  }
  const auto* const pilot = Find(unit->HashCode);
  Run(DelayCreateNpc(unit->HashCode, pilot ? pilot->planeId : 0));
}

// ---------------------------------------------------------------- the table

ScufflePlaneRecord* ScuffleController::Find(int hashCode) {
  const auto found = std::ranges::find(record, hashCode, &ScufflePlaneRecord::bindHashCode);
  return found == record.end() ? nullptr : &*found;
}
void ScuffleController::BindRecord(int hashCode, const std::string& alias, int planeId) {
  if (!Find(hashCode)) record.push_back({.bindHashCode = hashCode, .Alais = alias, .planeId = planeId});
  RefreshRank();
}
void ScuffleController::CountKill(int killer, int victim) {
  auto* const winner = Find(killer);
  auto* const loser = killer == victim ? nullptr : Find(victim);
  if (winner) winner->kills += 1;
  if (loser) loser->deaths += 1;
  RefreshRank();
}
void ScuffleController::SortRecordList(std::vector<ScufflePlaneRecord>& dataList) {
  const auto score = [](const ScufflePlaneRecord& pilot) {
    return std::tuple(pilot.deaths - pilot.kills, -pilot.kills);
  };
  const auto order = [&](const ScufflePlaneRecord& pilot) {
    return std::tuple(score(pilot), pilot.bindHashCode == PLAYER_HASHCODE, pilot.planeId);
  };
  std::ranges::stable_sort(dataList, {}, order);
}
void ScuffleController::RefreshRank() {
  SortRecordList(record);
  const auto* const player = Find(PLAYER_HASHCODE);
  playerRank = player ? static_cast<int>(player - record.data()) + 1 : static_cast<int>(record.size());
  playerKillEnemy = player ? player->kills : 0;
  BattleUIAgent::Inst()->UpdateRank_Scuffle(playerRank, totalMemberCnt);
  BattleUIAgent::Inst()->UpdateKillCount_Scuffle(playerKillEnemy);
}

// ---------------------------------------------------------------- the end

void ScuffleController::ShowTime(float time) { BattleUIAgent::Inst()->UpdateTime_Scuffle(time); }
void ScuffleController::OnTimeOut() {
  RefreshRank();
  Finish(playerRank == 1 && playerKillEnemy > 0 ? GameResult::Win : GameResult::Lose);
}
void ScuffleController::Surrender() {
  _gaveUp = true;
  MissionFailed();
}
void ScuffleController::BeforeFinish(GameResult) { Record<BattleStatus_Career>()->rank = _gaveUp ? 99 : playerRank; }

std::string ScufflePlaneRecord::ToString() const {
  return Format("[ScufflePlaneRecord: bindHashCode={0}, alais={1}, kills={2}, deaths={3}, planeId={4}]", bindHashCode,
                Alais, kills, deaths, planeId);
}
