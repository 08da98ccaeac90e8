#include "core/content/TextureOriginalSizeData.h"

#include "engine/text/Letters.h"

glm::vec2 TextureOriginalSizeData::GetSize(const std::string& texture) const {
  const auto size = Data.find(InCapitals(texture));
  return size == Data.end() ? glm::vec2(0) : size->second;
}
