#pragma once
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/object/SceneObject.h"

/// A store that sells for real money.
class AbstractIAP : public Component {
 public:
  /// Whether the store sells now.
  virtual bool BillingSupported() const = 0;
  virtual void PurchaseProduct(const std::string& productIdentifier, int quantity) = 0;
  /// Asks for prices.
  virtual void RequestProductData(const std::vector<std::string>& productIds) = 0;
  /// For stores that want to know that the goods have arrived.
  virtual void FinishPurchase() = 0;

  /// The store has confirmed a purchase: its order, the product, and whether it was only a test.
  Event<std::string, std::string, bool> OnPurchaseSuccess;
};

enum class IAPState {
  Disabled = 0,
  UnInit = 1,
  NotSupported = 2,  // not yet
  Normal = 3,
};
enum class IAPPurchaseState {
  PurchaseStarted = 0,
  PurchaseFailed = 1,
  PurchaseCanceled = 2,
  PurchaseSuccessful = 3,
  PurchaseEnd = 4,
};

/// Purchases for real money. Pages buy here; the goods arrive with the game server's next news of the player.
class IAPManager : public Singleton<IAPManager> {
 public:
  Ref<AbstractIAP> IAP;  // the first request makes one, unless there is another one by then
  ::IAPPurchaseState IAPPurchaseState = ::IAPPurchaseState::PurchaseEnd;
  bool IAPEnable = true;

  void InitIAP();
  void RequestProductData(const std::vector<std::string>& productIds);
  /// Buys a product, by the name that the store gives it. The player reads why, if he can't.
  void PurchaseProduct(const std::string& productIdentifier, int quantity);
  IAPState GetIAPState() const;
};
