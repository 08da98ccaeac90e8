#pragma once
#include "battle/units/planes/PlaneHierarchyKeeper.h"

class AIControl;
class TrailRender;

/// The keeper of every plane but the player's.
class AIPlaneHierarchyKeeper : public Tarn::PlaneHierarchyKeeper {
 public:
  Ref<AIControl> Control;

  void SetUp(int planeId, int missileId, int missileGrId, const Ref<::PlanePrefabHierarchyKeeper>& keeper);
  /// A plane on autopilot has no trails.
  void SetAutoPilot(bool isAutoPilot);

  void Validate() override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  void Update() override;

 private:
  static constexpr float VolumeDistanceLimit = 640'000;  // squared

  std::vector<Ref<TrailRender>> _trailRenders;
  float _originalVolume = -1;  // not yet known
};
