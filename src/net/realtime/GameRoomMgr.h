#pragma once
#include <vector>

#include "battle/flow/Camp.h"
#include "config/modes/GameMode.h"
#include "config/places/TerrainName.h"
#include "engine/type/Value.h"

/// The room of the battle that the player is in.
class GameRoomMgr {
 public:
  static inline ::GameMode GameMode = ::GameMode::SURVIVAL;
  static inline ::TerrainName TerrainName = ::TerrainName::HD;
  static inline Camp MyCamp = Camp::Null;
  static bool IsOnlineGame();
  /// One record for each player: see `CloudMsgKey`.
  [[clang::no_destroy]] static inline std::vector<Dictionary> ActorsProperties;
  /// The battle waits for it: its loading page has been filled.
  static inline bool LoadingScnenDisplyEnd = false;
  static void Reset();
};
