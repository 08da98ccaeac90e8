// What players spend and receive.

#include "activities/DailyTaskProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/VipCfgData.h"
#include "config/events/FestivalCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "config/tasks/AchievementCfgData.h"
#include "engine/text/Text.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysis.h"
#include "platform/sdk/Analytics.h"
#include "profiles/records/AchievementProfile.h"
#include "server/player/ProfileMgr.h"

using namespace GA;

static const std::string kDiamond = "diamond";

// ---------------------------------------------------------------- money

void GameAnalysis::CollectGenConsumeEvent(const ResCost& cost, const std::string& detail) {
  if (cost.CostValue < 1) return;
  [[clang::no_destroy]] static const std::map<std::string, std::string> kEvents{
      {"diamond", "消耗虚拟币钻石"},     {"gold", "消耗金币"},           {"darkCrystal", "消耗黑暗能量水晶"},
      {"powerFragment", "消耗能量颗粒"}, {"powerShard", "消耗能量碎片"}, {"powerCrystal", "消耗能量水晶"},
      {"coinF", "消耗友谊币"},           {"coinL", "消耗幸运币"},        {"keyC", "消耗宝箱钥匙"},
  };
  const auto event = kEvents.find(cost.CostType);
  OnEvent(event == kEvents.end() ? "" : event->second, {{"细节", detail}, {"数量", cost.CostValue}}, true);
}
void GameAnalysis::GiveConsumData(const std::string& type, int amount, const std::string& detail) {
  CollectGenConsumeEvent({type, amount}, detail);
}
void GameAnalysis::ConsumeCurrency(ConsumePoint consumePoint, int diamonds) {
  if (diamonds < 1 || consumePoint == ConsumePoint::无) return;
  Analytics::Inst()->ReportPurchase(EnumName(consumePoint), 1, diamonds);
}
void GameAnalysis::NeedMoreMoneyRecord(const std::string& detail) {
  OnCustomEvent("虚拟币钻石消耗—代扣钻石记录", detail);
}

/// What received money is called; empty for other things.
static std::string RewardEvent(const std::string& type) {
  [[clang::no_destroy]] static const std::map<std::string, std::string> kEvents{
      {"diamond", "奖励钻石"},           {"gold", "奖励金币"},
      {"darkCrystal", "奖励黑暗水晶"},   {"powerCrystal", "奖励能量水晶"},
      {"powerFragment", "奖励能量颗粒"}, {"powerShard", "奖励能量碎片"},
      {"coinL", "奖励幸运币"},           {"keyC", "奖励幸运钥匙"},
  };
  const auto event = kEvents.find(type);
  return event == kEvents.end() ? "" : event->second;
}
void GameAnalysis::CollectGenRewardEventByTypeAndAmount(const std::string& type, int amount,
                                                        const std::string& detail) {
  const std::string event = RewardEvent(type);
  if (!event.empty()) OnCustomEventWithKey(event, detail, amount, true);
}
void GameAnalysis::CollectGenRewardEventByCost(const ResCost& reward, const std::string& detail) {
  CollectGenRewardEventByTypeAndAmount(reward.CostType, reward.CostValue, detail);
}

std::string RewardContentItem::ToString() const {
  return Format("[ChestContentItem: k1={0}, k2={1}, amount={2}]", k1, k2, amount);
}
void GameAnalysis::RewardChestKey(int amount, const std::string& rewardSource) {
  OnEvent("奖励宝箱钥匙", {{"来源", rewardSource}, {rewardSource, amount}}, true);
}
void GameAnalysis::Reward_Content(const RewardContentItem& content, const std::string& rewardSource) {
  if (content.k1 == "keyC") return RewardChestKey(content.amount, rewardSource);
  CollectGenRewardEventByTypeAndAmount(content.k1, content.amount, rewardSource);
}
void GameAnalysis::Reward_Contents(const std::vector<RewardContentItem>& contents, const std::string& rewardFrom) {
  for (const RewardContentItem& content : contents) Reward_Content(content, rewardFrom);
}
void GameAnalysis::GiveData(const std::string& type, int amount, const std::string& rewardSource) {
  Reward_Content({.k1 = type, .k2 = "", .amount = amount}, rewardSource);
}
void GameAnalysis::ActivityTotalRwd(const std::vector<ChestRewardResponseItem>& rewards) {
  for (const ChestRewardResponseItem& reward : rewards) GiveData(reward.resId, reward.amount, "运营活动奖励");
}

// ---------------------------------------------------------------- what the player buys

/// Diamonds are reported once more, with what they were for.
static void Spend(const ResCost& cost, ConsumePoint point, const std::string& detail) {
  if (cost.CostType == kDiamond) GameAnalysis::ConsumeCurrency(point, cost.CostValue);
  GameAnalysis::CollectGenConsumeEvent(cost, detail);
}

void GameAnalysis::GA_PurchasePlane(const ResCost& price, int planeId, int flag) {
  const std::string plane = GAHelper::GetPlaneName(planeId);
  if (flag == 1) Spend(price, ConsumePoint::普通购买飞机, "购买飞机_" + plane);
  if (flag == 2) Spend(price, ConsumePoint::提前购买飞机, "提前购买飞机_" + plane);
  OnCustomEvent("购买飞机", plane);
}
void GameAnalysis::GA_PurchasePlaneCoat(const ResCost& price, int coatId) {
  const std::string coat = GAHelper::GetCoatName(coatId);
  Spend(price, ConsumePoint::购买涂装, "购买涂装-" + coat);
  OnCustomEvent("购买涂装", coat);
}
void GameAnalysis::GA_PurchaseWeapon(const ResCost& price, int weaponId) {
  const std::string weapon = GAHelper::GetWeaponName(weaponId);
  Spend(price, ConsumePoint::购买武器, weapon);
  OnCustomEvent("购买武器", weapon);
}
void GameAnalysis::GA_PurchaseVip(const ResCost& price, int vipId) {
  const auto offer = CfgDataCollection::Get<VipCfgData>()->GetVipCfgInfo(vipId);
  if (!offer) return;
  const std::string detail = Format("购买高级账号{0}天", offer->sustain / 86400);
  Spend(price, ConsumePoint::购买高级账号, detail);
  OnCustomEvent("购买高级账号", detail);
}
void GameAnalysis::GA_UserVipCard(int day) { OnCustomEvent("购买高级账号体验卡", Format("高级账号体验卡{0}", day)); }
void GameAnalysis::GA_PurchaseAvatar(const ResCost& price, const std::string& id) {
  Spend(price, ConsumePoint::购买头像, "购买头像");
  OnCustomEvent("购买头像", "头像_" + id);
}
void GameAnalysis::GA_PurchaseAvatarBox(const ResCost& price, const std::string& id, int type) {
  const std::string box = GAHelper::GetAvatarBoxName(id, type);
  Spend(price, ConsumePoint::购买头像框, "购买头像框" + box);
  OnCustomEvent("购买头像框", "头像框_" + box);
}
void GameAnalysis::GA_PurchaseStoreItem(const ResCost& price, const std::string& resId) {
  const std::string item = GAHelper::GetItemNamebyResId(resId);
  const auto point = resId == "GMK_1"            ? ConsumePoint::购买个人改名卡
                     : resId.starts_with("GMK_") ? ConsumePoint::购买战队改名卡
                                                 : ConsumePoint::购买烟罐;
  Spend(price, point, "购买商品" + item);
  if (resId.starts_with("YG_")) OnCustomEvent("购买烟罐", item);
}
void GameAnalysis::GA_LuckyChest(const ResCost& price, const std::string& boxName, bool isMulti) {
  const std::string detail = boxName + (isMulti ? "十连抽" : "单抽");
  CollectGenConsumeEvent(price, detail);
  OnCustomEvent("购买" + boxName, detail);
}
void GameAnalysis::GA_PurchaseGoldHelmet(int ticketId, int price) {
  const std::string label = ticketId == 1 ? "进阶版金头盔" : "进阶版钻石等级包";
  Spend({kDiamond, price}, ConsumePoint::购买金头盔, "金头盔购买" + label);
  OnCustomEvent("进阶金头盔", label);
}
void GameAnalysis::GA_PurchaseGoldhHelmetLevel(const ResCost& price) {
  CollectGenConsumeEvent(price, "金头盔购买金头盔积分（等级）");
  OnCustomEvent("进阶金头盔", "金头盔积分（等级）");
}

// ---------------------------------------------------------------- what he puts into his planes

void GameAnalysis::GA_UpgradeTech(const std::vector<ResCost>& priceList, int planeId, int techId, int step) {
  const std::string detail =
      Format("升级{0}_{1}_{2}", GAHelper::GetPlaneName(planeId), GAHelper::GetTechName(techId), step + 1);
  int diamonds = 0;
  for (const ResCost& price : priceList) {
    CollectGenConsumeEvent(price, detail);
    if (price.CostType == kDiamond) diamonds += price.CostValue;
  }
  ConsumeCurrency(ConsumePoint::升级科技, diamonds);
  OnCustomEvent("升级飞机科技", detail);
}
void GameAnalysis::GA_CreateEquipment(const ResCost& price, int planeId, int equipType) {
  CollectGenConsumeEvent(price, Format("制造装备_{0}", equipType));
  OnCustomEvent("制造装备",
                Format("制造_{0}_{1}", GAHelper::GetPlaneName(planeId), GAHelper::GetEquipmentName(equipType)));
}
void GameAnalysis::GA_StrengthenEquipment(const ResCost& price, int planeId, int equipType, int, bool isMaxLevel) {
  const std::string step = isMaxLevel ? "进阶装备" : "强化装备", equipment = GAHelper::GetEquipmentName(equipType);
  CollectGenConsumeEvent(price, step + "_" + equipment);
  OnCustomEvent(step, step + "_" + GAHelper::GetPlaneName(planeId) + "_" + equipment);
}

// ---------------------------------------------------------------- what he spends on others

void GameAnalysis::GA_GivePlaneToOther(const ResCost& cost, int planeId) {
  const std::string plane = GAHelper::GetPlaneName(planeId);
  CollectGenConsumeEvent(cost, "赠送飞机" + plane);
  OnCustomEvent("赠送飞机", plane);
}
void GameAnalysis::GA_GiveCoatToOther(const ResCost& cost, int coatId) {
  const std::string coat = GAHelper::GetCoatName(coatId);
  CollectGenConsumeEvent(cost, "赠送涂装" + coat);
  OnCustomEvent("赠送涂装", coat);
}
void GameAnalysis::GA_PurchaseChat(const ResCost& cost) { Spend(cost, ConsumePoint::世界聊天室发言, "世界聊天室发言"); }
void GameAnalysis::GA_CreateTeam(const ResCost& cost) {
  CollectGenConsumeEvent(cost, "创建战队");
  OnCustomEvent("创建战队", 1);
}
void GameAnalysis::GA_UpgradeTeam(const ResCost& cost) {
  Spend(cost, ConsumePoint::扩充战队, "扩充战队");
  OnCustomEvent("扩充战队", 1);
}
void GameAnalysis::GA_ChangeName(const ResCost& cost, bool flag) {
  if (!flag) return OnCustomEvent("个人改名", "使用改名卡改名");
  CollectGenConsumeEvent(cost, "付费个人改名");
  ConsumeCurrency(ConsumePoint::个人改名兑换不足改名卡, cost.CostValue);
  OnCustomEvent("个人改名", "改名卡不足钻石直接补足");
}
void GameAnalysis::GA_ChangeTeamName(const ResCost& cost, bool flag) {
  if (!flag) return OnCustomEvent("战队改名", "使用战队改名卡改名");
  CollectGenConsumeEvent(cost, "付费战队改名");
  OnCustomEvent("战队改名", "战队改名卡不足钻石直接补足");
}

// ---------------------------------------------------------------- what he receives

void GameAnalysis::GA_ReceiveFirstPurchaseIAPReward() { OnCustomEvent("领取首充礼包", 1); }
void GameAnalysis::GA_ReceiveSingleBox(int diamonds) {
  CollectGenRewardEventByTypeAndAmount(kDiamond, diamonds, "个人赛季奖励");
}
void GameAnalysis::GA_ReceiveTeamSeasonReward(int diamonds) {
  CollectGenRewardEventByTypeAndAmount(kDiamond, diamonds, "战队赛季奖励");
}
void GameAnalysis::Reward_FirstSharePlane(int diamonds) {
  CollectGenRewardEventByTypeAndAmount(kDiamond, diamonds, "首次分享游戏");
}
void GameAnalysis::Reward_PlayerUpgrade(const ResCost& reward) { CollectGenRewardEventByCost(reward, "玩家升级奖励"); }
void GameAnalysis::Reward_NewPlayerRegister() {
  CollectGenRewardEventByTypeAndAmount(kDiamond, 20, "新玩家注册");
  CollectGenRewardEventByTypeAndAmount("gold", 1800, "新玩家注册");
}
void GameAnalysis::GA_RecieveAchievement(int achievementId, int diamonds) {
  const auto achievement = CfgDataCollection::Get<AchievementCfgData>()->GetAchievement(achievementId);
  if (!achievement) return;
  const std::string name = GAHelper::GetAchievementName(achievement->tag);
  CollectGenRewardEventByTypeAndAmount(kDiamond, diamonds, "完成成就" + name);
  OnCustomEvent("完成成就",
                Format("{0}_{1}", name, ProfileMgr::Get<AchievementProfile>()->GetStarNum(achievement->tag)));
}
void GameAnalysis::GA_RecieveDailyCommonTask(int taskId) {
  const auto task = ProfileMgr::Get<DailyTaskProfile>()->GetDailyTaskRecordDetail(taskId);
  if (task) OnCustomEvent("完成每日任务", GetPlayerLevel() + "完成" + GAHelper::GetDailyCommonTaskName(task->id));
}
void GameAnalysis::GA_BoxSupply(int boxId) { OnCustomEvent("活跃度宝箱", Format("第{0}个箱子", boxId % 10)); }
void GameAnalysis::GA_DailyPeriod(int period) { OnCustomEvent("运营活动", period == 1 ? "午间登陆" : "晚间登陆"); }
void GameAnalysis::RecordGoldHelmet(const std::string& title, const std::string& missionName) {
  OnCustomEvent(title, missionName);
}
void GameAnalysis::RecordLuckyChestRwd(const std::string& title, const std::string& detail) {
  OnCustomEvent(title, detail);
}
void GameAnalysis::RecordMedalOfHonor(const std::string& missionName) { OnCustomEvent("勋章好礼", missionName); }

/// Some tasks give nothing that is reported.
static void ReportReward(const ResCost& reward, const std::string& detail) {
  if (reward.CostType != "none") GameAnalysis::CollectGenRewardEventByCost(reward, detail);
}
void GameAnalysis::GA_DailySign(const ResCost& reward, const std::string& detail, int day, bool firstMonth) {
  const std::string month = firstMonth ? "首月签到" : "次月签到";
  ReportReward(reward, month + "奖励" + detail);
  OnCustomEvent("签到", Format("{0}天数{1}", month, day));
}
void GameAnalysis::RecordNewbieCarnival(const ResCost& reward, int taskId) {
  const std::string name = GAHelper::GetNewbieCarnivalName(taskId / 1000);
  ReportReward(reward, "新手7天乐奖励" + name);
  OnCustomEvent("新手7天乐任务", Format("新手第{0}天-{1}", taskId % 1000, name));
}

// ---------------------------------------------------------------- activities

void GameAnalysis::GA_ReceiveOATaskReward(const Ref<OARewardTaskPeriod>& period, int taskIdx) {
  if (!period || taskIdx < 0 || taskIdx >= std::ssize(period->taskList)) return;
  const auto& task = period->taskList[taskIdx];
  const float amount = task->targetAmount != 0 ? task->targetAmount : task->targetAmount_CNY;
  OnCustomEvent(GAHelper::GetOATheme(period->tag), Format(GAHelper::GetOATaskName(task->targetType), amount));
}
void GameAnalysis::GA_ReceiveDailyFFRwd(int periodId, int taskIdx) {
  GA_ReceiveOATaskReward(CfgDataCollection::Get<DailyFestivalFightRwdCfgData>()->GetPeriod(periodId), taskIdx);
}
void GameAnalysis::GA_ReceiveSumFFRwd(int periodId, int taskIdx) {
  GA_ReceiveOATaskReward(CfgDataCollection::Get<SumFestivalFightRwdCfgData>()->GetPeriod(periodId), taskIdx);
}
void GameAnalysis::GA_ReceiveBigFightRwd(int periodId, int taskIdx) {
  GA_ReceiveOATaskReward(CfgDataCollection::Get<BigFightRwdCfgData>()->GetPeriod(periodId), taskIdx);
}
void GameAnalysis::GA_ReceiveDailyRechargeRwd(int periodId, int taskIdx) {
  GA_ReceiveOATaskReward(CfgDataCollection::Get<DailyRechargeRwdCfgData>()->GetPeriod(periodId), taskIdx);
}
void GameAnalysis::GA_ReceiveSumRechargeRwd(int periodId, int taskIdx) {
  GA_ReceiveOATaskReward(CfgDataCollection::Get<SumRechargeRwdCfgData>()->GetPeriod(periodId), taskIdx);
}

static void ReportSpendingTask(const OARewardTaskCfgData& activity, int periodId, int taskIdx, const char* how) {
  const auto period = activity.GetPeriod(periodId);
  if (!period || taskIdx < 0 || taskIdx >= std::ssize(period->taskList)) return;
  const auto& task = period->taskList[taskIdx];
  GameAnalysis::OnCustomEvent(GAHelper::GetOATheme(period->tag),
                              how + GAHelper::GetComSumName(task->targetType, task->targetAmount));
}
void GameAnalysis::GA_ReceiveDailyConsumeRwd(int periodId, int taskIdx) {
  ReportSpendingTask(*CfgDataCollection::Get<DailyConsumeRwdCfgData>(), periodId, taskIdx, "每日");
}
void GameAnalysis::GA_ReceiveSumConsumeRwd(int periodId, int taskIdx) {
  ReportSpendingTask(*CfgDataCollection::Get<SumConsumeRwdCfgData>(), periodId, taskIdx, "累计");
}

void GameAnalysis::GA_ReceiveFestivalLoginRwd(int festivalId, int dayIdx) {
  const auto festival = CfgDataCollection::Get<FestivalLoginRwdCfgData>()->GetFestival(festivalId);
  if (festival) OnCustomEvent(GAHelper::GetOATheme(festival->tag) + "登陆", Format("第{0}天", dayIdx));
}
void GameAnalysis::GA_FestivalExchange(int periodId, int voucherId) {
  const auto period = CfgDataCollection::Get<FestivalExchangeCfgData>()->GetPeriod(periodId);
  const auto voucher = period ? period->GetFestivalExchangeVoucher(voucherId) : nullptr;
  if (!voucher) return;
  std::string given;
  for (const ActivityRes& res : voucher->toRes) given += (given.empty() ? "" : ",") + res.ToString();
  OnCustomEvent(GAHelper::GetOATheme(period->tag), given);
}

void GameAnalysis::RecordGrowFund(const ResCost& reward, int taskId) {
  const auto task = CfgDataCollection::Get<GrowFundCfgData>()->GetTask(taskId);
  if (!task) return;
  CollectGenRewardEventByCost(reward, Format("成长基金角色等级{0}级-580钻", task->targetAmount));
  OnCustomEvent("成长基金", Format("成长基金第{0}阶", taskId + 1));
}
void GameAnalysis::RecordTeamCarnival(const ResCost& reward, int taskId, const std::string& detail) {
  const auto task = CfgDataCollection::Get<TeamCarnivalCfgData>()->GetTaskDetail(taskId);
  if (!task) return;
  ReportReward(reward, Format(detail, taskId));
  OnCustomEvent("组队狂欢", Format("组队战斗赢得{0}场胜利", task->targetAmount));
}

// ---------------------------------------------------------------- what he taps

void GameAnalysis::GA_TapTutorial() { OnCustomEvent("点击教程", 1); }
void GameAnalysis::GA_TapVideoAd() { OnCustomEvent("点击免费视频广告", 1); }
void GameAnalysis::GA_TapPointWallAd() { OnCustomEvent("点击积分墙广告", 1); }
void GameAnalysis::GA_SharePlane(int flag) {
  constexpr const char* kShared[] = {"我的机群分享", "战队机群分享", "飞机涂装页面分享"};
  if (flag >= 1 && flag <= 3) OnCustomEvent(kShared[flag - 1], 1);
}
