#pragma once
#include <map>
#include <vector>

#include "config/TextCfgData.h"

enum class GameMode;

/// What each star of a career mission gives. Stars count from 1; one that the mission does not have gives 0.
class CareerRewardCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "careerReward"; }

  int GetRewardCrystal(GameMode gameMode, int missionID, int starNum) const;
  int GetRewardGold(GameMode gameMode, int missionID, int starNum) const;
  int GetRewardExp(GameMode gameMode, int missionID, int starNum) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  using Amounts = std::map<std::string, std::vector<int>>;  // of "BOSS@3", star by star
  static int GetRewardAmount(const Amounts& amounts, GameMode gameMode, int missionID, int starNum);

  Amounts _crystal;
  Amounts _gold;
  Amounts _exp;
};
