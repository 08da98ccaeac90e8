#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// A tier of the league.
struct LeagueMatchCfg {
  std::string title;
  int personRwd = 0;       // in diamonds, for a player
  int leagueMatchRwd = 0;  // for a team; 0: none
};

/// Players with `fromDown` medal points or more, but less than `fromTop`, begin the next season with `to`.
struct DowngradeCfg {
  int fromDown = 0;
  int fromTop = 0;  // -1: no end
  int to = 0;
};

/// The tiers of the league, and where players begin anew.
class LeagueMatchCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  const std::vector<LeagueMatchCfg>& GetList() const { return _leagueList; }
  const std::vector<DowngradeCfg>& GetDownGradeList() const { return _downList; }

 private:
  std::vector<LeagueMatchCfg> _leagueList;
  std::vector<DowngradeCfg> _downList;
};
