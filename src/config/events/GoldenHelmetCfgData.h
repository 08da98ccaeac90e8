#pragma once
#include <functional>
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "config/tasks/LevelTrack.h"

/// What a level of the season pass gives: "diamond:50", or an empty text.
struct GoldenHelmetRwdCfgItem {
  int score = 0;            // the score that reaches the level
  std::string platinumRwd;  // for everybody
  std::string goldenRwd;    // with a ticket

  // In the place of `goldenRwd`: each season has rewards of its own, by its look. `forOwner` is for players who have
  // them already.
  std::vector<std::string> best, forOwner;

  std::string ToString() const;
};

/// The ticket for the golden rewards: 1 is the ticket alone, 2 has some levels with it.
class GoldenHelmetCfgTicket : public Object {
 public:
  int id = 0;
  int price = 0;  // in diamonds
  int addLevel = 0;
  float scale = 1;  // the discount that is shown
  int each = 0;     // by how much the price falls for each level that can't be given any more; 0: it stays
};

class GoldenHelmetSeason : public Object {
 public:
  int id = 0;
  int number = 0;  // as it is shown
  int look = 1;    // its pictures and best rewards: seasons take turns with them
  // In seconds since 1970.
  double startTimestamp = 0;
  double closeTimestamp = 0;
};

class GoldenHelmetTaskCfgDetail : public Object {
 public:
  int id = 0;
  int cond = 0;  // 0: for everybody, else with a ticket
  // What counts for the task: see `DeedType`. Both numbers together are the key of its texts.
  int targetType = 0;
  int targetExtra = 0;
  int targetAmount = 0;
  int score = 0;     // what the task gives
  int openTime = 0;  // seconds after the season has begun
  int uiId = 0;      // the page where it can be done
};

/// The season pass: levels that are reached with the score of weekly tasks.
class GoldenHelmetCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  // ---- levels; for one outside, the nearest level counts
  int MaxLevel() const { return _levels.MaxLevel(); }
  int GetMinScore(int level) const { return _levels.GetMinPoints(level); }
  int GetLevelUpNeedScore(int level) const { return _levels.GetLevelUpNeed(level); }
  int GetLevel(int score) const { return _levels.GetLevel(score); }
  float CalcLevelProgress(int score) const { return _levels.GetProgress(score); }
  std::string GetPlatinumRwd(int level) const { return GetRwd(level).platinumRwd; }
  std::string GetGoldenRwd(int level) const { return GetRwd(level).goldenRwd; }
  using Owns = std::function<bool(const std::string& resId)>;
  /// What a player with a ticket gets in a season.
  std::string GetSeasonRwd(int level, int seasonId, const Owns& owns) const;

  // ---- what diamonds buy
  int DiamondPerLev = 0;
  /// None when there is no such ticket.
  Ref<GoldenHelmetCfgTicket> GetTicket(int ticketId) const;
  /// The ticket as it is sold to a player of this level. Near the end it has only the levels that are left, for as much
  /// less, if the table has a price for each. None when it would have no level then.
  Ref<GoldenHelmetCfgTicket> GetTicketAt(int ticketId, int level) const;

  // ---- seasons and their weeks, which count from 1; times are seconds since 1970
  static constexpr int MaxWeekIndex = 10;
  /// None when there is no such season.
  Ref<GoldenHelmetSeason> GetSeason(int id) const;
  /// None between two seasons.
  Ref<GoldenHelmetSeason> GetSeasonAtGivenTime(double timestamp) const;
  /// The season that runs or has just ended, and the one behind it. What was earned can be claimed until that begins.
  Ref<GoldenHelmetSeason> GetLastSeason(double timestamp) const;
  Ref<GoldenHelmetSeason> GetNextSeason(double timestamp) const;
  /// The number of the season for which a card like "S2" gives levels. "S0" is for the one that runs, or the next.
  int GetSeasonOfCard(const std::string& card, double timestamp) const;
  /// `MaxWeekIndex` between two seasons.
  int GetWeekIdxAtGivenTime(double timestamp) const;

  // ---- tasks, the lowest id first
  std::vector<Ref<GoldenHelmetTaskCfgDetail>> GetTaskListWithWeekIdx(int weekIdx) const;
  /// None when there is no such task.
  Ref<GoldenHelmetTaskCfgDetail> GetTask(int taskId) const;

 private:
  void LoadRewards();
  void LoadSeasons();
  void LoadTasks();
  GoldenHelmetRwdCfgItem GetRwd(int level) const;

  LevelTrack _levels;
  std::map<int, GoldenHelmetRwdCfgItem> _rewards;
  std::vector<Ref<GoldenHelmetCfgTicket>> _tickets;
  std::vector<Ref<GoldenHelmetSeason>> _seasons;
  std::vector<Ref<GoldenHelmetTaskCfgDetail>> _tasks;
};
