#pragma once
#include "engine/object/SceneObject.h"

/// Flies the player's plane into the picture at each of its starts.
class EnterAnimMgr : public Component {
 public:
  /// None outside of battles.
  static Ref<EnterAnimMgr> Inst();
  static bool IsAnimPlaying();
  /// Seconds of game time since it began.
  float PlayedTime() const;
};
