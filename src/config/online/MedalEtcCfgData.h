#pragma once
#include <map>

#include "config/TextCfgData.h"

/// What a kill gives the players of one area.
struct MedalEtcCfgItem {
  int area = 0;
  int minMedal = 0;  // medal points from which players belong to it
  int rwd1v1 = 0;    // gold
  int rwd2v2 = 0;
  int rwd4v4 = 0;
  int exp1v1 = 0;
  int exp2v2 = 0;
  int exp4v4 = 0;
};

/// The areas into which medal points divide the players. They count from 1 to `MaxArea`; for an area outside, the
/// nearest one counts.
class MedalEtcCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "medalEtcData"; }

  int MaxArea = 0;

  int GetArea(int medal) const;
  /// For an area that the file lacks: one without rewards, which nobody reaches.
  MedalEtcCfgItem GetCfgItem(int area) const;
  int GetMinMedal(int area) const { return GetCfgItem(area).minMedal; }
  int Get1v1KillGold(int area) const { return GetCfgItem(area).rwd1v1; }
  int Get2v2KillGold(int area) const { return GetCfgItem(area).rwd2v2; }
  int Get4v4KillGold(int area) const { return GetCfgItem(area).rwd4v4; }
  int Get1v1KillExp(int area) const { return GetCfgItem(area).exp1v1; }
  int Get2v2KillExp(int area) const { return GetCfgItem(area).exp2v2; }
  int Get4v4KillExp(int area) const { return GetCfgItem(area).exp4v4; }

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, MedalEtcCfgItem> _areas;
};
