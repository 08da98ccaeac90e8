#include <cmath>

#include "battle/units/PlaneProperty.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "config/CfgDataCollection.h"
#include "config/online/ScoreCalculateCfgData.h"
#include "config/places/RevivePointCfgData.h"
#include "engine/object/Maths.h"
#include "engine/type/Error.h"
#include "local/rooms/battles/Battle.h"
#include "local/rooms/battles/ServerTable.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"

// How units of a battle lose their hit points, and return.

using Key = CloudMsgKey;
using Realtime::EventCode;

// ---------------------------------------------------------------- hits

/// A bullet's hit is told by the client that has fired it. A missile's hit is told by all clients that see it, and
/// counts once.
void Battle::Hit(const Seat& from, const Dictionary& record) {
  BattleUnit* const victim = FindUnit(record.Get<int>(Key::HashCode));
  BattleUnit* const attacker = FindUnit(record.Get<int>(Key::AttackerHashCode));
  const auto source = record.Get<DamageSource>(Key::DamageSource);
  const int weapon = record.Get<int>(Key::WeaponId);
  const float told = record.Get<float>(Key::Damage);
  const auto possible = attacker ? attacker->DamageOf(source, weapon) : std::nullopt;
  if (!victim || !possible || !std::isfinite(told) || told <= 0) throw Error("No weapon hits like that.");

  const bool isMissile = source == DamageSource::Missile;
  if (!isMissile && !Controls(from, *attacker)) throw Error("It speaks for another's unit.");
  if (!IsFought() || _phase != Phase::Running || !victim->IsAlive()) return;
  if (victim == attacker || CampHelper::IsTeammate(victim->Camp, attacker->Camp)) return;
  // A missile counts once. This comes last, so that its victim can't use it up by telling of a hit that does no harm.
  if (isMissile ? attacker->Missiles.erase({weapon, record.Get<int>(Key::FireId)}) == 0
                : !attacker->Limits.TakeBullet(attacker->Numbers, Clock() / 1000.0))
    return;

  const auto plane = victim->Numbers[Key::UnitProperty].As<Ref<Object>>().As<Tarn::PlaneProperty>();
  const float damage = std::clamp(told, possible->Least, possible->Most);
  const float reduce = isMissile && victim->IsAerobatic && plane ? std::min(plane->DamageReduce, damage) : 0;
  const float lost = std::min(damage - reduce, victim->HP);
  victim->HP -= lost;
  victim->LastAttacker = attacker->HashCode;
  victim->Attackers[attacker->HashCode] = Clock();
  attacker->Damage += lost;
  const float multiplier = std::clamp(record.Get<float>(Key::X2Damage, 1), 1.f, 2.f);
  if (multiplier > 1) attacker->CriticalHits++;
  Announce(EventCode::UpdateDamageContent, Dictionary{{Key::HashCode, victim->HashCode},
                                                      {Key::AttackerHashCode, attacker->HashCode},
                                                      {Key::Damage, lost},
                                                      {Key::X2Damage, multiplier},
                                                      {Key::DamageReduce, reduce},
                                                      {Key::DamageSource, static_cast<uint8_t>(source)}});
  if (!victim->IsAlive()) Kill(*victim, attacker);
  TellNews();
}

/// A crash may be told late, most of all by a player whose line was gone. The deaths before it tell which life it has
/// ended, but a new round begins another one without a death.
bool Battle::IsOfPresentLife(const BattleUnit& unit, const Seat& from, const Dictionary& crash) const {
  if (crash.Get<int>(Key::DieCount) != unit.Deaths) return false;
  if (RoundBegan == 0) return true;
  constexpr int kUnheard = 1000;  // milliseconds until clients know of a new round. No plane falls so soon
  const int64_t began = _phaseSince + RoundBegan, known = HasMissedRound(from) ? std::max(began, from.LeftAt) : began;
  const auto told = static_cast<uint32_t>(crash.Get<int>(Key::ClientTimestamp));
  return static_cast<int>(told - static_cast<uint32_t>(known)) >= kUnheard;  // the clock may wrap
}

/// The client has removed the plane already, and repeats this until it is answered.
void Battle::Crash(const Seat& from, const Dictionary& record) {
  Tell(from, EventCode::EventResponse,
       Dictionary{{Key::EventCode, EventCode::ApplyDamage}, {Key::UniqueIndex, record.Get<int>(Key::UniqueIndex)}});
  BattleUnit* const victim = FindUnit(record.Get<int>(Key::HashCode));
  const bool isHis = victim && Controls(from, *victim);
  if (!isHis && !(victim && UnitActorNrMgr::IsVirtual(victim->ActorNr))) throw Error("It speaks for another's unit.");
  if (!victim->IsAlive() || !IsOfPresentLife(*victim, from, record)) return;
  if (isHis) Kill(*victim, nullptr);
  TellNews();
  // The plane had a new master before this came, and flies on. So the sender has to build it again.
  if (!isHis) Tell(from, EventCode::RoundReset, List{victim->Whole(Clock())});
}

// ---------------------------------------------------------------- death and return

void Battle::Kill(BattleUnit& victim, BattleUnit* killer) {
  constexpr int kUntilReturn = 5000, kAssist = 10'000;
  victim.HP = 0;
  victim.Lives--;
  victim.Deaths++;
  victim.DiedAt = Clock();
  victim.ReturnsAt = Clock() + kUntilReturn;
  victim.LastAttacker = killer ? killer->HashCode : 0;
  for (const auto& [hashCode, time] : victim.Attackers) {
    if (hashCode != victim.LastAttacker && Clock() - time <= kAssist) FindUnit(hashCode)->Assists++;
  }
  if (killer) {
    killer->Kills[static_cast<uint8_t>(victim.Type)]++;
    _kills.push_back(Dictionary{{"e", static_cast<int>(victim.Type) + 1},
                                {"p1", std::to_string(killer->HashCode)},
                                {"p2", victim.Pilot ? victim.Pilot->GetInt(Key::Medal) : 0}});
  }
  CountDeath(victim, killer);
}

/// Nobody flies the plane of a player who has dropped out, so it waits for him.
void Battle::ReturnTheDead() {
  for (Pilot& pilot : Pilots) {
    BattleUnit& unit = *pilot.Unit;
    if (!unit.CanReturn() || Clock() < unit.ReturnsAt || !pilot.TakesPart()) continue;
    TellNews();  // old news first, so that the unit's next record tells all of it at once
    Bear(unit, PlaceToReturn(unit));
    Announce(EventCode::UpdateBattleState, List{unit.Whole(Clock())});
  }
}
/// A place that is not too near to the enemies, facing the middle.
Ref<Coord> Battle::PlaceToReturn(const BattleUnit& unit) const {
  std::vector<glm::vec3> enemies;
  for (const auto& other : Units) {
    const bool isEnemy = other.get() != &unit && !CampHelper::IsTeammate(other->Camp, unit.Camp);
    if (isEnemy && other->IsAlive() && other->Type == Tarn::UnitType::Plane) enemies.push_back(other->Place);
  }
  const glm::vec3 place = ServerTable<RevivePointCfgData>().GetRevivePoint(enemies);
  return BattleUnit::PlaceAt(place, EulerOf(LookRotation({-place.x, 0, -place.z})));
}

// ---------------------------------------------------------------- score

float Battle::ScoreOf(const BattleUnit& unit) const {
  const auto& table = CfgDataCollection::Get<ScoreCalculateCfgData>()->ScoreCalculateData;
  const auto found = table.find(Mode);
  if (found == table.end()) return 0;
  const ScoreCalculateSlot& worth = found->second;
  const auto kills = [&](Tarn::UnitType type) {
    const auto kind = unit.Kills.find(static_cast<uint8_t>(type));
    return kind == unit.Kills.end() ? 0.f : static_cast<float>(kind->second);
  };
  using enum Tarn::UnitType;
  return unit.AliveTime * worth.AliveTime + unit.Damage * worth.TotalDamage +
         static_cast<float>(unit.Assists) * worth.Assist + static_cast<float>(unit.Deaths) * worth.Die +
         kills(Plane) * worth.KillPlane + kills(Building) * worth.KillBuild +
         kills(CannonBattery) * worth.KillCannonBattery + kills(MissileBattery) * worth.KillMisileBattery +
         static_cast<float>(unit.FlagsTaken) * worth.CaptureFlag +
         static_cast<float>(unit.FlagsReturned) * worth.ReturnFlag +
         static_cast<float>(unit.FlagsWon) * worth.CompleteCaptureFlag;
}
