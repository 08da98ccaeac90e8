#pragma once
#include <map>
#include <vector>

#include "config/TextCfgData.h"

enum class GameMode;

/// How long online battles last, in seconds. Modes that the file lacks keep the times of `GameModeHelper`.
class GameModeTimeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "gameModeTime"; }

  int GetGameTime(GameMode gameMode) const;
  int GetGameOverTime(GameMode gameMode) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  struct Times {
    int Battle;
    int Overtime;
  };
  std::map<GameMode, Times> _times;
};
