/*
 * Holds the sign-in rewards as a list of schemes, each a list of reward texts, and looks them up
 * by position.
 */
#include "config/events/DailySignRwdCfgData.h"

#include "config/CfgRows.h"

void DailySignRwdCfgData::Load(const std::string& cfgDataContent) {
  _schemes.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([this](const Value& scheme) {
    auto& rewards = _schemes.emplace_back();
    for (const Value& reward : scheme.Items()) rewards.push_back(reward.Text());
  });
}

int DailySignRwdCfgData::VerifySchemeIdx(int schemeIdx) const {
  // The upper bound is applied last, so an empty list gives -1. With 3 schemes, 7 becomes 2 and -4
  // becomes 0.
  return std::min(std::max(schemeIdx, 0), static_cast<int>(_schemes.size()) - 1);
}
const std::vector<std::string>& DailySignRwdCfgData::GetRewardsWithScheme(int schemeIdx) const {
  // Lives as long as the program, so the returned reference stays valid.
  static const std::vector<std::string> none;
  return _schemes.empty() ? none : _schemes[VerifySchemeIdx(schemeIdx)];
}
std::string DailySignRwdCfgData::GetDailyReward(int schemeIdx, int rewardIdx) const {
  const auto& rewards = GetRewardsWithScheme(schemeIdx);
  return rewardIdx < 0 || rewardIdx >= std::ssize(rewards) ? "" : rewards[rewardIdx];
}
