#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;
enum class AerobaticType;

/// Vapour over a wing while the plane climbs out or rolls back.
class WingAirflow : public Component {
 public:
  std::vector<Ref<ParticleSystem>> particleSystemArr;

  void OnEnable() override;

 private:
  void OnStartAerobatic(AerobaticType type);
  Routine Blow(float seconds);
  void StopAll();
};
