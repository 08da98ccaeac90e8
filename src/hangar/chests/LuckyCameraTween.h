#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

class ViewControl;

/// Moves the camera before the lucky chests: it shakes when one lands, and comes near when one opens. Meanwhile the
/// player can't turn it.
class LuckyCameraTween : public Component {
 public:
  Ref<ViewControl> vc;
  float shakeDuration = 0.2f;
  glm::vec3 shakeRange{1, 0, 0};
  KeyCurve shakeEase{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
  float pushDuration = 1;
  glm::vec3 pushTo{7, 2.5f, -14};
  KeyCurve pushEase{{{0, 0, 1, 1}, {1, 1, 1, 1}}};

  void PlayShake();
  /// Afterwards the camera stays near, until the next chest falls.
  void PlayPush();
  bool IsShaking() const;
  bool IsPushing() const;
  void UpdateLocalEuler(glm::vec3 angles);

 private:
  void LetPlayerTurn(bool allowed);
  void Approach(glm::vec3 position);

  Tween shakeTween, pushTween;
};
