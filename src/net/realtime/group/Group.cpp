#include "net/realtime/group/Group.h"

#include <algorithm>

#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/group/ParameterKey.h"

using Key = ParameterKey;

Group::Group(std::string id, const DictionaryRef& properties, const std::vector<DictionaryRef>& members)
    : Id(std::move(id)) {
  Update(properties, members);
}

/// Throws, and changes nothing, when a member has no id.
void Group::Update(const DictionaryRef& properties, const std::vector<DictionaryRef>& members) {
  std::vector<std::string> users;
  std::vector<int> players;
  for (const auto& member : members) {
    if (!member->Has(Key::UserId) || !member->Has(Key::PlayerId)) throw ArgumentError("A member of a group has no id.");
    users.push_back(member->Get<std::string>(Key::UserId));
    players.push_back(member->Get<int>(Key::PlayerId));
  }
  Properties = properties;
  _actorsProperties = members;
  UserIds = std::move(users);
  PlayerIds = std::move(players);
}

// ---------------------------------------------------------------- what is known

std::string Group::GroupLobbyName() const { return Properties->Get<std::string>(Key::GroupLobbyName); }
std::string Group::MasterUserId() const { return Properties->Get<std::string>(Key::MasterUserId); }
int Group::GameTime() const { return Properties->Get<int>(CloudMsgKey::GameTime); }
GameMode Group::GameMode() const { return Properties->Get<::GameMode>(Key::GameMode); }
TerrainName Group::TerrainName() const { return Properties->Get<::TerrainName>(CloudMsgKey::Terrain); }
int Group::MaxPlayerCount() const { return Properties->Get<uint8_t>(Key::MaxPlayerCount); }

bool Group::IsReady(const std::string& userId) const {
  const auto found = std::ranges::find(UserIds, userId);
  return found != UserIds.end() &&
         _actorsProperties[static_cast<size_t>(found - UserIds.begin())]->Get<bool>(Key::Opinion);
}
bool Group::AllReady() const {
  return std::ranges::all_of(UserIds, [&](const auto& user) { return user == MasterUserId() || IsReady(user); });
}
bool Group::IsRoomFull() const { return MaxPlayerCount() == PlayerCount(); }
bool Group::Contain(const std::string& userId) const { return std::ranges::count(UserIds, userId) > 0; }
bool Group::Contain(int playerId) const { return std::ranges::count(PlayerIds, playerId) > 0; }
