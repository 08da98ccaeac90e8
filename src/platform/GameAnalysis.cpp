#include "platform/GameAnalysis.h"

#include "config/modes/CareerTask.h"
#include "config/races/LevelRaceData.h"
#include "config/races/LevelRaceX2Data.h"
#include "engine/type/Log.h"

void GA::GameAnalysis::Login() { NotBuilt("GameAnalysis.Login"); }
void GA::GameAnalysis::SetLevel(int) { NotBuilt("GameAnalysis.SetLevel"); }
void GA::GameAnalysis::ChargeRequest(const std::string&, const std::string&) { NotBuilt("GameAnalysis.ChargeRequest"); }
void GA::GameAnalysis::ChargeSuccess(const std::string&) { NotBuilt("GameAnalysis.ChargeSuccess"); }
void GA::GameAnalysis::GA_PurchasePlane(const ResCost&, int, int) { NotBuilt("GameAnalysis.GA_PurchasePlane"); }
void GA::GameAnalysis::GA_PurchasePlaneCoat(const ResCost&, int) { NotBuilt("GameAnalysis.GA_PurchasePlaneCoat"); }
void GA::GameAnalysis::GA_PurchaseWeapon(const ResCost&, int) { NotBuilt("GameAnalysis.GA_PurchaseWeapon"); }
void GA::GameAnalysis::GA_PurchaseVip(const ResCost&, int) { NotBuilt("GameAnalysis.GA_PurchaseVip"); }
void GA::GameAnalysis::GA_PurchaseAvatar(const ResCost&, const std::string&) {
  NotBuilt("GameAnalysis.GA_PurchaseAvatar");
}
void GA::GameAnalysis::GA_PurchaseAvatarBox(const ResCost&, const std::string&, int) {
  NotBuilt("GameAnalysis.GA_PurchaseAvatarBox");
}
void GA::GameAnalysis::GA_GivePlaneToOther(const ResCost&, int) { NotBuilt("GameAnalysis.GA_GivePlaneToOther"); }
void GA::GameAnalysis::GA_GiveCoatToOther(const ResCost&, int) { NotBuilt("GameAnalysis.GA_GiveCoatToOther"); }
void GA::GameAnalysis::GA_TutorialStep(const std::string&, int) { NotBuilt("GameAnalysis.GA_TutorialStep"); }
void GA::GameAnalysis::GA_ReceiveSingleBox(int) { NotBuilt("GameAnalysis.GA_ReceiveSingleBox"); }
void GA::GameAnalysis::GA_ReceiveTeamSeasonReward(int) { NotBuilt("GameAnalysis.GA_ReceiveTeamSeasonReward"); }
void GA::GameAnalysis::RecordLuckyChestRwd(const std::string&, const std::string&) {
  NotBuilt("GameAnalysis.RecordLuckyChestRwd");
}
void GA::GameAnalysis::RecordMedalOfHonor(const std::string&) { NotBuilt("GameAnalysis.RecordMedalOfHonor"); }
void GA::GameAnalysis::RecordNewbieCarnival(const ResCost&, int) { NotBuilt("GameAnalysis.RecordNewbieCarnival"); }
void GA::GameAnalysis::GA_ReceiveDailyFFRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveDailyFFRwd"); }
void GA::GameAnalysis::GA_ReceiveSumFFRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveSumFFRwd"); }
void GA::GameAnalysis::GA_ReceiveBigFightRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveBigFightRwd"); }
void GA::GameAnalysis::GA_ReceiveDailyConsumeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveDailyConsumeRwd"); }
void GA::GameAnalysis::GA_ReceiveSumConsumeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveSumConsumeRwd"); }
void GA::GameAnalysis::GA_ReceiveDailyRechargeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveDailyRechargeRwd"); }
void GA::GameAnalysis::GA_ReceiveSumRechargeRwd(int, int) { NotBuilt("GameAnalysis.GA_ReceiveSumRechargeRwd"); }
void GA::GameAnalysis::ActivityTotalRwd(const std::vector<ChestRewardResponseItem>&) {
  NotBuilt("GameAnalysis.ActivityTotalRwd");
}
void GA::GameAnalysis::GA_TapTutorial() { NotBuilt("GameAnalysis.GA_TapTutorial"); }
void GA::GameAnalysis::GiveData(const std::string&, int, const std::string&) { NotBuilt("GameAnalysis.GiveData"); }
void GA::GameAnalysis::GiveConsumData(const std::string&, int, const std::string&) {
  NotBuilt("GameAnalysis.GiveConsumData");
}
void GA::GameAnalysis::WeaponConsume(const std::map<int, int>&, GameMode) { NotBuilt("GameAnalysis.WeaponConsume"); }
void GA::GameAnalysis::RecordSurvival(const Dictionary&) { NotBuilt("GameAnalysis.RecordSurvival"); }
void GA::GameAnalysis::RecordCarrer(const Ref<CareerTask>&, const Dictionary&) {
  NotBuilt("GameAnalysis.RecordCarrer");
}
void GA::GameAnalysis::RecordLevelRace(const Ref<LevelRaceData>&, int, const Dictionary&, int) {
  NotBuilt("GameAnalysis.RecordLevelRace");
}
void GA::GameAnalysis::RecordLevelRace2(const Ref<LevelRaceX2Data>&, int, const Dictionary&, int) {
  NotBuilt("GameAnalysis.RecordLevelRace2");
}
void GA::GameAnalysis::RecordAntiWarship(int, const Dictionary&, bool) { NotBuilt("GameAnalysis.RecordAntiWarship"); }
