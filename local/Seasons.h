#pragma once
#include "local/World.h"

/// The seasons of ranked battles. They begin on the 1st and on the 15th, at midnight in UTC+8.
struct Seasons {
  /// When the present one begins and ends, in the form of replies.
  static Dictionary Time(const World& world);
  /// Ends the last one, if that is due: places become rewards, and the most successful begin with fewer medals.
  static void Renew(World& world);

  /// The best players by one of their keys, "VSPoint" or "SeasonVSPoint".
  static List BestPlayers(const World& world, const std::string& medals, size_t count = kListed);
  static List BestTeams(World& world);
  /// The first three of the last season.
  static List LastBest(World& world);

 private:
  static constexpr size_t kListed = 100;
};
