#pragma once
#include <string>
#include <vector>

#include "engine/asset/Asset.h"

/// The words that players may not write: an asset of the bundle "filterwords".
class FilterWords : public Asset {
 public:
  std::vector<std::string> Words;
};
