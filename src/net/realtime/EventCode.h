#pragma once
#include <cstdint>

namespace Realtime {

/// What happens in a battle's room. The numbers are those of the server.
struct EventCode {
  static constexpr uint8_t PlayerJoinBattlefiled = 0;
  static constexpr uint8_t PlayerLeaveBattlefiled = 1;
  static constexpr uint8_t LoadingSceneUnloaded = 2;
  static constexpr uint8_t ChangeSceneState = 6;
  static constexpr uint8_t UpdateBattleState = 11;
  static constexpr uint8_t UpdateDamageContent = 12;
  static constexpr uint8_t StartLoadBattlefield = 15;
  static constexpr uint8_t UnitJoinBattlefield = 20;
  static constexpr uint8_t UpdateLoadingState = 21;
  static constexpr uint8_t EnteringOvertime = 30;
  static constexpr uint8_t ApplyDamage = 47;
  static constexpr uint8_t CannonFire = 48;
  static constexpr uint8_t MissileFire = 49;
  static constexpr uint8_t SyncTime = 50;
  static constexpr uint8_t CaptureFlag = 51;
  static constexpr uint8_t RoundOver = 52;
  static constexpr uint8_t NextRound = 53;
  static constexpr uint8_t EventResponse = 54;
  static constexpr uint8_t CompletedCaptureFlag = 56;
  static constexpr uint8_t ReturnFlag = 57;
  static constexpr uint8_t LossFlag = 58;
  static constexpr uint8_t SendCommand = 59;
  static constexpr uint8_t DecoyFire = 60;
  static constexpr uint8_t UpdateBattleFlag = 61;
  static constexpr uint8_t ReleaseColorSmoke = 62;
  static constexpr uint8_t UpdateBattlefieldInfo = 63;
  static constexpr uint8_t UpdateBattleFlagBase = 64;
  static constexpr uint8_t RoundReset = 65;
  static constexpr uint8_t EarlyExit = 67;
  static constexpr uint8_t SetMissileTargetNull = 68;
  static constexpr uint8_t BroadcastInfo = 70;
  static constexpr uint8_t ChangeMasterClient = 71;
  static constexpr uint8_t Lua = 72;
  static constexpr uint8_t Ping = 98;
  static constexpr uint8_t FetchTimestamp = 99;
  static constexpr uint8_t GameOver = 100;
  static constexpr uint8_t Debug = 150;
};

}  // namespace Realtime
