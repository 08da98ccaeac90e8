#include "engine/asset/Json.h"
#include "engine/object/Random.h"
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

/// Sets one of the player's keys, as replies name them. Without a value it becomes none.
static Dictionary Set(World&, Player& player, const List& arguments) {
  player.Keys.Set(arguments.at(0).Text(), arguments.size() > 1 ? arguments[1] : Value());
  return {};
}

/// Sets the clock for everybody, in seconds since 1970.
static Dictionary SetClock(World& world, Player&, const List& arguments) {
  const int64_t ahead = std::llround(arguments.at(0).To(0.0) * 1000) - world.Now();
  world.Now = [ahead, before = world.Now] { return before() + ahead; };
  return {{"ServerTime", world.Now()}};
}

/// Lets a player of the services write to the world's chat. The first argument is his place among them.
static Dictionary Say(World& world, Player&, const List& arguments) {
  Crowd::Make(world);
  Player& speaker = *world.FindNumber(Crowd::First + arguments.at(0).To(0));
  Crowd::Write(world, speaker, kWorldTalk, MessageKind::WorldChat, arguments.at(1).Text());
  return {};
}

constexpr const char* kRemembered = ".remembered";
/// Remembers all that the player has.
static Dictionary Remember(World&, Player& player, const List&) {
  player.Keys.Remove(kRemembered);
  player.Keys.Set(kRemembered, Dictionary(player.Keys));
  Random::Seed(1);  // whatever is drawn by lot comes out the same again
  return {};
}
/// Gives that back: what he has done since has never happened. Tells whether that was anything.
static Dictionary Undo(World& world, Player& player, const List&) {
  const Dictionary before = player.Keys[kRemembered].Entries();
  player.Keys.Remove(kRemembered);
  const bool hasChanged = Json::Write(player.Keys) != Json::Write(before);
  player.Keys = before;
  Remember(world, player, {});
  return {{"HasChanged", hasChanged}};
}

static const Calls walksCalls{{"Walk.Give", InWalk<Give>},         {"Walk.Set", InWalk<Set>},
                              {"Walk.Remember", InWalk<Remember>}, {"Walk.Undo", InWalk<Undo>},
                              {"Walk.SetClock", InWalk<SetClock>}, {"Walk.Say", InWalk<Say>}};
