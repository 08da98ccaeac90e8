#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// The burst that greets a new plane on the stand.
class NewPlaneParticleController : public Component {
 public:
  /// The next `Play` shows a burst.
  bool Ready = false;
  /// By default those below the object.
  std::vector<Ref<ParticleSystem>> particles;

  /// Does nothing unless the main page is open.
  void Play();
  bool IsPlaying() const;
  void Stop();
};
