#pragma once
#include <string>

#include "battle/flow/Camp.h"
#include "battle/units/DamageSource.h"
#include "battle/units/UnitType.h"
#include "engine/object/SceneObject.h"

class MissileTarget;
class UnitActionBase;
namespace Tarn {
class UnitHierarchyKeeper;
}

/// A unit of the battle: who it is, and what the rest of the game asks of it. Its action decides what it does, its
/// keeper what is seen of it. Records have `CloudMsgKey` as keys.
class UnitManager : public Component {
 public:
  Ref<UnitActionBase> Action;
  std::string NickName;
  ::Camp Camp = ::Camp::Null;
  int HashCode = 0;  // its name in all battle messages
  Tarn::UnitManType UnitManType = Tarn::UnitManType::Player;
  Tarn::UnitType UnitType = Tarn::UnitType::Plane;
  int UnitFlag = 0;  // its role
  Ref<Tarn::UnitHierarchyKeeper> Keeper;
  bool CaptureFlag = false;  // it carries a flag
  Ref<MissileTarget> targetManager;

  /// It is the plane of this client's player.
  bool IsMyself() const;
  bool IsCurrentPlayer() const;
  /// No player flies it.
  bool IsVirtual() const;
  /// Another client decides what it does.
  bool IsMirror() const;
  bool IsAlive() const;
  bool IsBattery() const;
  /// The leader of an enemy wave, with a name of his own.
  bool IsBoss() const;

  // ---- the unit's whole object, and its model, which may be at another place
  Ref<SceneObject> Root() const;
  Ref<SceneObject> Model() const;

  // ---- birth, death and return
  void InitUnitManager(const DictionaryRef& parameters);
  void BuildUnit(const DictionaryRef& parameters);
  /// It returns after it was shot down.
  void RebuildUnit(const DictionaryRef& parameters);
  void DestroyUnit(const DictionaryRef& parameters = nullptr);
  void ResetUnit();
  void UpdateUnitData(const DictionaryRef& data);
  /// `damageReduce` becomes what the unit has absorbed.
  void ApplyDamage(int attackerHashCode, float damage, DamageSource damageSource, float& damageReduce);

  // ---- repeats here what the unit does on the client that decides
  void CannonFire(const DictionaryRef& parameters);
  void MissileFire(const DictionaryRef& parameters);
  void DecoyFire(const DictionaryRef& parameters);
  void ReleaseColorSmoke(const DictionaryRef& parameters);

  /// 0 for what doesn't fly.
  float GetSpeed() const;
  bool IsSpeedUp() const;

  void Validate() override;

 private:
  void Build(const DictionaryRef& parameters, bool revive);
  void AddAction();

  bool _isDestroy = false;
};
