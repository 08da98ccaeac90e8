/*
 * Passes price requests and purchases on to a single store, which is made on first need, and stops
 * a purchase that can't go through.
 */
#include "platform/IAPManager.h"

#include "engine/type/Log.h"
#include "platform/IAPChannelSdk.h"
#include "platform/Utility.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"

void IAPManager::InitIAP() {
  if (!IAP) IAP = &SceneObject::Create("IAP")->Add<IAPChannelSdk>();
}

void IAPManager::RequestProductData(const std::vector<std::string>& productIds) {
  InitIAP();
  IAP->RequestProductData(productIds);
}

void IAPManager::PurchaseProduct(const std::string& productIdentifier, int quantity) {
  if (!Common::Utility::InternetReachabe()) return TarnGUI::PageHepler::ShowDisconnectPage();
  if (!IAPEnable) return TipsMar::Create("IAPDisable");
  InitIAP();
  // A fresh IAPChannelSdk says false until its RequestProductData has run, so prices have to be
  // requested before the first purchase.
  if (!IAP->BillingSupported()) return TipsMar::Create("IAPNotSupported");
  Log::Info("productIdentifier : " + productIdentifier);
  IAP->PurchaseProduct(productIdentifier, quantity);
}

IAPState IAPManager::GetIAPState() const {
  if (!IAPEnable) return IAPState::Disabled;
  // Asking for the state makes no store.
  if (!IAP) return IAPState::UnInit;
  return IAP->BillingSupported() ? IAPState::Normal : IAPState::NotSupported;
}
