#pragma once
#include "platform/IAPManager.h"

/// Sells through the channel. What it says of a payment is only logged: the game server hears from it, too, and brings
/// the goods.
class IAPChannelSdk : public AbstractIAP {
 public:
  void Awake() override;

  bool BillingSupported() const override;
  void PurchaseProduct(const std::string& productIdentifier, int quantity) override;
  void RequestProductData(const std::vector<std::string>& productIds) override;
  void FinishPurchase() override;

  void IAPExternalCall(std::string msg);

 private:
  bool _billingSupported = false;
};

/// For developers: the game server gives the goods at once, and nobody pays.
class IAPEditor : public AbstractIAP {
 public:
  void Awake() override;

  bool BillingSupported() const override { return true; }
  void PurchaseProduct(const std::string& productIdentifier, int quantity) override;
  void RequestProductData(const std::vector<std::string>&) override {}
  void FinishPurchase() override {}
};
