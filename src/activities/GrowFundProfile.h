#pragma once
#include "engine/type/Value.h"

namespace Tarn {
enum class RewardTaskState;
}

/// The player's part in the fund for new players: see `GrowFundCfgData`. Tasks are known by their place.
class GrowFundProfile : public Object {
 public:
  /// Without a record it is over.
  void LoadProfile(const Dictionary& record);

  double RegisterTime = 0;  // of the player, in seconds since 1970
  bool IsOutOfDate() const;

  Tarn::RewardTaskState GetTaskState(int taskId);
  void ReceiveReward(int taskId);
  /// The one that counts: after the end he rises no more.
  int GetLevel();
  /// He has paid enough to get anything.
  bool AchieveRechargeTarget() const;
  float GetCurrentRechargeAmount() const;

 private:
  double _end = 0;
  float _yuan = 0, _dollars = 0;
  int _received = 0;    // a bit for each task
  int _finalLevel = 0;  // when it ended; -1: that has yet to be noted
};
