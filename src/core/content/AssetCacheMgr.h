#pragma once
#include <map>
#include <string>

#include "core/MonoSingleton.h"

namespace GameFramework {

/// The assets that were asked for, by bundle and name; none for those that are not there.
class AssetCacheMgr : public MonoSingletonAC<AssetCacheMgr> {
 public:
  using Assets = std::map<std::string, Ref<Object>, std::less<>>;
  std::map<std::string, Assets, std::less<>> Bundles;

 protected:
  void Construct() override { Owner().Name = "AssetCacheMgr"; }
  void Release() override { Bundles.clear(); }
};

}  // namespace GameFramework
