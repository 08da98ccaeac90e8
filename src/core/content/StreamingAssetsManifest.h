#pragma once
#include <string>
#include <vector>

#include "engine/asset/Asset.h"

namespace GameFramework {

/// The files of content that came with the program: a built-in asset, which `tools/pack` writes.
class StreamingAssetsManifest : public Asset {
 public:
  std::vector<std::string> Paths;  // below the shipped folder, and later below the writable one
};

}  // namespace GameFramework
