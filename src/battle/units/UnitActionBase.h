#pragma once
#include "battle/units/DamageSource.h"
#include "engine/object/SceneObject.h"

class UnitManager;
namespace Tarn {
class UnitHierarchyKeeper;
class UnitProperty;
}  // namespace Tarn

/// What a unit does, and the hit points that it has left.
class UnitActionBase : public Component {
 public:
  int LifeCount = 0;  // with none left it doesn't return
  float HP = 0;       // may fall below 0
  Ref<Tarn::UnitHierarchyKeeper> Keeper;
  Ref<::UnitManager> UnitManager;
  Ref<Tarn::UnitProperty> UnitProperty;
  int LastAttackHashCode = 0;

  virtual void InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters);
  virtual void UpdateUnitData(const DictionaryRef& data);
  virtual void BuildUnit(const DictionaryRef& parameters, bool revive);
  virtual void DestroyUnit();
  virtual void ApplyDamage(int attackerHashCode, float damage, DamageSource damageSource, float& damageReduce);

  bool IsAlive() const;
  /// False for a unit that was shot down before this client came to the battle: it was never built here.
  bool HasLived() const;
  /// The unit's player has left the battle: then the room's server sets the hit points to the lowest integer.
  bool HasGivenUp() const;
  /// Seconds until it returns. Each reading takes off the present frame: ask once a frame.
  float ReviveLeftTime();
  void SetReviveLeftTime(float seconds);
  float OriginalHp() const;
  /// The share of the hit points that is left, 0 to 1. It is never 0 while the unit lives.
  float GetHpProgress() const;

 private:
  float _reviveLeftTime = 0;
};
