#pragma once
#include <map>
#include <optional>
#include <set>

#include "battle/flow/Camp.h"
#include "battle/units/DamageSource.h"
#include "battle/units/FireLimits.h"
#include "battle/units/UnitType.h"
#include "config/places/Coord.h"
#include "engine/type/Value.h"

namespace Tarn {
class UnitProperty;
}

/// One unit of a battle as the server counts it. Clients hear of it by records, which say only what has changed since
/// the last one.
class BattleUnit {
 public:
  int HashCode = 0;
  int ActorNr = -1;  // who controls it: a player, or from 501 on the room's master
  ::Camp Camp = ::Camp::Null;
  Tarn::UnitType Type = Tarn::UnitType::Plane;
  /// What all may know of the pilot; only planes of a seat have one.
  std::optional<Dictionary> Pilot;
  int AIId = 0;
  int Position = 0;  // in a base
  /// What it fights with, by `CloudMsgKey`.
  Dictionary Numbers;
  const Tarn::UnitProperty& Own() const;

  // ---- its life
  float HP = 0, TotalHP = 0;
  int Lives = 1, TotalLives = 1;
  Ref<Coord> Birth;
  int BornAt = 0;  // by the battle's clock, in milliseconds; so are the others
  int DiedAt = 0, ReturnsAt = 0;
  int LastAttacker = 0;  // 0: nobody
  bool IsAlive() const { return HP > 0; }
  bool CanReturn() const { return !IsAlive() && Lives > 0; }

  // ---- what it has done
  std::map<uint8_t, int> Kills;  // by the victim's type
  int Deaths = 0, Assists = 0, CriticalHits = 0;
  float Damage = 0, AliveTime = 0;  // seconds
  int SmokeTime = 0;                // the same
  int FlagsTaken = 0, FlagsReturned = 0, FlagsWon = 0;
  float Score = 0;
  std::vector<int> PlanesFlown;

  // ---- what its controller has told
  glm::vec3 Place{0};
  bool IsAerobatic = false;
  int SmokesUntil = 0;                     // by the battle's clock
  std::map<uint8_t, int> FireIds;          // the highest ones, by the key under which births have them
  std::set<std::pair<int, int>> Missiles;  // that are on their way: weapon and fire id
  FireLimits Limits;
  std::map<int, int> Attackers;  // who has hit it in this life, and when

  /// A place where a unit can begin. Clients drop planes that have a coordinate of exactly 0.
  static Ref<Coord> PlaceAt(glm::vec3 position, glm::vec3 angle);

  /// A record with all of the unit, for clients that have to build it. `now` is the battle's clock.
  Dictionary Whole(int now);
  /// A record with what has changed since the last one; empty when there is no news.
  Dictionary Changes(int now);
  struct DamageRange {
    float Least, Most;
  };
  /// What one hit of this weapon can do to others; none when it has no such weapon.
  std::optional<DamageRange> DamageOf(DamageSource source, int weaponId) const;

 private:
  Dictionary State() const;
  Dictionary Number(Dictionary record, int now);

  Dictionary _told;
  std::map<uint8_t, int> _toldKills;
  int _sequence = 0;
};
