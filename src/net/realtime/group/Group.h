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
  std::vector<std::string> UserIds;  // the player's own, and stand-ins for those of the others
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
  /// But for the master, who decides when it begins.
  bool AllReady() const;
  bool IsRoomFull() const;
  bool Contain(const std::string& userId) const;
  bool Contain(int playerId) const;

 private:
  std::vector<DictionaryRef> _actorsProperties;
};
