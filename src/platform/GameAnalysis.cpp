#include "platform/GameAnalysis.h"

#include "activities/data/events/OARewardTaskPeriod.h"
#include "config/modes/CareerTask.h"
#include "config/races/LevelRaceData.h"
#include "config/races/LevelRaceX2Data.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

using namespace GA;

std::string RewardContentItem::ToString() const {
  return Format("[ChestContentItem: k1={0}, k2={1}, amount={2}]", k1, k2, amount);
}

void GameAnalysis::Login() { NotBuilt("GameAnalysis.Login"); }
void GameAnalysis::SetLevel(int) { NotBuilt("GameAnalysis.SetLevel"); }
void GameAnalysis::ChargeRequest(const std::string&, const std::string&) { NotBuilt("GameAnalysis.ChargeRequest"); }
void GameAnalysis::ChargeSuccess(const std::string&) { NotBuilt("GameAnalysis.ChargeSuccess"); }
void GameAnalysis::GA_PurchasePlane(const ResCost&, int, int) { NotBuilt("GameAnalysis.GA_PurchasePlane"); }
void GameAnalysis::GA_PurchasePlaneCoat(const ResCost&, int) { NotBuilt("GameAnalysis.GA_PurchasePlaneCoat"); }
void GameAnalysis::GA_PurchaseWeapon(const ResCost&, int) { NotBuilt("GameAnalysis.GA_PurchaseWeapon"); }
void GameAnalysis::GA_PurchaseVip(const ResCost&, int) { NotBuilt("GameAnalysis.GA_PurchaseVip"); }
void GameAnalysis::GA_PurchaseAvatar(const ResCost&, const std::string&) { NotBuilt("GameAnalysis.GA_PurchaseAvatar"); }
void GameAnalysis::GA_PurchaseAvatarBox(const ResCost&, const std::string&, int) {
  NotBuilt("GameAnalysis.GA_PurchaseAvatarBox");
}
void GameAnalysis::GA_PurchaseStoreItem(const ResCost&, const std::string&) {
  NotBuilt("GameAnalysis.GA_PurchaseStoreItem");
}
void GameAnalysis::GA_PurchaseGoldHelmet(int) { NotBuilt("GameAnalysis.GA_PurchaseGoldHelmet"); }
void GameAnalysis::GA_PurchaseGoldhHelmetLevel(const ResCost&) { NotBuilt("GameAnalysis.GA_PurchaseGoldhHelmetLevel"); }
void GameAnalysis::GA_LuckyChest(const ResCost&, const std::string&, bool) { NotBuilt("GameAnalysis.GA_LuckyChest"); }
void GameAnalysis::GA_UserVipCard(int) { NotBuilt("GameAnalysis.GA_UserVipCard"); }
void GameAnalysis::GA_UpgradeTech(const std::vector<ResCost>&, int, int, int) {
  NotBuilt("GameAnalysis.GA_UpgradeTech");
}
void GameAnalysis::GA_CreateEquipment(const ResCost&, int, int) { NotBuilt("GameAnalysis.GA_CreateEquipment"); }
void GameAnalysis::GA_StrengthenEquipment(const ResCost&, int, int, int, bool) {
  NotBuilt("GameAnalysis.GA_StrengthenEquipment");
}
void GameAnalysis::GA_GivePlaneToOther(const ResCost&, int) { NotBuilt("GameAnalysis.GA_GivePlaneToOther"); }
void GameAnalysis::GA_GiveCoatToOther(const ResCost&, int) { NotBuilt("GameAnalysis.GA_GiveCoatToOther"); }
void GameAnalysis::GA_PurchaseChat(const ResCost&) { NotBuilt("GameAnalysis.GA_PurchaseChat"); }
void GameAnalysis::GA_CreateTeam(const ResCost&) { NotBuilt("GameAnalysis.GA_CreateTeam"); }
void GameAnalysis::GA_UpgradeTeam(const ResCost&) { NotBuilt("GameAnalysis.GA_UpgradeTeam"); }
void GameAnalysis::GA_ChangeName(const ResCost&, bool) { NotBuilt("GameAnalysis.GA_ChangeName"); }
void GameAnalysis::GA_ChangeTeamName(const ResCost&, bool) { NotBuilt("GameAnalysis.GA_ChangeTeamName"); }
void GameAnalysis::ActivityTotalRwd(const std::vector<ChestRewardResponseItem>&) {
  NotBuilt("GameAnalysis.ActivityTotalRwd");
}
void GameAnalysis::GA_ReceiveFirstPurchaseIAPReward() { NotBuilt("GameAnalysis.GA_ReceiveFirstPurchaseIAPReward"); }
void GameAnalysis::GA_ReceiveSingleBox(int) { NotBuilt("GameAnalysis.GA_ReceiveSingleBox"); }
void GameAnalysis::GA_ReceiveTeamSeasonReward(int) { NotBuilt("GameAnalysis.GA_ReceiveTeamSeasonReward"); }
void GameAnalysis::GA_RecieveAchievement(int, int) { NotBuilt("GameAnalysis.GA_RecieveAchievement"); }
void GameAnalysis::GA_RecieveDailyCommonTask(int) { NotBuilt("GameAnalysis.GA_RecieveDailyCommonTask"); }
void GameAnalysis::GA_BoxSupply(int) { NotBuilt("GameAnalysis.GA_BoxSupply"); }
void GameAnalysis::GA_DailySign(const ResCost&, const std::string&, int, bool) {
  NotBuilt("GameAnalysis.GA_DailySign");
}
void GameAnalysis::GA_DailyPeriod(int) { NotBuilt("GameAnalysis.GA_DailyPeriod"); }
void GameAnalysis::GA_ReceiveFestivalLoginRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveFestivalLoginRwd"); }
void GameAnalysis::GA_FestivalExchange(int, int) { NotBuilt("GameAnalysis.GA_FestivalExchange"); }
void GameAnalysis::Reward_FirstSharePlane(int) { NotBuilt("GameAnalysis.Reward_FirstSharePlane"); }
void GameAnalysis::Reward_PlayerUpgrade(const ResCost&) { NotBuilt("GameAnalysis.Reward_PlayerUpgrade"); }
void GameAnalysis::Reward_NewPlayerRegister() { NotBuilt("GameAnalysis.Reward_NewPlayerRegister"); }
void GameAnalysis::RecordGoldHelmet(const std::string&, const std::string&) {
  NotBuilt("GameAnalysis.RecordGoldHelmet");
}
void GameAnalysis::RecordLuckyChestRwd(const std::string&, const std::string&) {
  NotBuilt("GameAnalysis.RecordLuckyChestRwd");
}
void GameAnalysis::RecordMedalOfHonor(const std::string&) { NotBuilt("GameAnalysis.RecordMedalOfHonor"); }
void GameAnalysis::RecordNewbieCarnival(const ResCost&, int) { NotBuilt("GameAnalysis.RecordNewbieCarnival"); }
void GameAnalysis::RecordGrowFund(const ResCost&, int) { NotBuilt("GameAnalysis.RecordGrowFund"); }
void GameAnalysis::RecordTeamCarnival(const ResCost&, int, const std::string&) {
  NotBuilt("GameAnalysis.RecordTeamCarnival");
}
void GameAnalysis::GA_ReceiveDailyFFRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveDailyFFRwd"); }
void GameAnalysis::GA_ReceiveSumFFRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveSumFFRwd"); }
void GameAnalysis::GA_ReceiveBigFightRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveBigFightRwd"); }
void GameAnalysis::GA_ReceiveDailyConsumeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveDailyConsumeRwd"); }
void GameAnalysis::GA_ReceiveSumConsumeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveSumConsumeRwd"); }
void GameAnalysis::GA_ReceiveDailyRechargeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveDailyRechargeRwd"); }
void GameAnalysis::GA_ReceiveSumRechargeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveSumRechargeRwd"); }
void GameAnalysis::GA_ReceiveOATaskReward(const Ref<OARewardTaskPeriod>&, int) {
  NotBuilt("GameAnalysis.GA_ReceiveOATaskReward");
}
void GameAnalysis::GA_TapTutorial() { NotBuilt("GameAnalysis.GA_TapTutorial"); }
void GameAnalysis::GA_TapVideoAd() { NotBuilt("GameAnalysis.GA_TapVideoAd"); }
void GameAnalysis::GA_TapPointWallAd() { NotBuilt("GameAnalysis.GA_TapPointWallAd"); }
void GameAnalysis::GA_SharePlane(int) { NotBuilt("GameAnalysis.GA_SharePlane"); }
void GameAnalysis::GA_TutorialStep(const std::string&, int) { NotBuilt("GameAnalysis.GA_TutorialStep"); }
void GameAnalysis::GA_RecordGrowup(int) { NotBuilt("GameAnalysis.GA_RecordGrowup"); }
void GameAnalysis::WeaponConsume(const std::map<int, int>&, GameMode) { NotBuilt("GameAnalysis.WeaponConsume"); }
void GameAnalysis::GA_OnlineBattleFinish(const Ref<BattleStatus_Online>&, const Dictionary&) {
  NotBuilt("GameAnalysis.GA_OnlineBattleFinish");
}
void GameAnalysis::RecordSurvival(const Dictionary&) { NotBuilt("GameAnalysis.RecordSurvival"); }
void GameAnalysis::RecordCarrer(const Ref<CareerTask>&, const Dictionary&) { NotBuilt("GameAnalysis.RecordCarrer"); }
void GameAnalysis::RecordLevelRace(const Ref<LevelRaceData>&, int, const Dictionary&, int) {
  NotBuilt("GameAnalysis.RecordLevelRace");
}
void GameAnalysis::RecordLevelRace2(const Ref<LevelRaceX2Data>&, int, const Dictionary&, int) {
  NotBuilt("GameAnalysis.RecordLevelRace2");
}
void GameAnalysis::RecordAntiWarship(int, const Dictionary&, bool) { NotBuilt("GameAnalysis.RecordAntiWarship"); }
void GameAnalysis::GiveData(const std::string&, int, const std::string&) { NotBuilt("GameAnalysis.GiveData"); }
void GameAnalysis::GiveConsumData(const std::string&, int, const std::string&) {
  NotBuilt("GameAnalysis.GiveConsumData");
}
void GameAnalysis::RewardChestKey(int, const std::string&) { NotBuilt("GameAnalysis.RewardChestKey"); }
void GameAnalysis::Reward_Content(const RewardContentItem&, const std::string&) {
  NotBuilt("GameAnalysis.Reward_Content");
}
void GameAnalysis::Reward_Contents(const std::vector<RewardContentItem>&, const std::string&) {
  NotBuilt("GameAnalysis.Reward_Contents");
}
void GameAnalysis::CollectGenConsumeEvent(const ResCost&, const std::string&) {
  NotBuilt("GameAnalysis.CollectGenConsumeEvent");
}
void GameAnalysis::CollectGenRewardEventByCost(const ResCost&, const std::string&) {
  NotBuilt("GameAnalysis.CollectGenRewardEventByCost");
}
void GameAnalysis::CollectGenRewardEventByTypeAndAmount(const std::string&, int, const std::string&) {
  NotBuilt("GameAnalysis.CollectGenRewardEventByTypeAndAmount");
}
void GameAnalysis::ConsumeCurrency(ConsumePoint, int) { NotBuilt("GameAnalysis.ConsumeCurrency"); }
void GameAnalysis::NeedMoreMoneyRecord(const std::string&) { NotBuilt("GameAnalysis.NeedMoreMoneyRecord"); }
