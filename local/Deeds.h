#pragma once
#include <span>

#include "config/CostType.h"
#include "local/World.h"

enum class GameMode;
class OARewardTaskCfgData;

/// What players do, as tasks know it: the numbers under "tt" in their tables. With each stands what its qualifier
/// tells; the tables have that under "te", where 0 is any.
enum class DeedType {
  LogIn = 1,  // for the first time in a day
  Share = 2,
  Recharge = 3,  // real money: `Currency`
  Spend = 4,     // money of the game: `CostType`
  DrawChest = 5,
  BuyWeapon = 6,  // packs
  UseItem = 7,
  CraftEquipment = 11,
  UpgradeEquipment = 12,
  AdvanceEquipment = 13,
  UpgradeTechnology = 14,
  GivePlane = 21,
  GiveCoat = 22,

  // The player has them, nothing counts them up.
  Level = 52,
  Medals = 102,
  TotalFlightSeconds = 262,

  // Battles: `ModeQualifier`, or one of `BattleKind`.
  FinishBattle = 201,
  WinBattle = 202,
  Kill = 203,
  CriticalHit = 204,
  // Seconds in battles of one kind, and in all.
  RankedSeconds = 205,
  ActivitySeconds = 206,
  SoloSeconds = 207,
  TeamSeconds = 208,
  FlightSeconds = 257,

  // Manoeuvres and stretches from 501 to 521: see `FightCtrlTaskDetector`.
  FirstManoeuvre = 501,
  LastManoeuvre = 521,

  MessageToTeam = 555,
  MessageToFriend = 556,
};

enum class Currency { CNY = 1, USD = 2 };
enum class BattleKind { Ranked = 901, Activity = 902, Solo = 903, Team = 904 };
/// Of one mode.
constexpr int ModeQualifier(GameMode mode) { return static_cast<int>(mode) + 1; }

/// A player has done something so many times. It counts for all his tasks once the present call has succeeded.
void CountDeed(Player& player, DeedType type, int qualifier = 0, double amount = 1);

/// A battle that has ended, online or not.
struct FoughtBattle {
  GameMode Mode;
  bool Won = false;
  bool WithTeam = false;  // in a group with others
  int Kills = 0, CriticalHits = 0, Seconds = 0;
};
void CountBattle(Player& player, const FoughtBattle& battle);

/// An activity of festivals whose tasks deeds fulfil.
struct TaskActivity {
  const char* Key;  // in "OAProfile"
  const char* ReceiveCall;
  bool IsDaily;
  const OARewardTaskCfgData& (*Periods)();
};
std::span<const TaskActivity, 7> TaskActivities();

/// For `World`: counts all that a player has done in a call.
void Settle(World& world, Player& player);
