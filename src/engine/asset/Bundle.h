#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/asset/Archive.h"
#include "engine/asset/Asset.h"
#include "engine/object/Operation.h"

/// An asset that is being loaded.
class AssetLoad : public Operation {
 public:
  /// None when there is no such asset.
  Ref<Object> Result;
};

/// A pack of assets. Each is read when it is first asked for, and is the same object from then on.
class Bundle : public Object {
 public:
  /// Use LoadBundle.
  explicit Bundle(Archive archive);
  ~Bundle() override;

  /// As content names it: "ui/prefabs".
  const std::string Name;
  /// The bundle of this name, if it is loaded; else none.
  static Ref<Bundle> Find(std::string_view name);

  /// None when there is no such asset, or it is of another type. A component's class gives that component of the
  /// template.
  template <class T>
  Ref<T> Load(std::string_view name) {
    return Load(name, TypeOf<T>()).template As<T>();
  }
  Ref<Object> Load(std::string_view name, const Type& type);
  /// The asset is read in the next frame.
  template <class T>
  Ref<AssetLoad> LoadAsync(std::string_view name) {
    return LoadAsync(name, TypeOf<T>());
  }
  Ref<AssetLoad> LoadAsync(std::string_view name, const Type& type);
  /// All assets of a type, or those in a folder of the bundle.
  template <class T>
  std::vector<Ref<T>> LoadAll(std::string_view folder = {}) {
    std::vector<Ref<T>> all;
    for (const auto& asset : LoadAll(TypeOf<T>(), folder)) all.push_back(asset.template As<T>());
    return all;
  }
  std::vector<Ref<Object>> LoadAll(const Type& type, std::string_view folder = {});

  /// Nothing more can be loaded from it. What has been loaded stays until nobody uses it, or is destroyed too.
  void Unload(bool loadedObjectsToo);

  /// An asset that a file of this bundle names: the bundle's own come first, then those of the bundles that it needs,
  /// then the built-in ones.
  Ref<Object> LoadReferred(std::string_view name, const Type& type);

 private:
  struct Entry {
    std::string Name;
    size_t File;
    const AssetKind* Kind;
    std::optional<Ref<Object>> Asset = {};  // once it has been read; none when that failed
  };
  friend Ref<Operation> ReleaseUnusedAssets();
  static void End(const Ref<Object>& asset);

  Ref<Object> Read(Entry& entry, const Type& type);

  std::optional<Archive> _archive;  // none once it is unloaded
  std::vector<std::string> _needs;
  std::vector<Entry> _entries;  // by name
};

/// A bundle that is being loaded.
class BundleLoad : public Operation {
 public:
  /// None when it could not be read; the reason stands in the log.
  Ref<::Bundle> Bundle;
};

Ref<BundleLoad> LoadBundle(const std::string& path);
/// `name` stands in error messages.
Ref<BundleLoad> LoadBundle(std::string bytes, std::string name);

/// Frees the assets that nothing refers to except other unused assets. It is done inside the call.
Ref<Operation> ReleaseUnusedAssets();
