#pragma once
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "engine/object/SceneObject.h"

/// A store that sells for real money.
class AbstractIAP : public Component {
 public:
  /// The store has confirmed a purchase: its order, the product, and whether it was only a test.
  Event<std::string, std::string, bool> OnPurchaseSuccess;
};

/// Purchases for real money.
class IAPManager : public Singleton<IAPManager> {
 public:
  Ref<AbstractIAP> IAP;  // none as long as there is no store

  /// Asks the store for prices.
  void RequestProductData(const std::vector<std::string>& productIds);
};
