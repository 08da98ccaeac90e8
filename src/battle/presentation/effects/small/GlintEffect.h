#pragma once
#include "engine/object/SceneObject.h"

class Renderer;

/// Lets a model glow brighter and darker, in a colour's hue.
class GlintEffect : public Component {
 public:
  ::Color color{0.23921569f, 0.8862745f, 0, 1};
  float minBrightness = 0, maxBrightness = 0.5f;
  float rate = 1;  // how often in a second it goes from one to the other
  bool isGlinting = false;
  bool _autoStart = false;

  void StartGlinting();
  void StopGlinting();

  /// Puts numbers right that make no sense.
  void Validate() override;
  void OnEnable() override;

 private:
  Routine IEGlinting();

  Ref<Renderer> _renderer;
  TaskHandle _glinting;
};
