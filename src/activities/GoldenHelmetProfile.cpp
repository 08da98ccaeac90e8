#include "activities/GoldenHelmetProfile.h"

#include "activities/data/events/GoldenHelmetCfgData.h"
#include "config/CfgDataCollection.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "ui/pages/PageMgr.h"

void GoldenHelmetProfile::Load(const std::string& jsonContent) {
  const Value record = Json::Parse(jsonContent);
  _seasonId = record.Entries().GetInt("id");
  _currentScore = record.Entries().GetInt("sc");
  _ticket = record.Entries().GetInt("ti");
  _tasks = ReadNumbered<int>(record["task"]);
  _received = ReadNumbered<int>(record["recLev"]);
}

int GoldenHelmetProfile::GetTaskTargetAmount(int taskId) const { return Find(_tasks, taskId); }

void GoldenHelmetProfile::PurchaseGoldenHelmetLevel(int levels) {
  const ResCost price("diamond", levels * CfgDataCollection::GetGoldenHelmetCfgData()->DiamondPerLev);
  const auto call = ResHelper::RequestPurchase("PurchaseGoldenHelmetLevel", {levels});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    PageMgr::Hide("PopPage_BuyHelmetLevel");
    GA::GameAnalysis::GA_PurchaseGoldhHelmetLevel(price);
  });
}

bool GoldenHelmetProfile::IsReceived(int level, Row row) const { return Find(_received, level) & row; }
bool GoldenHelmetProfile::IsReceivedPlatinumReward(int level) const {
  return IsReceived(level, Platinum) || CfgDataCollection::GetGoldenHelmetCfgData()->GetPlatinumRwd(level).empty();
}
bool GoldenHelmetProfile::IsReceivedGoldenReward(int level) const {
  return IsReceived(level, Golden) || CfgDataCollection::GetGoldenHelmetCfgData()->GetGoldenRwd(level).empty();
}
