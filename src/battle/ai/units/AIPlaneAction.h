#pragma once
#include "battle/units/planes/MirrorPlaneAction.h"

class AIPlaneHierarchyKeeper;

/// A plane that a pilot of the game flies: it fires on his behalf.
class AIPlaneAction : public MirrorPlaneAction {
 public:
  int AiID = 0;
  int BindScore = 0;  // for whoever shoots it down

  void InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  float GetSpeed() override;
  /// Scales the plane's hit points, after the build.
  void SetHpScale(float hpScale);

  void CannonFireStart(float leftTime, float interval);
  void CannonFire();
  void CannonFireStop();
  void MissileFire(const Ref<::UnitManager>& targetUnitMnager);
  void DecoyFire();

 private:
  Ref<AIPlaneHierarchyKeeper> _keeper;
};
