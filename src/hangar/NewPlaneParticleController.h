#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// The burst that greets a new plane on the stand.
class NewPlaneParticleController : public Component {
 public:
  /// For one burst.
  bool Ready = false;
  /// None are those below the object.
  std::vector<Ref<ParticleSystem>> particles;

  /// Only behind the main page.
  void Play();
  bool IsPlaying() const;
  void Stop();
};
