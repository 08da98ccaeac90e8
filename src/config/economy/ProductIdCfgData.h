#pragma once
#include <map>
#include <string>

#include "config/ICfgData.h"
#include "engine/asset/Asset.h"

/// What the stores call the game's products: by the store's channel, then by the game's own key. "Default" stands for
/// all channels that are not listed.
class ProductIdData : public Asset {
 public:
  std::map<std::string, std::map<std::string, std::string>> PlatformProductId;
};

/// The settings "ProductIdData".
class ProductIdCfgData : public IScriptableCfgData {
 public:
  std::string ConfigFileName() const override { return "ProductIdData"; }
  using IScriptableCfgData::LoadConfig;
  /// Throws InvalidCast for an object of another class.
  void LoadConfig(const Ref<Object>& settings) override;

  /// What the store of this build calls the product. An unknown key is logged, and gives an empty text.
  std::string FindProductID(const std::string& primaryKey) const;

 private:
  Ref<ProductIdData> _settings = New<ProductIdData>();
};
