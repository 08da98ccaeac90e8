#include "core/content/AssetBundleManifest.h"

#include <charconv>

#include "engine/asset/Json.h"
#include "engine/type/Error.h"

const AssetBundleManifest::AssetBundleBuild* AssetBundleManifest::Find(std::string_view bundle) const {
  const auto found = std::ranges::find(Builds, bundle, &AssetBundleBuild::AssetBundleName);
  return found == Builds.end() ? nullptr : &*found;
}

std::vector<std::string> AssetBundleManifest::GetAllAssetBundles() const {
  std::vector<std::string> names;
  for (const auto& build : Builds) names.push_back(build.AssetBundleName);
  return names;
}

std::vector<std::string> AssetBundleManifest::GetDirectDependencies(std::string_view bundle) const {
  const auto* build = Find(bundle);
  return build ? build->Dependency : std::vector<std::string>();
}

std::vector<std::string> AssetBundleManifest::GetAllDependencies(std::string_view bundle) const {
  std::set<std::string> all;
  std::vector<std::string> next = GetDirectDependencies(bundle);
  while (!next.empty()) {
    const std::string name = std::move(next.back());
    next.pop_back();
    if (all.insert(name).second) std::ranges::copy(GetDirectDependencies(name), std::back_inserter(next));
  }
  return {all.begin(), all.end()};
}

AssetBundleManifest::Hash128 AssetBundleManifest::GetAssetBundleHash(std::string_view bundle) const {
  const auto* build = Find(bundle);
  Hash128 hash;
  if (!build || build->Hash.size() != 32) return hash;
  const char* digits = build->Hash.data();
  std::from_chars(digits, digits + 16, hash.High, 16);
  std::from_chars(digits + 16, digits + 32, hash.Low, 16);
  return hash;
}

bool AssetBundleManifest::Needs(std::string_view bundle) const {
  return std::ranges::any_of(Builds, [&](const AssetBundleBuild& build) {
    return build.AssetBundleName == bundle || std::ranges::count(build.Dependency, bundle);
  });
}

std::string AssetBundleManifest::ToJson() const { return Json::Write(ToValue(*this), true); }

void AssetBundleManifest::FromJson(std::string_view text) {
  if (!Json::Fill(text, *this)) throw FormatError("The manifest of the bundles is no JSON object.");
}
