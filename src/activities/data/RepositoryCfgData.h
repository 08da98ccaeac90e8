#pragma once
#include <string>

#include "activities/data/RepositoryCfgRes.h"
#include "config/ICfgData.h"

/// What can lie in the player's repository.
class RepositoryCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// None when there is no such item.
  Ref<RepositoryCfgRes> GetRepoCfgRes(const std::string& id) const;
};
