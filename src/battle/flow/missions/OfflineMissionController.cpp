#include "battle/flow/missions/OfflineMissionController.h"

#include "app/Utils.h"
#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/ai/AIPlaneBonusCfgData.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/missions/NpcBirthPointMgr.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/GameObjectCreator.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "core/HashCodeMgr.h"
#include "core/events/Messenger.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"

void OfflineMissionController::Start() { MissionStart(); }
void OfflineMissionController::MissionStart() {
  BaseMissionController::MissionStart();
  _status = BattleStatusMgr::BattleStatus.As<BattleStatus_Offline>();
  if (!_status) RefuseRecord("BattleStatus_Offline");
}
void OfflineMissionController::RefuseRecord(const std::string& needed) const {
  throw InvalidCast(Format("The record of {0} is no {1}: see its line in battle/flow/BattleMode.cpp.",
                           EnumName(BattleContext::GameMode), needed));
}
void OfflineMissionController::AddListener() {
  BaseMissionController::AddListener();
  Messenger::AddListener("Surrender", this, &OfflineMissionController::Surrender);
}

bool OfflineMissionController::Exists(const Ref<Object>& row) {
  if (row) return true;
  Log::Error(Format("{0} has no mission {1}.", EnumName(BattleContext::GameMode), BattleContext::MissionIndex));
  Tarn::Utils::LoadToHangar();
  return false;
}

void OfflineMissionController::BeforeFinish(GameResult) {}
void OfflineMissionController::Surrender() { MissionFailed(); }
void OfflineMissionController::MissionComplete() { Finish(GameResult::Win); }
void OfflineMissionController::MissionFailed() { Finish(GameResult::Lose); }
void OfflineMissionController::Finish(GameResult result) {
  if (!isFighting) return;
  isFighting = false;
  CancelCalls();
  StopAllTasks();
  BeforeFinish(result);
  _status->gameResult = result;
  battleMgr->FinishBattle_Offline();
}

// ---------------------------------------------------------------- the player

int OfflineMissionController::CurrentPlane() { return ProfileMgr::Get<PlaneProfile>()->CurrentPlane; }
void OfflineMissionController::CreatePlayer(int planeId, glm::vec3 position, int lifeCount, glm::vec3 angles) {
  GameObjectCreator::CreateLocalPlayerPlaneInOfflineMode(planeId, position, angles, lifeCount);
}
void OfflineMissionController::CreatePlayer() {
  CreatePlayer(CurrentPlane(), NpcBirthPointMgr::GetPlayerDefaultBirthPos(), 1);
}
void OfflineMissionController::ReturnPlayer(OwnMethod createPlane) {
  CallLater(createPlane, 3);
  if (FadeControl::Exist()) FadeControl::Inst()->FadeoutThenFadein(2.5f);  // the screen is black when he returns
}

// ---------------------------------------------------------------- other units

Ref<UnitManager> OfflineMissionController::CreateNpc(NpcUnitCreateInfo info) {
  if (!info.hashCode) info.hashCode = HashCodeMgr::GetHashCode();
  if (!info.unitId) info.unitId = CfgDataCollection::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(info.aiID)->GetPlaneId();
  info.rotation = LookRotation(BattleContext::PlayerPosition() - info.position);
  const auto keeper = GameObjectCreator::CreateOfflineNpcUnit(info);
  return keeper ? keeper->UnitManager : nullptr;
}

glm::vec3 OfflineMissionController::BirthPlace(float distance, bool second) {
  const glm::vec3 player = BattleContext::PlayerPosition();
  return second ? NpcBirthPointMgr::GetSecondClosetPostion(player, distance)
                : NpcBirthPointMgr::GetClosetPostion(player, distance);
}
glm::vec3 OfflineMissionController::OnBall(float radius) { return Random::OnSphere() * radius; }
glm::vec3 OfflineMissionController::Aside() { return {Random::Range(0.f, 300.f), 0, Random::Range(0.f, 300.f)}; }

void OfflineMissionController::CountKill(int aiID) { _status->npcPlaneList.push_back(aiID); }
void OfflineMissionController::ShowKillExp(int aiID) {
  TextManager::Inst()->ShowRewardInfo("xp", CfgDataCollection::Get<AIPlaneBonusCfgData>()->GetBonusExp(aiID));
}
