#pragma once
#include "battle/units/MirrorActionBase.h"

class VirtualBarrel;
namespace Tarn {
class BatteryHierarchyKeeper;
}

/// Defends a base or a warship: it aims at the nearest enemy that it sees. This runs only on the client that decides
/// for the game's own units; the others repeat its shots.
class BatteryActionBase : public MirrorActionBase {
 public:
  Ref<Tarn::BatteryHierarchyKeeper> BatteryHierarchyKeeper;
  Ref<::VirtualBarrel> VirtualBarrel;

  void Awake() override;
  void InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  /// Every few seconds: a hill may have come in between.
  virtual void CheckObstacleBetweenTarget();

 protected:
  /// How far it reaches.
  virtual float Range() const = 0;

  bool IsOnDuty() const;
  /// The object of the nearest enemy's unit. Scripts that choose another target answer with its object, too.
  Ref<SceneObject> SearchNearestTarget() const;
  /// The unit of that object.
  Ref<::UnitManager> FindTarget() const;
  /// Looks beyond the target, too, as far as the battery reaches.
  bool HasObstacle(const Ref<::UnitManager>& unit) const;
  bool IsInRange(const Ref<::UnitManager>& unit) const;

  static glm::vec3 PlaceOf(const Ref<::UnitManager>& unit);
  /// A random time, from half of `seconds` to half as long again.
  static float Vary(float seconds);

  Ref<::UnitManager> target;
};
