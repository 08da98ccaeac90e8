#pragma once
#include <span>

#include "config/CostType.h"
#include "config/tasks/DeedType.h"
#include "local/World.h"

enum class GameMode;
class OARewardTaskCfgData;

enum class Currency { CNY = 1, USD = 2 };
enum class BattleKind { Ranked = 901, Activity = 902, Solo = 903, Team = 904 };
/// The qualifier of deeds in one mode.
constexpr int ModeQualifier(GameMode mode) { return static_cast<int>(mode) + 1; }

/// Notes that a player has done something so many times. It counts for all his tasks once the present call has
/// succeeded.
void CountDeed(Player& player, DeedType type, int qualifier = 0, double amount = 1);

/// A battle that has ended, online or not.
struct FoughtBattle {
  GameMode Mode;
  bool Won = false;
  bool WithTeam = false;  // in a group with others
  int Kills = 0, CriticalHits = 0, Seconds = 0;
};
void CountBattle(Player& player, const FoughtBattle& battle);

/// A deed that counts for tasks of festivals. Their tables name deeds by codes, and a code may stand for several.
struct DeedCode {
  std::string_view Name;
  DeedType Type;
  int Qualifier = 0;
};
std::span<const DeedCode> DeedCodes();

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
