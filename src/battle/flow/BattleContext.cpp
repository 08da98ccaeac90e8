/*
 * Holds the state that the whole battle shares, and answers questions about it: the mode, the
 * player, and the lists of units, missiles and pilots. Many answers depend on GameMode, among them
 * the player's side, who is an enemy and which client is the master, so the mode has to be set
 * before they are asked. A unit that joins also leaves a display record, which outlasts it until
 * the battlefield is left.
 */
#include "battle/flow/BattleContext.h"

#include <algorithm>

#include "app/scenes/GameEnv.h"
#include "battle/flow/BattleDisplayUnit.h"
#include "battle/flow/BattleFlagMgr.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/HashCodeMgr.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"

int BattleContext::MissionIndex = 0;
Ref<SceneObject> BattleContext::Player;
int BattleContext::CurrentPlaneId = 0;
Ref<UnitManager> BattleContext::GlobalTarget;
Ref<UnitManager> BattleContext::PlayerUnitManager;
std::vector<Ref<UnitManager>> BattleContext::unitsList;
std::vector<Ref<BattleDisplayUnit>> BattleContext::_displayUnits;
std::vector<Ref<MissileTrace>> BattleContext::missileList;
std::vector<Ref<AIPlaneEntity>> BattleContext::aiPlaneEntityList;

namespace {

template <class T>
void AddOnce(std::vector<T>& list, const T& item) {
  // An item added twice is still listed once, so loops meet it once. The search is linear, and so
  // is each add.
  if (std::ranges::find(list, item) == list.end()) list.push_back(item);
}

}  // namespace

TerrainName BattleContext::TerrainName() {
  // This one mode takes the terrain just as it was set; in the others GetDebugTerrain has the last
  // word.
  return GameMode == GameMode::LABS_NAVAL_BATTLE ? terrainName : Tarn::GameEnv::Inst()->GetDebugTerrain(terrainName);
}
void BattleContext::SetTerrainName(::TerrainName terrain) { terrainName = terrain; }

bool BattleContext::IsOnlineMode() { return GameModeHelper::IsOnlineMode(GameMode); }
bool BattleContext::IsPvpMode() { return GameModeHelper::IsPVPMode(GameMode); }
bool BattleContext::IsTimeLimitMode() { return GameModeHelper::IsTimeLimitMode(GameMode); }
bool BattleContext::IgnorePauseMode() { return IsOnlineMode(); }
bool BattleContext::HasBattleFlag() {
  return GameMode == GameMode::REALTIME_ACT_CFB || GameMode == GameMode::Demo_AI_CFB;
}
bool BattleContext::IsMeleeMode() {
  return GameMode == GameMode::SCUFFLE || GameMode == GameMode::REALTIME_ACT_MELEE ||
         GameMode == GameMode::Demo_AI_Melee4v4;
}
// Offline this is true without asking the network, so pilots think and fly there too.
bool BattleContext::IsMasterClient() { return !IsOnlineMode() || RealtimeClient::IsMasterClient(); }

// Offline the player is Blue, so whoever sets up such a battle must give the enemies another side.
Camp BattleContext::PlayerCamp() { return IsOnlineMode() ? GameRoomMgr::Inst()->MyCamp : Camp::Blue; }
bool BattleContext::IsPlayerTeamate(Camp camp) { return CampHelper::IsTeammate(PlayerCamp(), camp); }
bool BattleContext::IsEnemyCamp(Camp campA, Camp campB, ::GameMode) {
  // In a melee the camps are not even compared, so a unit counts as its own enemy too. Whoever
  // looks for targets must leave himself out.
  return IsMeleeMode() || !CampHelper::IsTeammate(campA, campB);
}
bool BattleContext::IsEnemyCampCur(Camp campA, Camp campB) { return IsEnemyCamp(campA, campB, GameMode); }
bool BattleContext::IsPlayerEnemyExist() {
  // Goes by the list alone: a unit that is dead but not yet removed still counts.
  return std::ranges::any_of(unitsList, [](const auto& unit) { return unit && unit->Camp != PlayerCamp(); });
}
bool BattleContext::IsGroundUnit(Tarn::UnitType unitType) {
  // Relies on the order of the enum, both ends included. A new ground type has to stand between
  // these two.
  return unitType >= Tarn::UnitType::CannonBattery && unitType <= Tarn::UnitType::Building;
}
bool BattleContext::IsCurrentPlayer(int hashCode) { return HashCodeMgr::IsPlayer(hashCode); }

void BattleContext::SetPlayer(const Ref<SceneObject>& player, int planeId) {
  Player = player;
  CurrentPlaneId = planeId;
}
glm::vec3 BattleContext::PlayerPosition() { return Player ? Player->Position() : glm::vec3(0); }
Ref<UnitManager> BattleContext::FindCurrentPlayerUnit() {
  const auto found = std::ranges::find_if(unitsList, [](const auto& unit) { return unit && unit->IsCurrentPlayer(); });
  return found == unitsList.end() ? nullptr : *found;
}

const std::vector<Ref<UnitManager>>& BattleContext::GetAllUnits() { return unitsList; }
void BattleContext::AddUnitToList(const Ref<UnitManager>& unit) {
  // The list takes the unit before the display record is looked up, so a unit that comes back with
  // a known hash code is listed again but keeps its first record, with the name and camp of that
  // time.
  AddOnce(unitsList, unit);
  if (unit->IsCurrentPlayer()) PlayerUnitManager = unit;
  if (GetDisplayUnit(unit->HashCode)) return;
  const auto shown = New<BattleDisplayUnit>();
  shown->HashCode = unit->HashCode;
  shown->NickName = unit->NickName;
  shown->Camp = unit->Camp;
  _displayUnits.push_back(shown);
}
// The display record stays behind on purpose of the lookups below: GetUnit then finds nothing,
// while GetNickName still answers.
void BattleContext::RemoveUnitFromList(const Ref<UnitManager>& unit) { std::erase(unitsList, unit); }
Ref<UnitManager> BattleContext::GetUnit(int hashCode) {
  const auto found =
      std::ranges::find_if(unitsList, [=](const auto& unit) { return unit && unit->HashCode == hashCode; });
  return found == unitsList.end() ? nullptr : *found;
}
Ref<BattleDisplayUnit> BattleContext::GetDisplayUnit(int hashCode) {
  const auto found = std::ranges::find_if(_displayUnits, [=](const auto& unit) { return unit->HashCode == hashCode; });
  return found == _displayUnits.end() ? nullptr : *found;
}
std::string BattleContext::GetNickName(int hashCode) {
  const auto unit = GetDisplayUnit(hashCode);
  return unit ? unit->NickName : "";
}
void BattleContext::SetCaptureFlag(const std::vector<Ref<BattleFlag>>& battleFlags) {
  for (const auto& unit : unitsList) {
    if (!unit) continue;
    // Code 0 means that nobody carries the flag, and must not match a unit whose own code is still
    // 0. Each unit is written, not just the carriers, so former carriers lose their mark and an
    // empty list clears them all.
    unit->CaptureFlag = std::ranges::any_of(
        battleFlags, [&](const auto& flag) { return flag->hashCode != 0 && flag->hashCode == unit->HashCode; });
  }
}

const std::vector<Ref<MissileTrace>>& BattleContext::GetMissileList() { return missileList; }
void BattleContext::AddMissile(const Ref<MissileTrace>& missile) { AddOnce(missileList, missile); }
void BattleContext::RemoveMissile(const Ref<MissileTrace>& missile) { std::erase(missileList, missile); }

const std::vector<Ref<AIPlaneEntity>>& BattleContext::AiPlaneEntityList() { return aiPlaneEntityList; }
void BattleContext::AddAiPlaneEntity(const Ref<AIPlaneEntity>& entity) { AddOnce(aiPlaneEntityList, entity); }
void BattleContext::RemoveAiPlaneEntity(const Ref<AIPlaneEntity>& entity) { std::erase(aiPlaneEntityList, entity); }

// Empties the lists in place, so no loop over one of them may be running. GameMode, MissionIndex
// and the terrain are left alone, as they may already describe the next battle.
void BattleContext::ClearWhenLeaveBattlefield() {
  Player = nullptr;
  GlobalTarget = nullptr;
  unitsList.clear();
  _displayUnits.clear();
  missileList.clear();
  aiPlaneEntityList.clear();
  BattleFlagMgr::Clear();
}
