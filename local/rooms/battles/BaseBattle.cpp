/*
 * Plays a battle for bases in rounds. `AddUnits` sets up the units of both bases from the
 * configuration; each building that falls gives a point against its side, and the loss of a side's
 * last one ends the round. `CountDeath` then only notes a time, and `GoOn` begins the next round
 * once the clock has reached it. Scores run on through the rounds, so those at the start of a
 * round are kept to tell what it has brought.
 */
#include "local/rooms/battles/BaseBattle.h"

#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/units/UnitNumbers.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "config/CfgDataCollection.h"
#include "config/bases/BaseGuardBattleCoordCfgData.h"
#include "config/bases/BaseGuardBattleUnitCfgData.h"
#include "engine/type/Error.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"

using Config = CfgDataCollection;
using Key = CloudMsgKey;
using Realtime::EventCode;

/// The last digit of a position tells what stands there.
static Tarn::UnitType TypeAt(int position) {
  constexpr Tarn::UnitType kTypes[] = {Tarn::UnitType::Building,       Tarn::UnitType::Building,
                                       Tarn::UnitType::CannonBattery,  Tarn::UnitType::CannonBattery,
                                       Tarn::UnitType::MissileBattery, Tarn::UnitType::MissileBattery,
                                       Tarn::UnitType::Plane};
  // Digits count from 1: position 13 gives index 2, a cannon battery, and 27 gives index 6, the
  // plane. The remainder keeps the index within the table, so 8 and 9 start over with buildings.
  return kTypes[static_cast<size_t>(position % 10 - 1) % std::size(kTypes)];
}

void BaseBattle::AddUnits() {
  int actorNr = UnitActorNrMgr::MinActorNr;
  // Numbers for the base's units begin above the highest of the pilots, so the two can't clash.
  for (const Pilot& pilot : Pilots) actorNr = std::max(actorNr, pilot.ActorNr);
  const auto units = Config::Get<BaseGuardBattleUnitCfgData>()->GetCfgUnits(1);
  if (!units) throw Error("There is no base to fight for.");
  for (const auto& [position, aiId] : *units) AddBaseUnit(position, aiId, ++actorNr);
}
void BaseBattle::AddBaseUnit(int position, int aiId, int actorNr) {
  const auto place = Config::Get<BaseGuardBattleCoordCfgData>()->GetCoord(Terrain, position);
  if (!place) throw Error("The base has no place " + std::to_string(position) + " in this landscape.");
  BattleUnit& unit = AddUnit(position < 20 ? Camp::Red : Camp::Blue);
  unit.Type = TypeAt(position);
  // Buildings have no actor number of their own, but still use one up, which leaves gaps.
  unit.ActorNr = unit.Type == Tarn::UnitType::Building ? -1 : actorNr;
  unit.AIId = aiId;
  unit.Position = position;
  unit.Lives = unit.TotalLives = AllLives;
  if (unit.Type == Tarn::UnitType::Plane) {
    UnitNumbers::AddNpcPlane(unit.Numbers, aiId, Config::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(aiId)->GetPlaneId(),
                             Mode);
  } else {
    UnitNumbers::AddGroundUnit(unit.Numbers, aiId, unit.Type);
  }
  Bear(unit, BattleUnit::PlaceAt(place->Position, place->Angle));
}

void BaseBattle::Begin() { Announce(EventCode::NextRound, _round); }

bool BaseBattle::HasBuilding(Camp side) const {
  return std::ranges::any_of(Units, [=](const auto& unit) {
    return unit->Camp == side && unit->Type == Tarn::UnitType::Building && unit->IsAlive();
  });
}
void BaseBattle::CountDeath(BattleUnit& victim, BattleUnit*) {
  constexpr int kPause = 4000;
  if (victim.Type != Tarn::UnitType::Building) return;
  PointsAgainst(victim.Camp)++;
  // Points count for each building, but the round goes on while the side has another one. Once the
  // battle is decided, no further round is planned.
  if (HasBuilding(victim.Camp) || IsDecided()) return;
  _nextRoundAt = Clock() + kPause;
  Announce(EventCode::RoundOver, _round);
}

void BaseBattle::GoOn() {
  // 0 means that no round is waiting to begin.
  if (_nextRoundAt > 0 && Clock() >= _nextRoundAt) BeginRound();
}
/// Clients hide everything at the first event, and show it at the second.
void BaseBattle::BeginRound() {
  TellNews();
  _nextRoundAt = 0;
  // `Info` subtracts these: with 3 points before the round and 5 now, it tells 2 for this one.
  _redBefore = Red;
  _blueBefore = Blue;
  RoundBegan = Clock();
  // Units without a pilot go back to where they were first put. Those with one are left to the
  // next loop, which asks for a birth place anew and passes over pilots who have no lives left.
  for (const auto& unit : Units) {
    unit->Missiles.clear();  // those of the last round harm nobody in this one
    if (!unit->Pilot) Bear(*unit, unit->Birth);
  }
  for (const Pilot& pilot : Pilots) {
    if (pilot.Unit->Lives > 0) Bear(*pilot.Unit, BirthPlace(pilot));
  }
  Announce(EventCode::NextRound, ++_round);
  Announce(EventCode::RoundReset, DescribeAll());
  TellNews();
}

Dictionary BaseBattle::Info() const {
  Dictionary info = SideBattle::Info();
  info.Set(Key::RedScoreThisRound, Red - _redBefore);
  info.Set(Key::BlueScoreThisRound, Blue - _blueBefore);
  return info;
}
