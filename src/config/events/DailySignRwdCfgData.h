#pragma once
#include <string>
#include <vector>

#include "config/TextCfgData.h"

/// What the player gets day after day for coming: one scheme after the other, each with a reward for each of its days.
class DailySignRwdCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "dailySignRwd"; }

  /// A scheme's rewards, like "gold:100". For an unknown scheme the nearest one counts; empty when there is none.
  const std::vector<std::string>& GetRewardsWithScheme(int schemeIdx) const;
  /// The reward of a day. Days count from 0; empty for a day that the scheme doesn't have.
  std::string GetDailyReward(int schemeIdx, int rewardIdx) const;
  /// The scheme itself, or the nearest one that there is; -1 without any.
  int VerifySchemeIdx(int schemeIdx) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<std::vector<std::string>> _schemes;
};
