#pragma once
#include "activities/NewbieEventProfile.h"

namespace Tarn {
enum class RewardTaskState;
}

/// The player's part in the fund for new players: see `GrowFundCfgData`. Tasks are known by their place.
class GrowFundProfile : public NewbieEventProfile {
 public:
  /// Without a record the event is over.
  void LoadProfile(const Dictionary& record);

  /// `currentVal` becomes the level that counts for it.
  Tarn::RewardTaskState GetTaskState(int taskId, int& currentVal);
  void ReceiveReward(int taskId);
  /// The player's level as it counts here: after the end it rises no more.
  int GetLevel();
  /// Whether the player has paid enough to get anything.
  bool AchieveRechargeTarget() const;
  float GetCurrentRechargeAmount() const;

 private:
  float _yuan = 0, _dollars = 0;
  int _received = 0;    // a bit for each task
  int _finalLevel = 0;  // when it ended; -1: that has yet to be noted
};
