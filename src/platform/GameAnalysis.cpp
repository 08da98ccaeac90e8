#include "platform/GameAnalysis.h"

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
void GA::GameAnalysis::GA_TapTutorial() { NotBuilt("GameAnalysis.GA_TapTutorial"); }
void GA::GameAnalysis::GiveData(const std::string&, int, const std::string&) { NotBuilt("GameAnalysis.GiveData"); }
void GA::GameAnalysis::GiveConsumData(const std::string&, int, const std::string&) {
  NotBuilt("GameAnalysis.GiveConsumData");
}
