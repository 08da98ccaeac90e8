#pragma once
#include "engine/object/SceneObject.h"

class PlayerPlaneAction;

/// Takes the energy that speeding up needs.
class EnergyProviderTR {
 public:
  void Init(const SceneObject& player);
  /// For one frame; false when there is none left.
  bool ReduceEnergy();

 private:
  Ref<PlayerPlaneAction> _playerPlaneAction;
};
