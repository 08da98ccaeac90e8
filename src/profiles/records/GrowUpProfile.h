#pragma once
#include <vector>

#include "server/player/JsonProfile.h"

enum class GrowUpPointStatus;

/// Which milestones' rewards the player has taken.
class GrowUpProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "GrowUp";

  /// Locked, too, when this level has no milestone.
  GrowUpPointStatus GetGrowUpPointStatus(int level) const;
  void ReceiveGrowUpPointReward(int level);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::vector<int> _received;  // levels
};
