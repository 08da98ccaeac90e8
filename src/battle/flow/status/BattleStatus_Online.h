#pragma once
#include "battle/flow/Camp.h"
#include "battle/flow/GameResult.h"
#include "battle/flow/status/BattleStatus.h"
#include "engine/type/Value.h"
#include "profiles/goods/PremiumSnapshot.h"

/// What an entry of `BattleStatus_Online::events` tells.
enum class BattleEventsCode {
  ShootDownPlayerPlane = 1,
  ShootDownCannonBattery = 2,
  ShootDownMissiltBattery = 3,
  ShootDownBuilding = 4,
};

/// How an online battle ended, as the room's server tells it.
class BattleStatus_Online : public BattleStatus {
 public:
  Camp camp = Camp::Null;
  int medal = 0;  // the player's, before the battle
  int seed = 0;   // of his rewards
  int score_blue = 0, score_red = 0;
  float fightScore = 0;
  int fightRank = 0;
  float avgMedal_blue = 0, avgMedal_red = 0;
  List events;
  int playEntry = 0;                         // 1: he came by the quick match
  GameResult gameResult = GameResult::None;  // none where everyone is ranked
  int reputation = 0;
  Dictionary teamHonor;
  bool legalFinishGame = false;  // he did not run away
  bool isPaid = false;           // his login had the reward already
  bool hasAnyOtherRealPlayer = false;
  int hashCode = 0;  // of the player himself
  PremiumSnapshot premium;

  /// One player's part in the status that the room's server sends. None when it makes no sense, or does not know the
  /// player or the mode.
  static Ref<BattleStatus_Online> Read(const Dictionary& told, int hashCode, int userId);

  // ---- of the player's side, and of the other one
  int OwnScore() const;
  int OpponentScore() const;

  /// These two throw: the room's server doesn't tell kills and deaths.
  int GetKillNpcCount() const override;
  int GetPlayerKilledCount() const override;
};
