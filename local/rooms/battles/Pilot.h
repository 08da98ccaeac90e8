#pragma once
#include <random>
#include <vector>

#include "local/rooms/Match.h"
#include "local/rooms/battles/BattleUnit.h"
#include "profiles/goods/PremiumSnapshot.h"

enum class GameMode;

/// Who has a seat in a battle: a player, or a pilot of the services in his place.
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

  // ---- where he is
  bool WasHere = false;       // the room has seen him
  bool IsLoaded = false;      // he hears the battle's events
  bool IsReady = false;       // and sees it
  bool HasLeft = false;       // for good
  bool WasOut = false;        // he had no more lives when he left
  std::optional<int> LeftAt;  // by the battle's clock, unless he came back
  bool HasStayed = false;     // to the end
  bool IsExcused = false;     // he was away then, but not for long
  bool IsPaid = false;
  bool KnowsResult = false;
  int64_t MayCommandAt = 0;            // by the server's clock
  Dictionary WeaponsUsed, SmokesUsed;  // by id
};

/// The seats of a battle. Blue comes first.
std::vector<Pilot> SeatPilots(World& world, std::mt19937& random, const Match& match);
/// Gives his plane the numbers of his present life: he may fly another one in each.
void Arm(World& world, Pilot& pilot, GameMode mode);
