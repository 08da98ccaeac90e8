#pragma once
#include <cstdint>
#include <optional>

#include "config/modes/GameMode.h"
#include "config/places/TerrainName.h"
#include "engine/object/Promise.h"

/// How a request about a group ended.
struct GroupResult {
  static constexpr uint8_t NotConnected = 255;

  bool Success = false;
  uint8_t Code = 0;
};

/// Brings the player into battles: alone, or with others.
class RealtimeHelper {
 public:
  static bool IsInGroup();
  /// For the team mode that was chosen last.
  static Future<GroupResult> GroupAutoMatch();
  static Future<GroupResult> FreeFightMatch();

  /// Starts a battle without a server. The landscape is drawn if none is given; `groupProperties` are further settings
  /// of the battle, by `CloudMsgKey`.
  static void OfflineMode(GameMode gameMode, std::optional<TerrainName> terrainName = {},
                          DictionaryRef groupProperties = nullptr);
  /// What the others in a room know of the player.
  static DictionaryRef GetPlayerProperties(GameMode gameMode, int playEntry, bool autoStart);
  static void SetMatchFactor(Dictionary& playerProperties, const std::vector<int>& planeIds,
                             const std::vector<int>& coatIds, GameMode gameMode);
};
