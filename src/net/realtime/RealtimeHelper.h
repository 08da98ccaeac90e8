#pragma once
#include <cstdint>
#include <optional>

#include "config/places/TerrainName.h"
#include "config/races/LevelRaceType.h"
#include "engine/object/Promise.h"
#include "net/realtime/group/GroupResult.h"

enum class GameMode;

/// Brings the player into battles: alone, or with others.
class RealtimeHelper {
 public:
  /// Up to this level a player meets AI pilots only.
  static constexpr int AIOnlyLevel = 4;
  /// Where a request comes from.
  enum PlayEntry { ModeList = 0, QuickMatch = 1, GroupRoom = 2 };

  static bool IsInGroup();

  // ---- into a group. Pages take no input until there is a result.
  /// Makes a group. With `autoStart` the server looks for opponents at once. A landscape is drawn if none is given, and
  /// a `gameTime` of 0 is that of the mode.
  static Future<GroupResult> GroupAutoMatch(GameMode gameMode, int playEntry, std::optional<TerrainName> terrainName,
                                            int gameTime, bool autoStart);
  /// For the team mode that was chosen last, if it is open to the player.
  static Future<GroupResult> GroupAutoMatch();
  static Future<GroupResult> FreeFightMatch();
  /// Into the next versus battle that has a place.
  static Future<GroupResult> GroupQuikMatch();
  /// Joins the group of others: on the seat `position`, or on one of `alternativePositions`; -1 is any.
  static Future<GroupResult> JoinGroupMatch(const std::string& groupId, GameMode gameMode, int position = -1,
                                            const std::vector<int>& alternativePositions = {});
  static Future<GroupResult> JoinGroupMatch(const std::string& address, const std::string& groupId, GameMode gameMode,
                                            int position, const std::vector<int>& alternativePositions);
  /// From now on the server tells which groups look for players.
  static void SubscribeGroupList();

  /// Starts a battle without a server, unless a group waits for the player. The landscape is drawn if none is given;
  /// `groupProperties` are further settings of the battle, by `CloudMsgKey`.
  static void OfflineMode(GameMode gameMode, std::optional<TerrainName> terrainName = {},
                          DictionaryRef groupProperties = nullptr);
  /// The same for a mission of its mode, or a level of the week's `race`.
  static void OfflineMission(GameMode gameMode, int missionId, TerrainName terrainName,
                             std::optional<LevelRaceType> race = {});
  /// What the others in a room know of the player.
  static DictionaryRef GetPlayerProperties(GameMode gameMode, int playEntry, bool autoStart);
  static void SetMatchFactor(Dictionary& playerProperties, const std::vector<int>& planeIds,
                             const std::vector<int>& coatIds, GameMode gameMode);
};
