#pragma once
#include "battle/units/bridges/OffensiveUnitBridge.h"

class AIPlaneHierarchyKeeper;

/// A plane that this player doesn't fly.
class PlaneBridge : public OffensiveUnitBridge {
 public:
  PlaneBridge(const Ref<Unit>& planeAgent, const Ref<Tarn::UnitHierarchyKeeper>& keeper);

  void DecoyFire(const DictionaryRef& parameters);
  void ReleaseColorSmoke(const DictionaryRef& parameters);
  void SetAutoPilot(bool isAutoPilot);

  // ---- what its state tells the others
  virtual bool IsAerobatic();
  virtual bool IsSpeedUp();
  virtual bool IsAutoPilot();
  virtual bool IsEnterAnim();

 private:
  const Ref<AIPlaneHierarchyKeeper> _planeHierarchyKeeper;
};
