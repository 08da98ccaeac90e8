#pragma once
#include <string>

#include "engine/asset/Asset.h"

namespace GameFramework {

/// Which build this is: a built-in asset.
class About : public Asset {
 public:
  std::string Builder;
  std::string BuildTime;
  std::string CommitId;
  std::string EngineVersion;
  int VersionCode = 0;

  /// Five lines, for the log.
  std::string ToString() const;
};

}  // namespace GameFramework
