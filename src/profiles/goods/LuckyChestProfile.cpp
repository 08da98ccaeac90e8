/*
 * Tracks the draws from each chest, works out what the next one costs, and carries a draw through
 * to its rewards. PurchaseLuckyChest asks IsFreeNow about the old record, moves the record on, and
 * then sends the request; the reply leads to a rewards page or to the shop page's failure handler.
 * IsFreeNow and IsHalfPriceNow read the same records, so they see a draw as soon as it is
 * requested.
 */
#include "profiles/goods/LuckyChestProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/LuckyChestCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileUtils.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"
#include "ui/shop/LuckyChestPage.h"

using GA::GameAnalysis, GA::GAHelper;
using TarnGUI::LuckyChestPage;

void LuckyChestProfile::Load(const std::string& jsonContent) {
  _records.clear();
  for (const auto& [id, record] : ReadNumbered<Dictionary>(Json::Parse(jsonContent))) {
    _records[id] = {Tarn::TimeManager::CheckTime(record.GetDouble("tm")), record.GetInt("cnt"), record.GetInt("tCnt")};
  }
}

// ---------------------------------------------------------------- what a draw costs

static double ServerTime() { return Tarn::TimeManager::Inst()->ServerTimestamp(); }

std::optional<LuckyChestRecordItem> LuckyChestProfile::GetRecordItem(int id) const {
  const auto record = _records.find(id);
  return record == _records.end() ? std::nullopt : std::optional(record->second);
}

bool LuckyChestProfile::IsFreeNow(int id, double& timeToNextFree) const {
  timeToNextFree = -1;
  const auto chest = CfgDataCollection::Get<LuckyChestCfgData>()->GetCfgItem(id);
  // A negative interval means that the chest has no free draws.
  if (!chest || chest->resetInterval < 0) return false;
  const auto record = GetRecordItem(id);
  if (!record) return true;
  // With an interval of 86400 and a period begun 80000 seconds ago, 6400 remain; after 90000 it is
  // -3600, and the draw is free.
  timeToNextFree = chest->resetInterval - (ServerTime() - record->resetStartTime);
  return timeToNextFree <= 0;
}
bool LuckyChestProfile::IsHalfPriceNow(int id) const {
  double wait;
  // IsFreeNow must run first, as it fills wait. A positive wait is set only where a record exists,
  // so the record can be read without a check.
  return !IsFreeNow(id, wait) && wait > 0 && GetRecordItem(id)->purchaseCnt == 1;
}

// ---------------------------------------------------------------- drawing

/// A plane has a page of its own.
static void ShowRewards(int chestId, const List& lines) {
  const std::string chest = GAHelper::GetBoxName(chestId);
  std::vector<ChestRewardResponseItem> rewards;
  bool hasPlane = false;
  for (const Value& line : lines) {
    if (line.Kind() != ValueKind::Dictionary) continue;
    const Dictionary& fields = line.Entries();
    ChestRewardResponseItem reward{
        .resId = fields["resId"].Text(), .amount = fields.GetInt("amt"), .extra = fields.GetInt("ext")};
    const bool isConverted = reward.extra == 1;
    if (isConverted) reward.extraMsg = fields["msg"].Text();
    GameAnalysis::GiveData(reward.resId, reward.amount, "幸运宝箱物品奖励" + chest);

    if (const auto planeId = ChestRewardResponseItem::PlaneOf(reward.resId)) {
      hasPlane = true;
      if (const auto page = FindOpenPage<LuckyChestPage>()) page->RecordLastGotPlane(*planeId, isConverted);
      ProfileUtils::AnnouncePlane(*planeId, false);
      GameAnalysis::RecordLuckyChestRwd(chest + "飞机获取", chest + GAHelper::GetPlaneName(*planeId));
    }
    rewards.push_back(std::move(reward));
  }

  PageParam param = PageParam::Hash("rewardList", rewards, "detail", "幸运宝箱抽奖");
  // One plane among the rewards is enough to choose the plane's page for the whole list.
  if (hasPlane) {
    PageMgr::ShowPopPage("PopPage_LuckyPlaneAnim", param);
  } else {
    param.Set("hasPlane", false);
    PageMgr::ShowPopPage("PopPage_ShowReward", param);
  }
}

void LuckyChestProfile::PurchaseLuckyChest(int id, const Action<>& callback) {
  if (!CfgDataCollection::Get<LuckyChestCfgData>()->GetCfgItem(id)) return ResHelper::GiveBack();
  double wait;
  const bool isFree = IsFreeNow(id, wait);
  if (isFree) ResHelper::GiveBack();  // the draw may have had a price when he began to pay
  LuckyChestRecordItem& record = _records[id];
  // Set to 0 here and raised to 1 below, which is the count that IsHalfPriceNow looks for; the
  // draw after it makes 2 and ends the half price.
  if (isFree) record.purchaseCnt = 0;
  // A wait below 0 without a free draw means a chest that has none, so its start moves with each
  // draw.
  if (isFree || wait < 0) record.resetStartTime = ServerTime();
  record.purchaseCnt++;
  record.totalPurchaseCnt++;

  const auto finish = [=](const JsonRPCResult& reply) {
    if (reply.Success() && callback) callback();
    const Value& rewards = reply["#luckyChestRwd"];
    if (reply.Success() && !rewards.Items().empty()) return ShowRewards(id, rewards.Items());
    // Reached on a refusal and also on a success without rewards.
    if (const auto page = FindPage<LuckyChestPage>()) page->OnPurchaseFailed();
  };
  ResHelper::RequestPurchase("PurchaseLuckyChest", {id}, Ref(this)).Then(finish);
}
