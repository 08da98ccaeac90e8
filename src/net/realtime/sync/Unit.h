#pragma once
#include <map>

#include "battle/flow/Camp.h"
#include "battle/units/FireLimits.h"
#include "battle/units/UnitType.h"
#include "config/places/Coord.h"
#include "engine/object/SceneObject.h"

class UnitBridge;

/// What the room's server has said of one unit.
class Unit : public Component {
 public:
  Unit();

  DictionaryRef ActorProperties;  // of the player who owns it
  Ref<UnitBridge> Bridge;         // none until the unit stands in the scene
  int ActorNr = -1;
  int HashCode = 0;
  ::Camp Camp = ::Camp::Null;
  float HP = 0;
  float TotalHP = 0;
  float TotalDamage = 0;
  std::map<uint8_t, int> KillsCount;  // by the victim's type
  int AssistCount = 0;
  int DieCount = 0;
  int DieTime = 0;
  Ref<::Coord> Coord;
  Tarn::UnitType UnitType = Tarn::UnitType::Plane;
  int LifeCount = 0;
  int TotalLifeCount = 0;
  DictionaryRef UnitData;  // every entry that still holds, with its last value
  FireLimits Limits;

  void Init(int actorNr, int hashCode, ::Camp camp, Tarn::UnitType unitType, const DictionaryRef& actorProperties);
  /// Takes over what a record says, unless a newer one was there first. A record with an entry of the wrong kind
  /// throws, and changes nothing.
  virtual void UpdateUnitData(const DictionaryRef& data);

  // ---- who flies it
  static bool IsVirtual(int actorNr);  // no player
  bool IsMyself() const;
  /// Another client flies it, and this one shows what it hears.
  bool IsMirror() const;
  static bool IsMaster();
  /// The number of this client in the room.
  static int RealtimePlayerId();

  bool IsAlive() const;
  float HPProgress() const;
  int KillCount() const;
  int KillPlaneCount() const;
  int KillBuildingCount() const;

 protected:
  /// Makes the unit's object and bridge out of `UnitData`.
  virtual Ref<UnitBridge> Build();

 private:
  /// Puts the unit into the scene once the landscape stands. Further calls do nothing then.
  Routine InitBoot();
  int KillsOf(Tarn::UnitType victim) const;

  int _coreDataSequence = 0;
};
