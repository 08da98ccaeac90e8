/*
 * Takes the price and runs the buyer's handler at once, or opens a page for the missing money when
 * there isn't enough.
 */
#include "platform/PurchaseWorkflow.h"

#include "profiles/goods/ResHelper.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

void PurchaseWorkflow::StartPurchase(const std::string& resId, int price, GA::ConsumePoint point,
                                     Action<> purchaseSuccessHandle, Action<> tryDiamondFailHandle) {
  // Stored on both paths, replacing what an earlier purchase left unrun. If the page opens, it
  // stays here until CallPurchaseSuccessHandle or the next purchase.
  onPurchaseSuccess = purchaseSuccessHandle;
  if (ResHelper::IsResEnough(resId, price, false)) {
    // The price is taken first, so the handler runs with the money already gone.
    ResHelper::SubResAmount(resId, price);
    return CallPurchaseSuccessHandle();
  }
  PageMgr::ShowPopPage("PopPage_NeedMoreMoney",
                       PageParam::Hash("missingResId", resId, "missingResAmt", price, "handle", purchaseSuccessHandle,
                                       "failHandle", tryDiamondFailHandle, "detail", point));
}
void PurchaseWorkflow::StartPurchase(const ResCost& price, GA::ConsumePoint point, Action<> purchaseSuccessHandle,
                                     Action<> tryDiamondFailHandle) {
  StartPurchase(price.CostType, price.CostValue, point, purchaseSuccessHandle, tryDiamondFailHandle);
}

// A second call in a row finds null and does nothing.
void PurchaseWorkflow::CallPurchaseSuccessHandle() {
  // The handler may begin the next purchase, so it is taken out before it runs.
  if (const auto handle = std::exchange(onPurchaseSuccess, nullptr)) handle();
}
