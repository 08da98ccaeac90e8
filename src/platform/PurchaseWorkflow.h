#pragma once
#include "config/ResCost.h"
#include "core/Singleton.h"
#include "engine/type/Func.h"
#include "platform/ConsumePoint.h"

/// The way to buy something for the game's own money or for items: takes the price, and asks for more when there is not
/// enough. The goods are the caller's:
///   PurchaseWorkflow::Inst()->StartPurchase("gold", 900, GA::ConsumePoint::无, [=] { profile->RequestPurchase(id); });
class PurchaseWorkflow : public Singleton<PurchaseWorkflow> {
 public:
  /// `purchaseSuccessHandle` runs inside the call, or once the player has paid what is missing in diamonds. It has to
  /// ask the server in that same frame, by `ResHelper::RequestPurchase`, so that a refusal gives the price back.
  /// `tryDiamondFailHandle` runs when he doesn't pay.
  void StartPurchase(const std::string& resId, int price, GA::ConsumePoint point, Action<> purchaseSuccessHandle,
                     Action<> tryDiamondFailHandle = nullptr);
  void StartPurchase(const ResCost& price, GA::ConsumePoint point, Action<> purchaseSuccessHandle,
                     Action<> tryDiamondFailHandle = nullptr);
  /// Runs what the latest purchase has left to do.
  void CallPurchaseSuccessHandle();

 private:
  Action<> onPurchaseSuccess;
};
