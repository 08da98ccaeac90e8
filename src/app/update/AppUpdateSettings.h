#pragma once
#include <string>

#include "engine/asset/Asset.h"

namespace GameFramework {

/// Where the update servers are.
class AppUpdateSettings : public Asset {
 public:
  std::string BaseUrl;
  // Paths behind it, or whole addresses.
  std::string VersionUpdate = "/update/versionupdate";
  std::string AssetUpdate = "/update/assetupdate";
  std::string VersionAndAssetUpdate = "/update/versionandassetupdate";
  std::string AppState = "/state/checkappstate";

  int Timeout = 20;  // seconds, for each question

  std::string Address(const std::string& path) const { return path.starts_with('/') ? BaseUrl + path : path; }
};

}  // namespace GameFramework
