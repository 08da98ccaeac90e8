#pragma once
#include "battle/ai/IAIPlaneEntity.h"

class UnitManager;

/// Lets a pilot think, and flies his plane ahead. Only one client, the room's master, does that for all.
class AIControl : public Component {
 public:
  Ref<AIPlaneAction> PlaneAction;
  Ref<::UnitManager> UnitManager;
  /// The pilot; none before the first build.
  Ref<IAIPlaneEntity> iEntity;

  /// Each life begins with a new pilot.
  void InitOnBuild();
  void InitAiEntity(int aiID);
  void ClearEntity();
  float GetCurrentSpeed() const;

  void Validate() override;
  void Awake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  void OnApplyDamage(int sufferHashCode, int attackerHashCode);
};
