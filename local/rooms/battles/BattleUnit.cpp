#include "local/rooms/battles/BattleUnit.h"

#include <algorithm>

#include "battle/units/CannonProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/UnitProperty.h"
#include "net/realtime/CloudMsgKey.h"

using Key = CloudMsgKey;

const Tarn::UnitProperty& BattleUnit::Own() const { return *Numbers.Get<Ref<Tarn::UnitProperty>>(Key::UnitProperty); }

Ref<Coord> BattleUnit::PlaceAt(glm::vec3 position, glm::vec3 angle) {
  const auto place = New<Coord>();
  for (int i = 0; i < 3; i++) place->Position[i] = std::abs(position[i]) < 0.5f ? 0.5f : position[i];
  place->Angle = angle;
  return place;
}

// ---------------------------------------------------------------- records

/// What can change during a battle.
Dictionary BattleUnit::State() const {
  return {{Key::HP, HP},
          {Key::TotalHP, TotalHP},
          {Key::LifeCount, Lives},
          {Key::TotalLifeCount, TotalLives},
          {Key::DieCount, Deaths},
          {Key::AssistCount, Assists},
          {Key::TotalDamage, Damage},
          {Key::Score, Score},
          {Key::CaptureFlagCount, FlagsTaken},
          {Key::ReturnFlagCount, FlagsReturned},
          {Key::CompleteCaptureFlagCount, FlagsWon}};
}

Dictionary BattleUnit::Number(Dictionary record, int now) {
  record.Set(Key::HashCode, HashCode);
  record.Set(Key::Sequence, ++_sequence);
  if (IsAlive()) return record;
  record.Set(Key::AttackerHashCode, LastAttacker);
  record.Set(Key::DieTime, DiedAt);
  record.Set(Key::ReviveTime, CanReturn() && Pilot ? std::max(ReturnsAt - now, 0) : 0);
  return record;
}

Dictionary BattleUnit::Whole(int now) {
  Dictionary record = Numbers;
  _told = State();
  _toldKills = Kills;
  for (const auto& [key, value] : _told) record.Set(key, value);
  record.Set(Key::KillCount, ToValue(Kills));
  record.Set(Key::ActorNr, ActorNr);
  record.Set(Key::Camp, static_cast<uint8_t>(Camp));
  record.Set(Key::UnitType, static_cast<uint8_t>(Type));
  record.Set(Key::IsPlayer, Pilot.has_value());
  record.Set(Key::Coord, Birth);
  if (Pilot) record.Set(Key::ActorProperties, *Pilot);
  if (AIId) record.Set(Key::AIId, AIId);
  if (Position) record.Set(Key::UnitFlag, Position);
  // The next shots go on from these ids. If they began again, new shots would look like old ones.
  for (const uint8_t key : {Key::CannonFireId, Key::MissileFireId, Key::MissileGrFireId, Key::DecoyFireId}) {
    record.Set(key, FireIds[key]);
  }
  return Number(std::move(record), now);
}

Dictionary BattleUnit::Changes(int now) {
  Dictionary changes;
  for (const auto& [key, value] : State()) {
    if (_told[key] != value) changes.Add(key, value);
  }
  for (const auto& [key, value] : changes) _told.Set(key, value);
  if (std::exchange(_toldKills, Kills) != Kills) changes.Set(Key::KillCount, ToValue(Kills));
  if (changes.Size() == 0) return changes;
  return Number(std::move(changes), now);
}

// ---------------------------------------------------------------- what its weapons can do

std::optional<BattleUnit::DamageRange> BattleUnit::DamageOf(DamageSource source, int weaponId) const {
  if (source == DamageSource::Cannon) {
    const auto cannon = FireLimits::Find<Tarn::CannonProperty>(Numbers, weaponId);
    return cannon ? std::optional(DamageRange{0, cannon->Damage + cannon->CannonPierceDamage}) : std::nullopt;
  }
  const auto missile = FireLimits::Find<Tarn::MissileProperty>(Numbers, weaponId);
  return missile ? std::optional(DamageRange{missile->Damage, 2 * missile->Damage + missile->MissileBurnDamage})
                 : std::nullopt;
}
