#include "net/realtime/group/Group.h"

#include <algorithm>

#include "app/Utils.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameModeHelper.h"
#include "config/modes/GameModeTimeCfgData.h"
#include "config/planes/PlaneCategory.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "profiles/goods/VipProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

using Key = ParameterKey;
using Code = Realtime::GroupEventCode;

Group::Group(std::string id, const DictionaryRef& properties, const std::vector<DictionaryRef>& members)
    : Id(std::move(id)) {
  Update(properties, members);
}

/// Changes nothing when a member is not told of properly.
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

// ---------------------------------------------------------------- requests

bool Group::Send(uint8_t code, Dictionary content) const {
  content.Set(Key::GroupLobbyName, GroupLobbyName());
  return RealtimeClient::Rooms()->Raise(code, content);
}
bool Group::Change(uint8_t part, const Dictionary& properties) const {
  return Send(Code::UpdateGroup, {{part, properties}});
}

bool Group::StartMatch() const {
  if (IsMatching) Log::Info(Format("IsMatching : {0}", IsMatching));
  return !IsMatching && Send(Code::StartMatch);
}
bool Group::CancelMatch() const { return IsMatching && Send(Code::CancelMatch); }
bool Group::ChangeOpinion(bool agree) const { return Send(Code::ChangeOpinion, {{Key::Opinion, agree}}); }
bool Group::StartDirectly() const { return Send(Code::StartDirectly); }
bool Group::RemovePlayer(const std::string& userId) const { return Send(Code::RemovePlayer, {{Key::UserId, userId}}); }
void Group::ChatInGroup(const std::string& text) const {
  Send(Code::ChatInGroup, {{Key::ChatContent, text}, {Key::NickName, UserProfile::Inst()->UserAlias}});
}

static std::vector<int> CoatsOf(const std::vector<int>& planeIds) {
  std::vector<int> coats;
  for (const int plane : planeIds) coats.push_back(ProfileMgr::Get<CoatProfile>()->GetActiveCoat(plane));
  return coats;
}

bool Group::ChangeGameMode(::GameMode gameMode) const {
  const auto& times = CfgDataCollection::Get<GameModeTimeCfgData>();
  const int mode = static_cast<int>(gameMode);
  const Dictionary group{
      {Key::GameMode, mode},
      {Key::GroupQueryLimit, GameModeHelper::GetGroupQueryLimit(gameMode)},
      {Key::MaxPlayerCount, static_cast<uint8_t>(GameModeHelper::GetGroupMaxPlayerCount(gameMode))},
      {CloudMsgKey::GameTime, times->GetGameTime(gameMode)},
      {CloudMsgKey::OvertimeTime, times->GetGameOverTime(gameMode)},
      {CloudMsgKey::Terrain, static_cast<uint8_t>(Tarn::Utils::GenerateRandomTerrain(gameMode))},
      {Key::C1, mode},
  };
  const auto planes = SelectPlaneManager::GetPlaneList(gameMode, 0, PlaneCategory::None);
  const auto coats = CoatsOf(planes);
  Dictionary player{{CloudMsgKey::PlaneIds, ToValue(planes)}, {CloudMsgKey::CoatIds, ToValue(coats)}};
  RealtimeHelper::SetMatchFactor(player, planes, coats, gameMode);
  return Send(Code::UpdateGroup, {{Key::GroupProperties, group}, {Key::ActorProperties, player}});
}
bool Group::ChangeGameTime(int gameTime) const {
  return Change(Key::GroupProperties, {{CloudMsgKey::GameTime, gameTime}});
}
bool Group::ChangeTerrain(::TerrainName terrainName) const {
  return Change(Key::GroupProperties, {{CloudMsgKey::Terrain, static_cast<uint8_t>(terrainName)}});
}
bool Group::ChangeGameTimeAndTerrain(int gameTime, ::TerrainName terrainName) const {
  return Change(Key::GroupProperties,
                {{CloudMsgKey::GameTime, gameTime}, {CloudMsgKey::Terrain, static_cast<uint8_t>(terrainName)}});
}

bool Group::SendToGroupChannel(const std::string& msg) const {
  const auto user = UserProfile::Inst();
  Dictionary advertisement{
      {Key::GroupIsVisible, true},
      {Key::UserId, RealtimeClient::UserId()},
      {CloudMsgKey::GameMsg, msg},
      {CloudMsgKey::UserAvatar, user->UserAvatar()},
      {Key::NickName, user->UserAlias},
      {Key::SendToChannelTime, static_cast<int64_t>(Clock::Universal().ToUnix() * 1000)},
      {CloudMsgKey::CreatUserId, user->id},
      {CloudMsgKey::TeamId, user->TeamId},
      {CloudMsgKey::IsVip, ProfileMgr::Get<VipProfile>()->IsVip()},
  };
  if (user->InTeam()) {
    advertisement.Add(CloudMsgKey::TeamAvatar, ProfileMgr::Get<TeamProfile>()->TeamAvatar);
    advertisement.Add(CloudMsgKey::TeamName, ProfileMgr::Get<TeamProfile>()->TeamName);
  }
  return Change(Key::GroupProperties, advertisement);
}

bool Group::ChangePlanes(const std::vector<int>& planeIds, ::GameMode gameMode) const {
  const auto coats = CoatsOf(planeIds);
  Dictionary player{{CloudMsgKey::PlaneIds, ToValue(planeIds)}};
  RealtimeHelper::SetMatchFactor(player, planeIds, coats, gameMode);
  player.Add(CloudMsgKey::Technology, ProfileMgr::Get<TechnologyProfile>()->PruneJsonContent(planeIds));
  player.Add(CloudMsgKey::Equipment, ProfileMgr::Get<EquipmentProfile>()->PruneJsonContent(planeIds));
  player.Add(CloudMsgKey::CoatIds, ToValue(coats));
  return Change(Key::ActorProperties, player);
}
bool Group::ChangeCoats(const std::vector<int>& coatIds) const {
  return Change(Key::ActorProperties, {{CloudMsgKey::CoatIds, ToValue(coatIds)}});
}
bool Group::ChangeWeapon(const std::string& activeWeapons, int missileId, int cannonId, int decoyId,
                         int missileGrId) const {
  return Change(Key::ActorProperties, {{CloudMsgKey::Weapon, activeWeapons},
                                       {CloudMsgKey::MissileId, missileId},
                                       {CloudMsgKey::MissileGrId, missileGrId},
                                       {CloudMsgKey::CannonId, cannonId},
                                       {CloudMsgKey::DecoyId, decoyId}});
}
