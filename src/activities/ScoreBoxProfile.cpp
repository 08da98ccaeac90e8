#include "activities/ScoreBoxProfile.h"

#include "config/CfgDataCollection.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "platform/GameAnalysis.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using Tarn::TimeManager;

void ScoreBoxProfile::Load(const std::string& jsonContent) {
  _boxes.clear();
  const Value record = Json::Parse(jsonContent);
  _lastRefresh = TimeManager::CheckTime(record.Entries().GetDouble("tm"));
  Score = record.Entries().GetInt("sc");
  for (const auto& [id, box] : ReadNumbered<Dictionary>(record["box"])) {
    if (CfgDataCollection::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(id)) _boxes.push_back({id, box.GetInt("rcv")});
  }
}

std::optional<ScoreBoxRecordDetail> ScoreBoxProfile::GetScoreBoxWithId(int boxId) const {
  const auto box = std::ranges::find(_boxes, boxId, &ScoreBoxRecordDetail::id);
  return box == _boxes.end() ? std::nullopt : std::optional(*box);
}
double ScoreBoxProfile::TimeToNextRefresh() const { return TimeManager::Inst()->SecondsToDayAfter(_lastRefresh); }

static void ShowReward(const std::string& reward) {
  if (!PageMgr::IsPageActice("Task_DailyPage")) return;
  const auto rewards = ChestRewardResponseItem::Parse(reward);
  for (const auto& item : rewards) GA::GameAnalysis::GiveData(item.resId, item.amount, "每日任务活跃度宝箱奖励");
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
}

void ScoreBoxProfile::ReceiveScoreBoxReward(int boxId) {
  const auto box = GetScoreBoxWithId(boxId);
  const auto row = CfgDataCollection::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(boxId);
  if (!box || box->recieve != 0 || !row || Score < row->score) return;
  const auto call = Client::Request("ReceiveScoreBox", {boxId});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    ShowReward(row->reward);
    GA::GameAnalysis::GA_BoxSupply(boxId);
  });
}
