#pragma once
#include "engine/type/Object.h"

/// What the player has achieved.
class AchievementProfile : public Object {
 public:
  void RefreshAchievement();
  static void Reset();
};
