#pragma once
#include <string>
#include <vector>

#include "config/TextCfgData.h"

/// What the player gets day after day for coming: one scheme after the other, each with a reward for each of its days.
class DailySignRwdCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "dailySignRwd"; }

  /// Like "gold:100". For a scheme outside, the nearest one counts; empty when there is none.
  const std::vector<std::string>& GetRewardsWithScheme(int schemeIdx) const;
  /// Days count from 0; empty for one outside.
  std::string GetDailyReward(int schemeIdx, int rewardIdx) const;
  /// The nearest scheme that there is; -1 without any.
  int VerifySchemeIdx(int schemeIdx) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<std::vector<std::string>> _schemes;
};
