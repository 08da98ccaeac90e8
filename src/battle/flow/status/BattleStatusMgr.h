#pragma once
#include <string>

#include "battle/flow/status/BattleStatus.h"
#include "engine/type/Value.h"

class BattleStatus_Offline;

/// Keeps the record of the present battle, and what the player gets for it.
class BattleStatusMgr {
 public:
  /// None in the tutorial, and online until the battle is over.
  static Ref<::BattleStatus> BattleStatus;
  /// Rewards by their resource; keys with "#" explain them. See `BattleResultCalcSimulator`. It outlasts the battle;
  /// none before the first one is over.
  static DictionaryRef BattleResult;

  static void StartBattle();
  /// The record that an offline mode keeps; none for other modes.
  static Ref<BattleStatus_Offline> MakeStatus(GameMode mode);
  /// Ends the record of an offline battle, and counts the reward.
  static void FinishBattle();
  /// The room's server has told how a battle ended.
  static void HandleRealtimeResponse(const std::string& jsonContent);
};
