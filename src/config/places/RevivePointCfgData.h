#pragma once
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "config/TextCfgData.h"
#include "config/places/RevivePointData.h"

/// Where planes come back after they were shot down.
class RevivePointCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "revivePointData"; }
  /// One of the five best points at random: not too near to the enemies, nor too far. Any place when there is none.
  glm::vec3 GetRevivePoint(const std::vector<glm::vec3>& enemyPoints) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::optional<std::vector<RevivePointData>> _revivePointDatas;
};
