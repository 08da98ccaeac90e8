#pragma once
#include <map>

#include "config/TextCfgData.h"

enum class GameMode;

/// How near a missile has to come to hit.
class MissileColliderSizeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "missileColliderSizeData"; }
  float GetColliderSize(GameMode gameMode) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<GameMode, float> _colliderSizes;
  float _defaultSize = 10;
};
