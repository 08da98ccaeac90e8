#include "engine/text/DateTime.h"
#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Talk.h"

// What only walks and developers ask for. No live server knows these calls.

/// A reward as tables write it: "gold:500,FJ_201:1".
static Dictionary Give(World&, Player& player, const List& arguments) {
  GiveRewards(player, arguments.at(0).Text());
  return {};
}

/// One of the player's keys, as replies name them, gets this value. Without one he has none.
static Dictionary Set(World&, Player& player, const List& arguments) {
  player.Keys.Set(arguments.at(0).Text(), arguments.size() > 1 ? arguments[1] : Value());
  return {};
}

/// From now on it is this time, in seconds since 1970, for everybody.
static Dictionary SetClock(World& world, Player&, const List& arguments) {
  const int64_t ahead = std::llround(arguments.at(0).To(0.0) * 1000) - world.Now();
  world.Now = [ahead, before = world.Now] { return before() + ahead; };
  return {{"ServerTime", world.Now()}};
}

/// One of the players of the services, by his place among them, writes to the world.
static Dictionary Say(World& world, Player&, const List& arguments) {
  Crowd::Make(world);
  Player& speaker = *world.FindNumber(Crowd::First + arguments.at(0).To(0));
  Crowd::Write(world, speaker, kWorldTalk, MessageKind::WorldChat, arguments.at(1).Text());
  return {};
}

static const Calls walksCalls{{"Walk.Give", InWalk<Give>},
                              {"Walk.Set", InWalk<Set>},
                              {"Walk.SetClock", InWalk<SetClock>},
                              {"Walk.Say", InWalk<Say>}};
