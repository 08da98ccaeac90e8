#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <string>

#include "engine/asset/Asset.h"

/// What textures measured before they were made smaller for their bundles.
class TextureOriginalSizeData : public Asset {
 public:
  std::map<std::string, glm::vec2> Data;  // by name in capitals

  /// (0, 0) when nothing is known of the texture.
  glm::vec2 GetSize(const std::string& texture) const;
};
