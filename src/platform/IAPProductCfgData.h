#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/TextCfgData.h"
#include "platform/IAPProduct.h"

/// All that stores sell for real money.
class IAPProductCfgData : public TextCfgData {
 public:
  using Products = std::vector<Ref<IAP::IAPProduct>>;

  std::string ConfigFileName() const override { return "iapData"; }

  /// In the order of the file.
  const Products& AllIAP() const { return _allIAP; }
  const Products& Take(IAP::IAPType iapType) const;
  int Count(IAP::IAPType iapType) const { return static_cast<int>(Take(iapType).size()); }
  bool ContainProduct(const std::string& productId) const { return Take(productId) != nullptr; }

  /// By the name that the store gives it; none when there is no such product.
  Ref<IAP::IAPProduct> Take(const std::string& productId) const;
  /// The same for those of one class.
  template <class T>
  Ref<T> Take(const std::string& productId) const {
    return Take(productId).template As<T>();
  }
  template <class T>
  Ref<T> Take(IAP::IAPType iapType, int index) const {
    for (const auto& product : Take(iapType)) {
      if (const auto found = product.template As<T>(); found && found->index == index) return found;
    }
    return nullptr;
  }

  /// The store has told what a product costs.
  void UpdateProductPrice(const std::string& productId, const std::string& price);
  /// Shows all prices in yuan.
  void UpdateProductPriceCN();

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  void AddIAP(const Ref<IAP::IAPProduct>& iapProduct);

  Products _allIAP;
  std::map<IAP::IAPType, Products> _typedProducts;
};
