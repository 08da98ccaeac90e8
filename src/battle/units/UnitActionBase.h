#pragma once
#include "battle/units/DamageSource.h"
#include "engine/object/SceneObject.h"

class UnitManager;
namespace Tarn {
class UnitHierarchyKeeper;
class UnitProperty;
}  // namespace Tarn

/// What a unit does, and how much it still bears.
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
  /// Else it was shot down before the player came back to the battle.
  bool HasLived() const;
  /// Its player has left the battle: the room's server takes so much from him.
  bool HasGivenUp() const;
  /// Seconds until it returns. Each reading takes off the present frame: ask once a frame.
  float ReviveLeftTime();
  void SetReviveLeftTime(float seconds);
  float OriginalHp() const;
  /// 0 to 1. What still lives shows a little.
  float GetHpProgress() const;

 private:
  float _reviveLeftTime = 0;
};
