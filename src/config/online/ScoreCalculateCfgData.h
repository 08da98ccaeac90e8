#pragma once
#include <map>

#include "config/TextCfgData.h"

enum class GameMode;

/// What each deed scores in a mode. The columns of the file are named after the fields.
struct ScoreCalculateSlot {
  float AliveTime = 0;
  float TotalDamage = 0;
  float Assist = 0;
  float KillPlane = 0;
  float Die = 0;
  float KillBuild = 0;
  float KillCannonBattery = 0;
  float KillMisileBattery = 0;
  float CaptureFlag = 0;
  float ReturnFlag = 0;
  float CompleteCaptureFlag = 0;

  std::string ToString() const;
};

/// The scores of all online modes.
class ScoreCalculateCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "scoreCalculate"; }

  std::map<GameMode, ScoreCalculateSlot> ScoreCalculateData;

 protected:
  void Load(const std::string& cfgDataContent) override;
};
