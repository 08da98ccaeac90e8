#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

/// What the content build says of itself: its version, and its bundles in the order in which they are loaded.
struct AssetBundleManifest {
  struct AssetBundleBuild {
    std::string AssetBundleName;          // also its path: "ui/sprites"
    std::vector<std::string> Dependency;  // the bundles that it names itself
    std::string Hash;                     // of its content, 32 hexadecimal digits
    std::string Sha1;                     // of its file
  };
  struct Hash128 {
    uint64_t High = 0, Low = 0;
    friend bool operator==(const Hash128&, const Hash128&) = default;
  };

  // Keys and order are those of the file.
  std::string Builder;
  std::vector<AssetBundleBuild> Builds;
  std::string BuildTime;
  std::string Platform;
  std::string EngineVersion;
  std::string Version;
  int VersionCode = 0;

  std::vector<std::string> GetAllAssetBundles() const;
  /// None: there are no variants.
  std::vector<std::string> GetAllAssetBundlesWithVariant() const { return {}; }
  std::vector<std::string> GetDirectDependencies(std::string_view bundle) const;
  /// The direct ones with all that those need, in the order of their names.
  std::vector<std::string> GetAllDependencies(std::string_view bundle) const;
  Hash128 GetAssetBundleHash(std::string_view bundle) const;
  /// Whether it is listed, or one that is listed names it.
  bool Needs(std::string_view bundle) const;

  std::string ToJson() const;
  /// Fields that the text does not name keep their values. Throws FormatError when it is no manifest.
  void FromJson(std::string_view text);

 private:
  const AssetBundleBuild* Find(std::string_view bundle) const;
};
