/*
 * Turns records into bytes for the room server and back. Each record has one Fields function,
 * which runs with a FieldWriter to send and with a FieldReader to receive, so both directions
 * share a single layout. Register hands the resulting Write and Read to the room codec under a
 * letter for each record. The order and types of the fields are the format itself: a change in
 * them has to reach everyone who exchanges these records.
 */
#include "net/realtime/sync/CustomTypes.h"

#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "config/places/Coord.h"
#include "engine/net/BigEndian.h"
#include "engine/net/RoomCodec.h"

using namespace Tarn;

/// Puts fields into bytes, in their order.
struct FieldWriter {
  std::string Bytes;

  // The comma fold runs from left to right, so the bytes follow the order of the arguments.
  void operator()(const auto&... fields) { (Put(fields), ...); }
  template <class T>
  void Put(T field) {
    // An enum takes one byte whatever its underlying type, so its values must stay within 0 to
    // 255: 258 would arrive as 2.
    if constexpr (std::is_enum_v<T>) {
      BigEndian::Put(Bytes, static_cast<uint8_t>(field));
    } else {
      BigEndian::Put(Bytes, field);
    }
  }
  // A vector becomes three floats, x first.
  void Put(const glm::vec3& place) { (*this)(place.x, place.y, place.z); }
};
/// Takes them out again.
struct FieldReader {
  // Only a view: the bytes belong to the caller and must outlive the reader. It holds what has not
  // been read yet.
  std::string_view Left;

  void operator()(auto&... fields) { (Take(fields), ...); }
  template <class T>
  void Take(T& field) {
    // Has to mirror FieldWriter::Put, or all fields after an enum would be read from the wrong
    // place.
    if constexpr (std::is_enum_v<T>) {
      field = static_cast<T>(BigEndian::Take<uint8_t>(Left));
    } else {
      field = BigEndian::Take<T>(Left);
    }
  }
  void Take(glm::vec3& place) { (*this)(place.x, place.y, place.z); }
};

// ---------------------------------------------------------------- how each record is laid out

static void Fields(auto& f, Coord& coord) { f(coord.Position, coord.Angle); }
static void Fields(auto& f, UnitProperty& unit) {
  f(unit.Id, unit.HP, unit.AntiInterference, unit.InterferMissileAngle, unit.InterferLockSpeed,
    unit.InterferLockDistance, unit.ArmorRecoverPerSec);
}
static void Fields(auto& f, PlaneProperty& plane) {
  // The cast chooses the overload for the base; without it this function would call itself
  // forever. The bytes of a plane therefore begin with those of a UnitProperty.
  Fields(f, static_cast<UnitProperty&>(plane));
  f(plane.MaxSpeed, plane.NormalSpeed, plane.MinSpeed, plane.RotateSpeed, plane.MaxEnergy, plane.EnergyAddPerSec,
    plane.MotionConsumeReduce, plane.DamageReduce, plane.DFMFollowTime, plane.DFMFollowAngle, plane.DFMMissileAngleAdd,
    plane.CoatId);
}
static void Fields(auto& f, MissileProperty& missile) {
  f(missile.Id, missile.Damage, missile.ColliderSize, missile.Speed, missile.SpeedUp, missile.LockTime,
    missile.LockDistance, missile.LiveTime, missile.MaxRotateAngle, missile.TraceAbility, missile.X2DamageProbability,
    missile.Count, missile.MissileBurnDamage, missile.ReloadTime, missile.TargetType);
  // Goes out as 0 and is dropped on reading, but it keeps the record at the length the others
  // expect.
  int unused = 0;  // other clients and the server send a number here, too
  f(unused);
}
static void Fields(auto& f, CannonProperty& cannon) {
  f(cannon.Id, cannon.Damage, cannon.Distance, cannon.ColliderSize, cannon.Speed, cannon.CannonPierceDamage,
    cannon.Count, cannon.HotTime, cannon.ColdTime, cannon.SparkInterval);
}
static void Fields(auto& f, DecoyProperty& decoy) {
  f(decoy.Id, decoy.Count, decoy.ColdTime, decoy.Sustain, decoy.Effect);
}
static void Fields(auto& f, BattleFlag& flag) { f(flag.camp, flag.flagStatus, flag.hashCode, flag.position); }
static void Fields(auto& f, BattleFlagBase& base) { f(base.camp, base.position); }

// ---------------------------------------------------------------- registration

template <class T>
static std::string Write(const T& record) {
  FieldWriter writer;
  // Fields takes its record by plain reference because a reader has to fill it, hence the cast for
  // writing.
  Fields(writer, const_cast<T&>(record));  // a writer changes nothing
  return writer.Bytes;
}
template <class T>
static Ref<T> Read(std::string_view bytes) {
  FieldReader reader{bytes};
  const auto record = New<T>();
  // The record is filled in place, in the order in which Write put the fields down.
  Fields(reader, *record);
  return record;
}

void CoordType::Register() { RegisterRecord<Coord>('D', Write, Read); }
// Each letter marks one kind of record, and CoordType already uses D, so a new record needs a
// letter of its own.
void CustomTypes::Register() {
  RegisterRecord<UnitProperty>('B', Write, Read);
  RegisterRecord<PlaneProperty>('F', Write, Read);
  RegisterRecord<MissileProperty>('M', Write, Read);
  RegisterRecord<CannonProperty>('K', Write, Read);
  RegisterRecord<DecoyProperty>('I', Write, Read);
  RegisterRecord<BattleFlag>('H', Write, Read);
  RegisterRecord<BattleFlagBase>('J', Write, Read);
}
