#pragma once
#include <map>
#include <string>

#include "config/ICfgData.h"
#include "config/economy/RepositoryCfgRes.h"

/// What can lie in the player's repository.
class RepositoryCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// None when there is no such item.
  Ref<RepositoryCfgRes> GetRepoCfgRes(const std::string& id) const;
  bool IsValidRes(const std::string& id) const;
  const std::map<std::string, Ref<RepositoryCfgRes>>& GetAllRepoCfgRes() const { return _items; }
  /// How many more of these items the player can take.
  int GetRepoMax(const std::string& id) const;

 private:
  std::map<std::string, Ref<RepositoryCfgRes>> _items;
};
