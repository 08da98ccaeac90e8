#pragma once
#include "engine/type/Object.h"
#include "server/JsonProfile.h"

/// What the player has achieved.
class AchievementProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  void RefreshAchievement();
  /// How many rewards wait.
  int GetWaitReceiveAchiCnt() const;
  static void Reset();
};
