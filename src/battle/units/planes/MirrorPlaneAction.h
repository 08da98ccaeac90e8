#pragma once
#include "battle/units/planes/PlaneActionBase.h"

class PlaneSmokeControl;
namespace Tarn {
class PlaneHierarchyKeeper;
}

/// A plane that somebody else flies: another player, or a pilot of the game.
class MirrorPlaneAction : public PlaneActionBase {
 public:
  /// A missile that has left is missing below the wing for so long.
  float MissileModeDisappearTime = 1;

  void InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  void Update() override;

  glm::vec3 GetMissileFirePosition(int weaponId, bool isLeft) override;
  /// Measured by its way; a plane that stands counts as cruising.
  float GetSpeed() override;

  void HidePlaneSmoke();
  void DecoyFire(const DictionaryRef& parameters);
  void ReleaseColorSmoke(const DictionaryRef& parameters);

 private:
  void MeasureSpeed();
  void ShowDamage();

  static constexpr float MeasureSpeedInterval = 0.1f;

  Ref<PlaneSmokeControl> _planeSmokeControl;
  Ref<Tarn::PlaneHierarchyKeeper> _planeHierarchyKeeper;
  float _smokeThresholdHP = 0;
  float _nowSpeed = 0;
  double _lastMeasureSpeedTime = 0;
  glm::vec3 _lastPosition{0};
};
