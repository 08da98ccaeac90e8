#pragma once
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

/// Plays the tween animations of its object and of those below as one, instead of each by itself.
class TweenGroupManager : public Component {
 public:
  /// Whether they play one after the other, or all together.
  bool inQueue = false;
  /// Destroys the object at the end.
  bool autoDestroy = false;
  /// Runs once.
  Action<> onComplete;

  void Awake() override;
  void Init();
  void Play();
  void Pause();
  void Kill(bool complete);

 private:
  void Finish();

  Sequence sequence;
};
