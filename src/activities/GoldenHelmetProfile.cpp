#include "activities/GoldenHelmetProfile.h"

#include "activities/ClaimedReward.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "text/LanguageManager.h"
#include "ui/activities/pass/Helmet_RewardPage.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using TarnGUI::Helmet_RewardPage, TarnGUI::MainPage;

static const GoldenHelmetCfgData& Table() { return *CfgDataCollection::Get<GoldenHelmetCfgData>(); }

void GoldenHelmetProfile::Load(const std::string& jsonContent) {
  const Value record = Json::Parse(jsonContent);
  const int id = record.Entries().GetInt("id");
  if (std::exchange(_recordId, id) != id) _seasonId = id;
  _currentScore = record.Entries().GetInt("sc");
  _ticket = record.Entries().GetInt("ti");
  _tasks = ReadNumbered<int>(record["task"]);
  _received = ReadNumbered<int>(record["recLev"]);
}

int GoldenHelmetProfile::GetTaskTargetAmount(int taskId) const { return Find(_tasks, taskId); }

static Ref<GoldenHelmetSeason> PresentSeason() {
  return Table().GetSeasonAtGivenTime(Tarn::TimeManager::Inst()->ServerTimestamp());
}
/// True between two seasons, too: then all that was earned can still be claimed.
bool GoldenHelmetProfile::IsOfPresentSeason() const {
  const auto season = PresentSeason();
  return !season || season->id == _seasonId;
}
void GoldenHelmetProfile::TryRefreshSeason() {
  if (Clock::Real() < _nextCall || IsOfPresentSeason()) return;
  _nextCall = INFINITY;
  AsyncJsonRPC::Request("TryRefreshGoldenHelmet").Then([self = Ref(this)](const JsonRPCResult& result) {
    const bool isAnswered = !Client::IsUnanswered(result.Code());
    if (isAnswered) self->_pause.Reset();
    self->_nextCall = Clock::Real() + self->_pause.Next();
    // Some servers keep the old record: the player goes on with that in the new season.
    const auto season = PresentSeason();
    if (season && isAnswered) self->_seasonId = season->id;
  });
}

void GoldenHelmetProfile::ReceiveGoldenHelmetTaskScore(int taskId) {
  if (!IsOfPresentSeason()) return TryRefreshSeason();
  const auto call = Client::Request("ReceiveGoldenHelmetTaskScore", {taskId});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    const auto task = Table().GetTask(taskId);
    if (!task || !PageMgr::IsPageActice("Helmet_TaskPage")) return;
    const std::vector<ChestRewardResponseItem> rewards{{.resId = "helmetScore", .amount = task->score}};
    PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
  });
}

// ---------------------------------------------------------------- what diamonds buy

Ref<GoldenHelmetCfgTicket> GoldenHelmetProfile::TicketForSale(int ticketId) const {
  return Table().GetTicketAt(ticketId, Table().GetLevel(_currentScore));
}

void GoldenHelmetProfile::PurchaseGoldenHelmetTicket(int ticketId) {
  const auto ticket = TicketForSale(ticketId);
  StoredSettings::Set(Helmet_RewardPage::UnlockKey, 1);
  ResHelper::RequestPurchase("PurchaseGoldenHelmetTicket", {ticketId}).Then([=](const JsonRPCResult& result) {
    if (!result.Success()) return StoredSettings::Set(Helmet_RewardPage::UnlockKey, 0);
    if (PageMgr::IsPageActice("Helmet_RewardPage")) TipsMar::Create(LanguageManager::GetValue("UnlockGoldVersion"));
    GA::GameAnalysis::GA_PurchaseGoldHelmet(ticketId, ticket ? ticket->price : 0);
  });
}

void GoldenHelmetProfile::PurchaseGoldenHelmetLevel(int levels) {
  const ResCost price("diamond", levels * Table().DiamondPerLev);
  const auto call = ResHelper::RequestPurchase("PurchaseGoldenHelmetLevel", {levels});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    PageMgr::Hide("PopPage_BuyHelmetLevel");
    GA::GameAnalysis::GA_PurchaseGoldhHelmetLevel(price);
  });
}

// ---------------------------------------------------------------- rewards of levels

bool GoldenHelmetProfile::IsReceived(int level, Row row) const { return Find(_received, level) & row; }
bool GoldenHelmetProfile::IsReceivedPlatinumReward(int level) const {
  return IsReceived(level, Platinum) || Table().GetPlatinumRwd(level).empty();
}
bool GoldenHelmetProfile::IsReceivedGoldenReward(int level) const {
  return IsReceived(level, Golden) || Table().GetGoldenRwd(level).empty();
}

/// A coat is shown in the hangar, too.
static void RecordCoat(const ChestRewardResponseItem& reward) {
  const auto coat = ChestRewardResponseItem::CoatOf(reward.resId);
  if (coat && reward.extra == 0) MainPage::RecordNewCoat(*coat);
}

static void Report(bool isGolden, int level, const ChestRewardResponseItem& reward) {
  static constexpr std::pair<std::string_view, const char*> money[] = {{"diamond", "钻"},
                                                                       {"gold", "金币"},
                                                                       {"darkCrystal", "个黑暗能量水晶"},
                                                                       {"powerFragment", "个黑暗能量颗粒"},
                                                                       {"powerShard", "个能量碎片"},
                                                                       {"powerCrystal", "个能量水晶"},
                                                                       {"keyC", "把钥匙"}};
  const auto* unit = std::ranges::find(money, reward.resId, &std::pair<std::string_view, const char*>::first);
  const std::string row = isGolden ? "黄金版" : "白银版";
  if (unit != std::end(money)) {
    GA::GameAnalysis::GiveData(reward.resId, reward.amount,
                               Format("金头盔任务奖励{0}{1}级-{2}{3}", row, level, reward.amount, unit->second));
  }
  GA::GameAnalysis::RecordGoldHelmet(row + "金头盔任务", Format("领取{0}级", level));
}

std::string GoldenHelmetProfile::RewardOf(int level, Row row) const {
  if (row == Platinum) return Table().GetPlatinumRwd(level);
  return Table().GetSeasonRwd(level, _seasonId, [&](const std::string& resId) {
    return !IsReceived(level, Golden) && ClaimedReward::IsOwned(resId);
  });
}

void GoldenHelmetProfile::ReceiveReward(int level, Row row, const char* call) {
  if (!IsOfPresentSeason()) return TryRefreshSeason();
  const int before = Find(_received, level);
  const ClaimedReward reward(RewardOf(level, row));
  _received[level] = before | row;
  Client::Request(call, {level}).Then([=, self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) {
      self->_received[level] = before;
      return;
    }
    const auto page = FindOpenPage<Helmet_RewardPage>();
    if (!page || reward.Items.empty()) return;
    Report(row == Golden, level, reward.Items[0]);
    reward.Show();
    RecordCoat(reward.Items[0]);
    page->newReceiveDic = {{level, row}};
  });
}
void GoldenHelmetProfile::ReceivePlatinumReward(int level) {
  if (!IsReceivedPlatinumReward(level)) ReceiveReward(level, Platinum, "ReceiveGoldenHelmetPlatinumReward");
}
void GoldenHelmetProfile::ReceiveGoldenReward(int level) {
  if (!IsReceivedGoldenReward(level)) ReceiveReward(level, Golden, "ReceiveGoldenHelmetGoldenReward");
}

void GoldenHelmetProfile::ReceiveAllLevelReward() {
  if (!IsOfPresentSeason()) return TryRefreshSeason();
  const int open = _ticket > 0 ? Platinum | Golden : Platinum;
  const auto before = _received;
  std::map<int, int> fresh;  // what this adds, by level
  std::vector<ChestRewardResponseItem> items;
  for (int level = 1; level <= Table().GetLevel(_currentScore); level++) {
    const int added = open & ~Find(_received, level);
    for (const Row row : {Platinum, Golden}) {
      if (!(added & row)) continue;
      std::ranges::copy(ChestRewardResponseItem::Parse(RewardOf(level, row)), std::back_inserter(items));
    }
    if (added) fresh[level] = added;
    _received[level] |= open;
  }
  const ClaimedReward reward(items);
  Client::Request("ReceiveAllGoldenHelmetLevReward").Then([=, self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) {
      self->_received = before;
      return;
    }
    const auto page = FindPage<Helmet_RewardPage>();
    reward.Show("运营活动", false);
    for (const auto& item : reward.Items) RecordCoat(item);
    if (page && page->Shown) page->newReceiveDic = fresh;
  });
}
