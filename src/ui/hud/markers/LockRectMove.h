#pragma once
#include "engine/object/SceneObject.h"

class Image;

/// Closes the frame of a lock around its target: it comes from beyond the screen, turns and becomes visible.
class LockRectMove : public Component {
 public:
  float startEulerZ = -120;
  float startAlpha = 0;
  glm::vec3 endAnchorPos{0, 11, 0};

  /// Takes `time` seconds; later locks of the same mark take as long as its first one.
  void StartMove(float time);
  /// Jumps to the end.
  void ResetToNormal();

  void Update() override;

 private:
  void Show(float share);

  float _duration = 0, _passed = 0;
  bool _isMoving = false;
  glm::vec3 _from{0};
  float _startScale = 1;
};
