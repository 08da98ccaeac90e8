#pragma once
#include "config/ICfgData.h"
#include "config/settings/AnimationParams.h"

/// The settings "AnimationParams"; the values of the class while there are none.
class AnimationCfgData : public IScriptableCfgData, public AnimationValues {
 public:
  std::string ConfigFileName() const override { return "AnimationParams"; }
  using IScriptableCfgData::LoadConfig;
  /// Throws InvalidCast for an object of another class.
  void LoadConfig(const Ref<Object>& settings) override;
};
