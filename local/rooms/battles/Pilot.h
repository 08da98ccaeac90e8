#pragma once
#include <chrono>
#include <random>
#include <vector>

#include "local/rooms/Match.h"
#include "local/rooms/battles/BattleUnit.h"
#include "profiles/goods/PremiumSnapshot.h"

enum class GameMode;

/// Where a player is. A player who comes back begins with `Loading` again. Pilots of the services are `Here`.
enum class Presence {
  Awaited,  // he has never come, so he has nothing to win or to lose
  Away,     // his connection is gone, his place is kept
  Loading,  // his client loads the landscape
  Loaded,   // it hears the battle's events, behind its loading page
  Here,
  GaveUp,  // for good: he hears the present result, also when he comes back, and is paid at the end
  Done,    // he has heard the result
};
/// How the battle has ended for him.
enum class Ending {
  Missed,  // he gave up lives, or was away for too long: he can't win, and loses reputation
  Out,     // he had no more lives when he left, which is as good as to stay
  Stayed,  // except perhaps for the last moments
};

/// The pilot who has a seat in a battle: a player, or a pilot of the services.
struct Pilot {
  int Player = 0;  // his number in the world
  bool IsReal = false;
  bool HasMates = false;  // from his own group
  int ActorNr = 0;
  Camp Side = Camp::Null;
  Dictionary Card;  // what all may know of him
  std::vector<int> Planes, Coats;
  int AIId = 0;             // of a pilot of the services
  Dictionary Choice;        // what he has told in his group
  PremiumSnapshot Premium;  // at the start
  BattleUnit* Unit = nullptr;

  Presence Where = Presence::Awaited;
  Ending End = Ending::Missed;  // known when he has left, or all is over
  std::optional<int> LeftAt;    // by the battle's clock, unless he came back
  bool IsPaid = false;          // a player who is away at the end is paid when he is back, or after a minute
  bool KnowsReward = false;     // he has logged in since he was paid, so his client must not add it again
  /// When he was told how the battle has ended; none as long as he wasn't, or has come back since.
  std::optional<std::chrono::steady_clock::time_point> ToldAt;
  bool TakesPart() const { return Where == Presence::Loaded || Where == Presence::Here; }

  int64_t MayCommandAt = 0;            // by the server's clock
  Dictionary WeaponsUsed, SmokesUsed;  // by id
};

/// The seats of a battle. Blue comes first.
std::vector<Pilot> SeatPilots(World& world, std::mt19937& random, const Match& match);
/// Gives his plane the numbers of his present life: he may fly another one in each.
void Arm(World& world, Pilot& pilot, GameMode mode);
