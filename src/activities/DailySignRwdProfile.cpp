#include "activities/DailySignRwdProfile.h"

#include "activities/ClaimedReward.h"
#include "activities/OAProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/DailySignRwdCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "platform/GameAnalysis.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"

using Tarn::TimeManager;

static const DailySignRwdCfgData& Table() { return *CfgDataCollection::Get<DailySignRwdCfgData>(); }

void DailySignRwdProfile::LoadProfile(const Dictionary& record) {
  _receivedDay = std::max(record.GetInt("day"), 0);
  _lastReceiveTime = TimeManager::CheckTime(record.GetDouble("tm"));
  _scheme = Table().VerifySchemeIdx(record.GetInt("sch"));
}

int DailySignRwdProfile::GetCurrentDayIdx(bool& canReceiveToday) const {
  const int days = static_cast<int>(Table().GetRewardsWithScheme(_scheme).size());
  canReceiveToday = _receivedDay < days && !TimeManager::Inst()->IsToday(_lastReceiveTime);
  return std::min(_receivedDay + canReceiveToday, days);
}

void DailySignRwdProfile::TryRefreshRefreshDailySignRwd() {
  const bool isFinished = _receivedDay >= std::ssize(Table().GetRewardsWithScheme(_scheme));
  if (isFinished && !TimeManager::Inst()->IsToday(_lastReceiveTime)) Client::Tell("RefreshDailySignRwd");
}

/// How reports name what the day gave; others than these are no money there.
static std::string ReportFormat(const std::string& resId) {
  static constexpr std::pair<std::string_view, const char*> formats[] = {{"diamond", "第{0}天-{1}钻"},
                                                                         {"gold", "第{0}天-{1}金币"},
                                                                         {"powerFragment", "第{0}天-{1}个"},
                                                                         {"powerShard", "第{0}天-{1}个能量碎片"},
                                                                         {"powerCrystal", "第{0}天-{1}个"}};
  const auto* format = std::ranges::find(formats, resId, &std::pair<std::string_view, const char*>::first);
  return format == std::end(formats) ? "" : format->second;
}
static void Report(const ChestRewardResponseItem& reward, int dayIdx, int scheme) {
  const std::string format = ReportFormat(reward.resId);
  GA::GameAnalysis::GA_DailySign(ResCost(format.empty() ? "none" : reward.resId, reward.amount),
                                 Format(format, dayIdx, reward.amount), dayIdx, scheme == 0);
}

void DailySignRwdProfile::ReceiveDailySignRwd(int dayIdx) {
  const ClaimedReward reward(Table().GetDailyReward(_scheme, dayIdx - 1));
  _receivedDay = dayIdx;
  _lastReceiveTime = TimeManager::Inst()->ServerTimestamp();
  Client::Request("ReceiveDailySignRwd", {dayIdx}).Then([=, scheme = _scheme](const JsonRPCResult& result) {
    if (!result.Success()) return ProfileMgr::Get<Tarn::OAProfile>()->Restore();
    if (reward.Items.empty()) return;
    reward.Show("每日签到");
    Report(reward.Items[0], dayIdx, scheme);
  });
}
