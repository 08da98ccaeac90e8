#pragma once
#include <string>
#include <vector>

#include "config/places/TerrainName.h"
#include "engine/type/Value.h"

enum class GameMode;

/// What a member has written to the others.
struct GroupChat {
  std::string NickName;
  std::string TextContent;
};

/// The players who want to fight together, before their battle, as the server has last told of them.
class Group : public Object {
 public:
  Group(std::string id, const DictionaryRef& properties, const std::vector<DictionaryRef>& members);

  std::string Id;
  std::vector<GroupChat> Chats;
  bool IsMatching = false;    // the server looks for others to fight with
  bool MatchSuccess = false;  // and has found them
  /// See `ParameterKey` and `CloudMsgKey`.
  DictionaryRef Properties;
  std::vector<std::string> UserIds;  // as `RealtimeClient::UserId` names players
  std::vector<int> PlayerIds;

  // ---- the group
  std::string GroupLobbyName() const;
  std::string MasterUserId() const;
  int GameTime() const;  // in seconds
  ::GameMode GameMode() const;
  ::TerrainName TerrainName() const;
  int MaxPlayerCount() const;

  // ---- its members
  /// In the order in which they came.
  const std::vector<DictionaryRef>& ActorsProperties() const { return _actorsProperties; }
  void Update(const DictionaryRef& properties, const std::vector<DictionaryRef>& members);
  int PlayerCount() const { return static_cast<int>(_actorsProperties.size()); }
  bool IsReady(const std::string& userId) const;
  /// Whether all members are ready, but for the master, who decides when it begins.
  bool AllReady() const;
  bool IsRoomFull() const;
  bool Contain(const std::string& userId) const;
  bool Contain(int playerId) const;

  // ---- requests to the server, which give whether they were sent: see `RealtimePlugin`
  bool StartMatch() const;
  bool CancelMatch() const;
  bool ChangeOpinion(bool agree) const;
  bool StartDirectly() const;
  bool RemovePlayer(const std::string& userId) const;
  void ChatInGroup(const std::string& text) const;
  bool ChangeGameMode(::GameMode gameMode) const;
  bool ChangeGameTime(int gameTime) const;
  bool ChangeTerrain(::TerrainName terrainName) const;
  bool ChangeGameTimeAndTerrain(int gameTime, ::TerrainName terrainName) const;
  bool SendToGroupChannel(const std::string& msg) const;
  bool ChangePlanes(const std::vector<int>& planeIds, ::GameMode gameMode) const;
  bool ChangeCoats(const std::vector<int>& coatIds) const;
  bool ChangeWeapon(const std::string& activeWeapons, int missileId, int cannonId, int decoyId, int missileGrId) const;

 private:
  bool Ask(uint8_t code, Dictionary content = {}) const;
  bool Change(uint8_t part, const Dictionary& properties) const;

  std::vector<DictionaryRef> _actorsProperties;
};
