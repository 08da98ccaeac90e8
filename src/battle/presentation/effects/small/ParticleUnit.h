#pragma once
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// An effect of the interface that pages play by its name: see `ParticleControllerUtil`.
class ParticleUnit : public Component {
 public:
  std::string unitName;
  int subIndex = 0;
  bool isUnique = true;  // it takes the place of an earlier one

  bool IsPlaying() const;
  /// From the beginning. False when it has no particles.
  bool Play();
  bool Stop();

  void Awake() override;
  void OnEnable() override;
  void OnDestroy() override;

 private:
  std::vector<Ref<ParticleSystem>> particles;
};
