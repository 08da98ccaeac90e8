#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/content/AssetBundleManifest.h"
#include "core/content/LoadOperation.h"
#include "engine/asset/Folders.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Func.h"

namespace GameFramework {

/// A bundle that assets can be loaded from.
class LoadedAssetBundle : public Object {
 public:
  Ref<Bundle> AssetBundle;
  int ReferencedCount = 1;
  /// The bundle has been released.
  Event<> Unload;

  std::string ToString() const;
};

/// Loads the installed content: the bundles that the manifest lists, and the assets in them. `Loader` knows which
/// bundle has what.
class ABManager : public Component {
 public:
  /// The key of the bundles whose name contains "encrypted".
  static void InitializeEncryption(std::string key);
  /// Reads the manifest. Throws when that can't be read, and may then be called again.
  static void Initialize(const std::string& platform = Folders::Platform);
  static void LoadManifest(const std::string& file);
  /// None before the manifest is read.
  static std::optional<::AssetBundleManifest> AssetBundleManifest;

  /// Loads every bundle of the manifest, then sets `Loaded`.
  static Routine LoadAllAssetbundles();
  static bool Loaded;
  /// Bundles that are missing or damaged: reported once, then skipped until the manager is initialised anew.
  static std::vector<std::string> Broken;
  /// Nothing of the installed content is missing.
  static bool IsWhole() { return AssetBundleManifest && Broken.empty(); }
  /// Ends all bundles and what was loaded from them, for new content. Initialise again afterwards.
  static Ref<Operation> Unload();

  // ---- single bundles; each is held as often as it was loaded
  /// None without a manifest.
  static Ref<AssetBundleLoadOperation> LoadAssetBundle(const std::string& bundle);
  static void UnloadAssetBundle(const std::string& bundle);
  /// None as long as the bundle, or one that it needs, is not there.
  static Ref<LoadedAssetBundle> GetLoadedAssetBundle(const std::string& bundle);

  // ---- assets: none, with an error in the log, when the bundle is not there
  /// With `UseCache` the asset is looked up once: asked for as another type later, it is none.
  template <class T>
  static Ref<T> LoadAsset(const std::string& bundle, const std::string& asset) {
    return ValueForm<Ref<T>>::Read(LoadCached(bundle, asset, TypeOf<T>())).value_or(nullptr);
  }
  static bool UseCache;
  /// Never from the cache.
  static Ref<Object> LoadAsset(const std::string& bundle, const std::string& asset, const Type& type);
  template <class T>
  static std::vector<Ref<T>> LoadAllAssets(const std::string& bundle) {
    const auto source = GetSource(bundle);
    return source ? source->LoadAll<T>() : std::vector<Ref<T>>();
  }
  /// Loads the bundle, too, when it is not there.
  template <class T>
  static Ref<AssetBundleLoadAssetOperation> LoadAssetAsync(const std::string& bundle, const std::string& asset) {
    return LoadAssetAsync(bundle, asset, TypeOf<T>());
  }
  static Ref<AssetBundleLoadAssetOperation> LoadAssetAsync(const std::string& bundle, const std::string& asset,
                                                           const Type& type);

  void Update() override { Step(); }

 private:
  friend class AssetBundleLoadOperation;

  static bool LoadAssetBundleInternal(const std::string& bundle);
  static void LoadDependencies(const std::string& bundle);
  static void UnloadAssetBundleInternal(const std::string& bundle);
  static void UnloadDependencies(const std::string& bundle);
  static void ProcessFinishedOperation(const std::string& bundle, const Ref<BundleLoad>& load);
  static void Step();
  static bool IsPending(const std::string& bundle);

  static Ref<Bundle> GetSource(const std::string& bundle);
  static Ref<Object> LoadCached(const std::string& bundle, const std::string& asset, const Type& type);
};

}  // namespace GameFramework
