/*
 * Keeps the server's picture of one unit and brings the unit into the scene. Init gives it its
 * identity; then each record passes a sequence check, is merged into UnitData and is copied into
 * the typed fields. While there is no bridge, an accepted record starts InitBoot, which waits for
 * the battlefield and lets the subclass build one. Once there is a bridge, it is told of each
 * accepted record instead. The remaining methods derive who flies the unit, its health and its
 * kills from these fields.
 */
#include "net/realtime/sync/Unit.h"

#include <algorithm>
#include <numeric>

#include "battle/units/bridges/UnitActorNrMgr.h"
#include "battle/units/bridges/UnitBridge.h"
#include "core/HashCodeMgr.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"

// UpdateUnitData copies and overwrites this dictionary, so it has to exist from the start.
Unit::Unit() : UnitData(std::make_shared<Dictionary>()) {}

// Has to run before the first UpdateUnitData, because building the unit uses these values.
void Unit::Init(int actorNr, int hashCode, ::Camp camp, Tarn::UnitType unitType, const DictionaryRef& actorProperties) {
  ActorNr = actorNr;
  HashCode = hashCode;
  Camp = camp;
  UnitType = unitType;
  ActorProperties = actorProperties;
}

void Unit::UpdateUnitData(const DictionaryRef& data) {
  int sequence = _coreDataSequence;
  // A record without a number skips the check and leaves the stored number as it was.
  if (data->Has(CloudMsgKey::Sequence)) {
    const int coming = data->Get<int>(CloudMsgKey::Sequence);
    // With 41 stored, a coming -1 is accepted and stored, so that 0, 1 and so on pass again
    // afterwards.
    if (coming < 0 && sequence >= 0) sequence = coming;  // the server begins anew
    // An equal number is not outdated: the record is merged once more.
    if (coming < sequence) {
      return Log::Error(
          Format("ActorNr({0}) 收到过时的数据! CoreData.UpdateTimestamp({1}) data.UpdateTimestamp({2}) Time : {3}",
                 ActorNr, sequence, coming, static_cast<float>(Clock::Real())));
    }
    sequence = coming;
  }

  // All is read before anything changes.
  Dictionary merged = *UnitData;
  // Only the old entry goes: if the record brings a new time, the loop below puts it in.
  if (Bridge) merged.Remove(CloudMsgKey::ReviveTime);  // a part of that time has passed
  for (const auto& [key, value] : *data) merged.Set(key, value);
  // These reads throw on an entry of the wrong kind, so they work on the copy while the unit is
  // still untouched.
  const auto kills = merged.Get<std::map<uint8_t, int>>(CloudMsgKey::KillCount);
  const auto coord = merged.Get<Ref<::Coord>>(CloudMsgKey::Coord);
  const int dieCount = merged.Get<int>(CloudMsgKey::DieCount), dieTime = merged.Get<int>(CloudMsgKey::DieTime);
  const int assists = merged.Get<int>(CloudMsgKey::AssistCount);
  const int lives = merged.Get<int>(CloudMsgKey::LifeCount), allLives = merged.Get<int>(CloudMsgKey::TotalLifeCount);
  const float hp = merged.Get<float>(CloudMsgKey::HP), totalHP = merged.Get<float>(CloudMsgKey::TotalHP);
  const float damage = merged.Get<float>(CloudMsgKey::TotalDamage);

  _coreDataSequence = sequence;
  *UnitData = std::move(merged);
  KillsCount = kills;
  Coord = coord;
  DieCount = dieCount;
  DieTime = dieTime;
  AssistCount = assists;
  LifeCount = lives;
  TotalLifeCount = allLives;
  HP = hp;
  TotalHP = totalHP;
  TotalDamage = damage;
  if (Bridge) return Bridge->UpdateUnitData();
  Run(InitBoot());
}

Ref<UnitBridge> Unit::Build() { return nullptr; }
Routine Unit::InitBoot() {
  co_await Until([] { return GameRoomMgr::Inst()->FinishLoadBattlefield; });
  // Several records may have come during the wait, each starting this routine. The first to finish
  // builds the unit and the others stop here.
  if (Bridge) co_return;
  if (!Coord) {
    Log::Error("The server doesn't say where unit " + std::to_string(HashCode) + " is.");
    co_return;
  }
  // Build gets no arguments and reads UnitData, so all it needs is entered first.
  UnitData->Set(CloudMsgKey::Position, Coord->Position);
  UnitData->Set(CloudMsgKey::Rotation, Coord->Angle);
  UnitData->Set(CloudMsgKey::Camp, Camp);
  UnitData->Set(CloudMsgKey::HashCode, HashCode);
  UnitData->Set(CloudMsgKey::ManType, Tarn::UnitManType::Npc);  // `PlayerAgent` changes it for units of players
  Bridge = Build();
  // Hands the new bridge the data that came before it existed.
  if (Bridge) Bridge->UpdateUnitData();
}

bool Unit::IsVirtual(int actorNr) { return UnitActorNrMgr::IsVirtual(actorNr); }
bool Unit::IsMyself() const { return HashCodeMgr::IsPlayer(HashCode); }
// The master client flies the units without a player, so they are mirrors on all other clients. A
// player's unit is a mirror everywhere but on his own client.
bool Unit::IsMirror() const { return IsVirtual(ActorNr) ? !IsMaster() : !IsMyself(); }
bool Unit::IsMaster() { return RealtimeClient::IsMasterClient(); }
int Unit::RealtimePlayerId() {
  const auto player = RealtimeClient::Rooms()->Local;
  return player ? player->ActorNr : UnitActorNrMgr::NullActorNr;
}

bool Unit::IsAlive() const { return HP > 0; }
// 150 of 200 gives 0.75. Before a total is known the result is 0, which also avoids dividing by
// zero.
float Unit::HPProgress() const { return TotalHP > 0 ? std::clamp(HP / TotalHP, 0.f, 1.f) : 0; }
int Unit::KillCount() const {
  return std::accumulate(KillsCount.begin(), KillsCount.end(), 0,
                         [](int sum, const auto& kills) { return sum + kills.second; });
}
int Unit::KillPlaneCount() const { return KillsOf(Tarn::UnitType::Plane); }
int Unit::KillBuildingCount() const { return KillsOf(Tarn::UnitType::Building); }
int Unit::KillsOf(Tarn::UnitType victim) const {
  const auto kills = KillsCount.find(static_cast<uint8_t>(victim));
  // A type that was never hit has no entry, which counts as 0.
  return kills == KillsCount.end() ? 0 : kills->second;
}
