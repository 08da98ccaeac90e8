#include "net/realtime/BattlefieldMgr.h"

#include "battle/flow/BattleMode.h"
#include "battle/flow/online/BaseOnlineMissionController.h"
#include "battle/units/UnitType.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "battle/units/bridges/UnitBridge.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "engine/object/DeviceClock.h"
#include "engine/type/FindItem.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/PlayerAgent.h"

// ---------------------------------------------------------------- the beginning

void BattlefieldMgr::Construct() {
  _timeResetTime = DeviceClock::Now();
  if (!GameRoomMgr::Exist()) return;
  const auto room = GameRoomMgr::Inst();
  room->LoadTerrain();
  if (!GameModeHelper::IsOnlineMode(room->GameMode)) return;
  const auto& controller = Owner().Add(BattleMode::Of(room->GameMode).Controller);
  GameController = controller.As<Realtime::BaseOnlineMissionController>();
}

// ---------------------------------------------------------------- units

Ref<Unit> BattlefieldMgr::GetUnit(int hashCode) const {
  if (hashCode == 0) return nullptr;
  const auto found = std::ranges::find(AllUnits, hashCode, [](const auto& unit) { return unit->HashCode; });
  return found == AllUnits.end() ? nullptr : *found;
}
Ref<PlayerAgent> BattlefieldMgr::GetPlayerAgent(int hashCode) const {
  const auto found = std::ranges::find(AllPlayers, hashCode, [](const auto& player) { return player->HashCode; });
  return found == AllPlayers.end() ? nullptr : *found;
}

void BattlefieldMgr::UnitJoinedBattlefield(const std::vector<DictionaryRef>& records) {
  for (const auto& record : records) OnJoinedBattlefield(record);
}
void BattlefieldMgr::OnJoinedBattlefield(const DictionaryRef& record) {
  const auto player = AddToBattleFiled(record).As<PlayerAgent>();
  if (player && player->IsMyself()) Player = player;
}

/// None for a type of unit that nobody knows.
Ref<Unit> BattlefieldMgr::AddToBattleFiled(const DictionaryRef& record) {
  const int actorNr = record->Get<int>(CloudMsgKey::ActorNr, UnitActorNrMgr::NullActorNr);
  const int hashCode = record->Get<int>(CloudMsgKey::HashCode);
  const auto type = record->Get<Tarn::UnitType>(CloudMsgKey::UnitType);
  const auto camp = record->Get<Camp>(CloudMsgKey::Camp);
  const auto properties = record->Get<DictionaryRef>(CloudMsgKey::ActorProperties);

  const auto known = GetUnit(hashCode);
  const auto unit = known ? known : CreateNetAgent(record->Get<bool>(CloudMsgKey::IsPlayer), type);
  if (!unit) return nullptr;
  unit->Init(actorNr, hashCode, camp, type, properties);
  unit->UpdateUnitData(record);
  if (!known) AddUnit(unit);
  AddRealtimeView(*unit);
  return unit;
}

Ref<Unit> BattlefieldMgr::CreateNetAgent(bool isPlayer, Tarn::UnitType unitType) {
  constexpr const char* kAgents[] = {"NPCPlaneAgent", "BatteryAgent", "BatteryAgent", "Building"};
  const char* agentClass = isPlayer ? "PlayerAgent" : FindItem(kAgents, unitType).value_or(nullptr);
  if (!agentClass) return nullptr;
  auto group = FindObject("NetAgentGroup");
  if (!group) group = SceneObject::Create("NetAgentGroup");
  const auto agent = SceneObject::Create("NetAgent", group);
  return agent->Add(agentClass).As<Unit>();
}

void BattlefieldMgr::AddUnit(const Ref<Unit>& unit) {
  AllUnits.push_back(unit);
  if (const auto player = unit.As<PlayerAgent>()) AllPlayers.push_back(player);
  if (!unit->IsMyself()) OtherUnits.push_back(unit);
}

void BattlefieldMgr::AddRealtimeView(Unit& unit) {
  if (GameRoomMgr::IsOfflineMode() || unit.ActorNr == UnitActorNrMgr::NullActorNr ||
      unit.UnitType >= Tarn::UnitType::Building) {
    return;
  }
  const int id = Unit::IsVirtual(unit.ActorNr) ? unit.ActorNr : unit.ActorNr * UnitActorNrMgr::MaxViewIds + 1;
  RealtimeClient::Rooms()->AddView(id, unit);
}

void BattlefieldMgr::Apply(const std::vector<DictionaryRef>& records, void (*prepare)(Unit& unit)) const {
  for (const auto& record : records) {
    const int hashCode = record->Get<int>(CloudMsgKey::HashCode);
    if (const auto unit = GetUnit(hashCode)) {
      if (prepare) prepare(*unit);
      unit->UpdateUnitData(record);
    } else {
      Log::Warning("unit is null : " + std::to_string(hashCode));
    }
  }
}
void BattlefieldMgr::UpdateUnitDatas(const std::vector<DictionaryRef>& records) { Apply(records, nullptr); }
void BattlefieldMgr::RoundReset(const std::vector<DictionaryRef>& records) {
  Apply(records, [](Unit& unit) {
    if (unit.Bridge) unit.Bridge->RoundReset();
  });
}

// ---------------------------------------------------------------- players

void BattlefieldMgr::PlayerJoinBattlefiled(const Dictionary& record) { SetInactive(record, false); }
void BattlefieldMgr::PlayerLeaveBattlefiled(const Dictionary& record) { SetInactive(record, true); }
void BattlefieldMgr::SetInactive(const Dictionary& record, bool inactive) {
  const auto room = RealtimeClient::Rooms()->Current;
  const auto player = room ? room->Find(record.Get<int>(CloudMsgKey::ActorNr)) : nullptr;
  if (player) player->IsInactive = inactive;
}

void BattlefieldMgr::UpdateBattlefieldInfo(const DictionaryRef& info) {
  InOvertime = info->Get<int>(CloudMsgKey::IsInOvertime) == 1;
  if (GameController) GameController->UpdateBattlefieldInfo(*info);
}

bool BattlefieldMgr::IsInWatching() const {
  if (!GameRoomMgr::Exist() || !GameRoomMgr::Inst()->IsInBattle()) return false;
  if (!GameModeHelper::ModeCanWatching(GameRoomMgr::Inst()->GameMode)) return false;
  if (!Player || Player->IsAlive() || Player->LifeCount != 0) return false;
  return std::ranges::any_of(OtherUnits, [this](const Ref<Unit>& unit) {
    return unit->Camp == Player->Camp && (unit->IsAlive() || unit->LifeCount > 0);
  });
}
bool BattlefieldMgr::IsGameOver() { return GameRoomMgr::Exist() && GameRoomMgr::Inst()->GameClosed; }

// ---------------------------------------------------------------- time

/// In whole seconds.
int BattlefieldMgr::SinceReset() const { return static_cast<int>(DeviceClock::Now() - _timeResetTime) * 1000; }

int BattlefieldMgr::GameTime() const { return GameTimeFromServer + SinceReset(); }
void BattlefieldMgr::SetGameTime(int time) {
  GameTimeFromServer = time;
  _timeResetTime = DeviceClock::Now();
}
int BattlefieldMgr::LeftTime() const {
  const auto room = GameRoomMgr::Inst();
  if (room->MaxGameTime < 1) return -1;
  return std::max(0, room->MaxGameTime + (InOvertime ? room->OvertimeTime : 0) - GameTime());
}
void BattlefieldMgr::CloseBattlefield() { GamePlayTime = GameTime(); }
