/*
 * Tells from an end time in server seconds whether a VIP period still runs, and buys more of it. A
 * purchase leaves `_outDateTime` alone; only `LoadProfile` sets it.
 */
#include "profiles/goods/VipProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/VipCfgData.h"
#include "core/Debugger.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "text/LanguageManager.h"
#include "ui/pages/TipsMar.h"

using Tarn::TimeManager;

// At the very second of `expireTime` the period is over.
bool VipProfile::IsVip(double expireTime) const { return TimeManager::Inst()->ServerTimestamp() < expireTime; }
double VipProfile::GetLeftTime() const { return _outDateTime - TimeManager::Inst()->ServerTimestamp(); }

bool VipProfile::PurchaseVip(int vipId) {
  const auto offer = CfgDataCollection::Get<VipCfgData>()->GetVipCfgInfo(vipId);
  if (!offer) {
    Tarn::Debugger::Log("Vip Id 有误!");
    // The caller has taken the price already, so it must go back in this same frame.
    ResHelper::GiveBack();
    return false;
  }
  AsyncJsonRPC::OnRequestSuccess(ResHelper::RequestPurchase("PurchaseVip", {vipId}), [=](const JsonRPCResult&) {
    // `sustain` is in seconds, and the message wants days.
    const double days = offer->sustain / TimeManager::SecondsPerDay;
    TipsMar::Create(LanguageManager::GetValue("VIPPurchased", days), TipsType::CommonBuy);
    GA::GameAnalysis::GA_PurchaseVip(offer->price, vipId);
  });
  return true;
}
