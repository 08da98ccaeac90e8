/*
 * Tracks which level milestones have been paid out and claims further ones from the server. The
 * status joins three sources: the configured milestones, the player's level and the list of taken
 * levels that Load rebuilds. A claim starts from that status and extends the list once the server
 * agrees.
 */
#include "profiles/records/GrowUpProfile.h"

#include "config/CfgDataCollection.h"
#include "config/tasks/GrowUpCfgData.h"
#include "engine/asset/Json.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/UserProfile.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

void GrowUpProfile::Load(const std::string& jsonContent) {
  _received.clear();
  const Value levels = Json::Parse(jsonContent);
  for (const Value& level : levels.Items()) {
    if (const int read = level.To(0); read > 0) _received.push_back(read);
  }
}

GrowUpPointStatus GrowUpProfile::GetGrowUpPointStatus(int level) const {
  const auto point = CfgDataCollection::Get<GrowUpCfgData>()->GetGrowUpPoint(level);
  // Checked before the list, so even a level in _received reads as locked while the player is
  // below it.
  if (!point || UserProfile::Inst()->Level < level) return GrowUpPointStatus::Lock;
  return std::ranges::count(_received, level) ? GrowUpPointStatus::Recieved : GrowUpPointStatus::Achieve;
}

static void ShowReward(int level) {
  const auto point = CfgDataCollection::Get<GrowUpCfgData>()->GetGrowUpPoint(level);
  // The milestone exists, since a claim has passed the status check before it gets here.
  const auto rewards = ChestRewardResponseItem::Parse(point->reward);
  if (rewards.empty() || !PageMgr::IsPageActice("Task_GrowPage")) return;
  for (const auto& reward : rewards) {
    const bool isMoney = reward.resId == "diamond" || reward.resId == "gold";
    if (isMoney) GA::GameAnalysis::GiveData(reward.resId, reward.amount, "成长历程奖励");
  }
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
}

void GrowUpProfile::ReceiveGrowUpPointReward(int level) {
  if (GetGrowUpPointStatus(level) != GrowUpPointStatus::Achieve) return;
  const auto call = Client::Request("ReceiveGrowUpPointReward", {level});
  // The captured reference keeps the profile alive until the answer. The level is noted only on
  // success, so a failed call leaves the reward claimable.
  AsyncJsonRPC::OnRequestSuccess(call, [=, self = Ref(this)](const JsonRPCResult&) {
    self->_received.push_back(level);
    ShowReward(level);
  });
}
