#pragma once
#include <string>

#include "engine/asset/Bundle.h"

namespace GameFramework {

/// Something that the bundle manager is working on: await it, or ask `Done`.
class LoadOperation : public Operation {
 public:
  /// Goes on with the work: the manager calls this again and again. False when nothing is left to do.
  virtual bool Update() = 0;
};

/// A bundle that is being loaded, with those that it needs. It is done, too, when that has failed.
class AssetBundleLoadOperation : public LoadOperation {
 public:
  explicit AssetBundleLoadOperation(std::string bundle) : _bundle(std::move(bundle)) {}
  bool Update() override;

 private:
  const std::string _bundle;
};

/// An asset that is being loaded, as its bundle may be, too.
class AssetBundleLoadAssetOperation : public LoadOperation {
 public:
  AssetBundleLoadAssetOperation(Ref<AssetBundleLoadOperation> bundleLoad, std::string bundle, std::string asset,
                                const Type& type)
      : _bundleLoad(std::move(bundleLoad)), _bundle(std::move(bundle)), _asset(std::move(asset)), _type(type) {}
  bool Update() override;
  /// None before it is done, and when there is no such asset.
  template <class T>
  Ref<T> GetAsset() const {
    return Result.As<T>();
  }
  Ref<Object> Result;

 private:
  const Ref<AssetBundleLoadOperation> _bundleLoad;
  const std::string _bundle, _asset;
  const Type& _type;
  Ref<AssetLoad> _load;
};

}  // namespace GameFramework
