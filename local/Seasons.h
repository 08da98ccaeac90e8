#pragma once
#include "local/World.h"

/// What becomes of the players with each season of ranked battles.
struct Seasons {
  /// When the present season begins and ends, in the form of replies.
  static Dictionary Time(const World& world);
  /// Ends the last season, if that is due: places become rewards, and the most successful begin with fewer medals.
  static void Renew(World& world);

  /// The best players by one of their keys, "VSPoint" or "SeasonVSPoint". Players who haven't flown in a season have no
  /// place in it.
  static List BestPlayers(const World& world, const std::string& medals, size_t count = kListed);
  /// Notes that the player has flown in this season.
  static void NoteFlight(Player& player) { player.Keys.Set(kHasFlown, 1); }
  static List BestTeams(World& world);
  /// The three best players of the last season.
  static List LastBest(World& world);

 private:
  static bool HasFlown(const Player& player);
  static void RewardPlayers(World& world);
  static void RewardTeams(World& world);

  static constexpr size_t kListed = 100;
  static constexpr const char* kHasFlown = ".hasFlown";
};
