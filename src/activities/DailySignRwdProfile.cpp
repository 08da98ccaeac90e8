#include "activities/DailySignRwdProfile.h"

#include "activities/OAProfile.h"
#include "activities/data/events/DailySignRwdCfgData.h"
#include "config/CfgDataCollection.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using Tarn::TimeManager;

static const DailySignRwdCfgData& Table() { return *CfgDataCollection::GetDailySignRwdCfgData(); }

void DailySignRwdProfile::LoadProfile(const Dictionary& record) {
  _receivedDay = record.GetInt("day");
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

void DailySignRwdProfile::ReceiveDailySignRwd(int dayIdx) {
  const std::string reward = Table().GetDailyReward(_scheme, dayIdx - 1);
  const auto planeId = ChestRewardResponseItem::PlaneOf(reward.substr(0, reward.find(':')));
  const bool isConvert = planeId && ProfileMgr::PlaneProfile()->ContainsPlane(*planeId);
  _receivedDay = dayIdx;
  _lastReceiveTime = TimeManager::Inst()->ServerTimestamp();
  Client::Request("ReceiveDailySignRwd", {dayIdx}).Then([=, scheme = _scheme](const JsonRPCResult& result) {
    if (result.Success()) {
      ShowReward(reward, dayIdx, scheme, isConvert);
    } else {
      ProfileMgr::OAProfile()->Restore();
      Messenger::Broadcast("UserProfileUpdated");
    }
  });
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

void DailySignRwdProfile::ShowReward(const std::string& reward, int dayIdx, int scheme, bool isConvert) {
  const auto rewards = ChestRewardResponseItem::Parse(reward);
  if (rewards.empty()) return;
  const auto& [resId, amount, extra, extraMsg] = rewards.front();
  if (const auto planeId = ChestRewardResponseItem::PlaneOf(resId)) {
    Han::NotifyNewPlaneParticleReady(*planeId, isConvert);
  }
  PageMgr::ShowPopPage("PopPage_ShowReward",
                       PageParam::Hash("rewardList", rewards, "detail", "每日签到", "Convert", isConvert));
  const std::string format = ReportFormat(resId);
  GA::GameAnalysis::GA_DailySign(ResCost(format.empty() ? "none" : resId, amount), Format(format, dayIdx, amount),
                                 dayIdx, scheme == 0);
}
