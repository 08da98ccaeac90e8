#include "app/content/TextureOriginalSizeData.h"

glm::vec2 TextureOriginalSizeData::GetSize(std::string texture) const {
  std::ranges::transform(texture, texture.begin(), [](unsigned char letter) { return std::toupper(letter); });
  const auto size = Data.find(texture);
  return size == Data.end() ? glm::vec2(0) : size->second;
}
