#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/Seasons.h"

static Dictionary GetTopPlayers(World& world, Player&, const List&) {
  Crowd::Make(world);
  return {{"TopPlayers", Seasons::BestPlayers(world, "VSPoint")}};
}
static Dictionary GetSeasonTopPlayers(World& world, Player&, const List&) {
  Crowd::Make(world);
  return {{"TopPlayers", Seasons::BestPlayers(world, "SeasonVSPoint")}, {"LastTopPlayers", Seasons::LastBest(world)}};
}
static Dictionary GetSeasonTopTeams(World& world, Player&, const List&) {
  return {{"TopTeams", Seasons::BestTeams(world)}};
}

static const Calls boardsCalls{
    {"GetTopPlayers", GetTopPlayers},
    {"GetSeasonTopPlayers", GetSeasonTopPlayers},
    {"GetSeasonTopTeams", GetSeasonTopTeams},
};
