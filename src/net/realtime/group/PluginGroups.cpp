// How `RealtimePlugin` deals with groups.
#include "config/planes/PlaneCategory.h"
#include "core/math/Sort.h"
#include "engine/text/Text.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "text/InputFilter.h"
#include "ui/pages/TipsMar.h"

using Key = ParameterKey;
using Code = Realtime::GroupEventCode;

DisplayGroup::DisplayGroup(const Dictionary& group)
    : GroupId(group.Get<std::string>(Key::GroupId)),
      GameMode(group.Get<::GameMode>(Key::GameMode)),
      GameMsg(InputFilter::FromOthers(group.Get<std::string>(CloudMsgKey::GameMsg), InputFilter::LongestLine)),
      CreatorName(InputFilter::FromOthers(group.Get<std::string>(Key::NickName))),
      CreatorAvatar(group.Get<std::string>(CloudMsgKey::UserAvatar)),
      CreatorTeamId(group.Get<int>(CloudMsgKey::TeamId)),
      CreatorTeamAvatar(group.Get<std::string>(CloudMsgKey::TeamAvatar)),
      CreatorTeamName(InputFilter::FromOthers(group.Get<std::string>(CloudMsgKey::TeamName))),
      CreateAt(group.Get<int64_t>(Key::SendToChannelTime)),
      PlayerCount(group.Get<int>(Key::GroupPlayerCount)),
      MaxPlayerCount(group.Get<uint8_t>(Key::MaxPlayerCount)),
      CreateUserId(group.Get<std::string>(Key::UserId)),
      CreatId(group.Get<int>(CloudMsgKey::CreatUserId)),
      IsVip(group.Get<bool>(CloudMsgKey::IsVip)) {}

// ---------------------------------------------------------------- requests

static bool Send(uint8_t code, Dictionary content) {
  content.Set(Key::GroupLobbyName, RealtimePlugin::GroupLobbyName);
  return RealtimeClient::Rooms()->Raise(code, content);
}

bool RealtimePlugin::CreateGroup(const std::string& groupId, uint8_t maxPlayerCount,
                                 const DictionaryRef& groupProperties, const DictionaryRef& playerProperties) {
  if (Group) return false;
  const DictionaryRef properties = groupProperties ? groupProperties : DictionaryRef(std::make_shared<Dictionary>());
  if (!groupId.empty()) properties->Set(Key::GroupId, groupId);
  properties->Add(Key::MaxPlayerCount, maxPlayerCount);
  Dictionary content{{Key::GroupProperties, properties}};
  if (playerProperties) content.Add(Key::ActorProperties, playerProperties);
  return Send(Code::CreateGroup, content);
}
bool RealtimePlugin::JoinGroup(const std::string& groupId, const DictionaryRef& playerProperties) {
  if (Group) return false;
  Dictionary content{{Key::GroupId, groupId}};
  if (playerProperties) content.Add(Key::ActorProperties, playerProperties);
  return Send(Code::JoinGroup, content);
}
void RealtimePlugin::RemoveGroup(const std::string& groupId) { Send(Code::RemoveGroup, {{Key::GroupId, groupId}}); }
void RealtimePlugin::SubscribeGroupList(bool subscribe) {
  Send(Code::SubscribeGroupList, {{Key::Subscribe, subscribe}});
  if (!subscribe) GroupList.clear();
}
void RealtimePlugin::SubscribeGroupLobbyStates(bool subscribe) {
  RealtimeClient::Rooms()->Raise(Code::SubscribeGroupLobbyStats, Dictionary{{Key::Subscribe, subscribe}});
}
bool RealtimePlugin::LeaveGroup() {
  if (!Group) return false;
  Group = nullptr;
  return _isLeaving = Send(Code::LeaveGroup, {});
}

void RealtimePlugin::UpdateGroup(const DictionaryRef& groupProperties, const DictionaryRef& playerProperties) {
  if (!Group) return;
  Dictionary content;
  if (groupProperties) content.Add(Key::GroupProperties, groupProperties);
  if (playerProperties) content.Add(Key::ActorProperties, playerProperties);
  Send(Code::UpdateGroup, content);
}

bool RealtimePlugin::StartMatch() { return Group && Group->StartMatch(); }
bool RealtimePlugin::CancelMatch() { return Group && Group->CancelMatch(); }
bool RealtimePlugin::ChangeOpinion(bool agree) { return Group && Group->ChangeOpinion(agree); }
bool RealtimePlugin::StartDirectly() { return Group && Group->StartDirectly(); }
bool RealtimePlugin::RemovePlayer(const std::string& userId) { return Group && Group->RemovePlayer(userId); }
void RealtimePlugin::ChatInGroup(const std::string& text) {
  if (Group) Group->ChatInGroup(text);
}
bool RealtimePlugin::ChangeGameMode(GameMode gameMode) {
  if (!Group) Log::Error("Not In a Group ");
  return Group && Group->ChangeGameMode(gameMode);
}
bool RealtimePlugin::ChangeGameTime(int gameTime) { return Group && Group->ChangeGameTime(gameTime); }
bool RealtimePlugin::ChangeTerrain(TerrainName terrainName) { return Group && Group->ChangeTerrain(terrainName); }
bool RealtimePlugin::ChangeGameTimeAndTerrain(int gameTime, TerrainName terrainName) {
  return Group && Group->ChangeGameTimeAndTerrain(gameTime, terrainName);
}
bool RealtimePlugin::SendToGroupChannel(const std::string& msg) { return Group && Group->SendToGroupChannel(msg); }
bool RealtimePlugin::ChangePlanes(const std::vector<int>& planeIds, GameMode gameMode) {
  return Group && Group->ChangePlanes(planeIds, gameMode);
}
void RealtimePlugin::TellPlanes() {
  if (!Group) return;
  const auto planes = SelectPlaneManager::GetPlaneList(Group->GameMode(), 0, PlaneCategory::None);
  if (std::ranges::count(planes, 0) == 0) ChangePlanes(planes, Group->GameMode());
}
bool RealtimePlugin::ChangeCoats(const std::vector<int>& coatIds) { return Group && Group->ChangeCoats(coatIds); }
bool RealtimePlugin::ChangeWeapons(const std::string& activeWeapons, int missileId, int cannonId, int decoyId,
                                   int missileGrId) {
  return Group && Group->ChangeWeapon(activeWeapons, missileId, cannonId, decoyId, missileGrId);
}

bool RealtimePlugin::IsMasterUser() { return !Group || Group->MasterUserId() == RealtimeClient::UserId(); }

// ---------------------------------------------------------------- what the server says

void RealtimePlugin::GroupEventCall(uint8_t eventCode, const Dictionary& content) {
  const auto result = content.Get<uint8_t>(Key::ResultCode);
  const auto fail = [=](const char* what, Event<>& event) {
    Log::Info(Format("{0} Failed : {1}", what, result));
    event();
  };
  switch (eventCode) {
    case Code::StartGame:
      return StartGame(content);
    case Code::ChangeOpinion:
      if (result != 0) return fail("ChangeOpinion", OnFailedChangeOpinionEvent);
      OnUpdateGroup(content);
      return OnChangeOpinionEvent();
    case Code::ChatInGroup:
      return OnChatInGroup(content);
    case Code::CancelMatch:
      if (result != 0) return OnFailedCancelMatchEvent();
      if (Group) Group->IsMatching = false;
      return OnCancelMatchEvent();
    case Code::StartMatch:
      if (result != 0) return OnFailedStartMatchEvent(result);
      if (Group) Group->IsMatching = true;
      return OnStartMatchEvent();
    case Code::RemoveGroup:
      return RemoveGroupCallback(content);
    case Code::UpdateGroup:
      return OnUpdateGroup(content);
    case Code::LeaveGroup:
      if (result == 0) return LeaveGroupCallback(content);
      _isLeaving = false;
      return fail("LeaveGroup", OnFailedLeaveGroupEvent);
    case Code::JoinGroup:
      return JoinGroupCallback(content);
    case Code::GroupListUpdate:
      return UpdateGroupListUpdate(content[RoomClient::kContentKey].Entries());
    case Code::GroupList:
      return UpdateGroupList(content[RoomClient::kContentKey].Entries());
    default:
      return;
  }
}

/// Cleans what others have written into their records: it is shown in texts that know tags for colours.
static void Clean(const DictionaryRef& member) {
  for (const uint8_t key : {Key::NickName, CloudMsgKey::TeamName}) {
    if (member->Has(key)) member->Set(key, InputFilter::FromOthers(member->Get<std::string>(key)));
  }
}

void RealtimePlugin::OnUpdateGroup(const Dictionary& content) {
  if (_isLeaving) return;  // the server doesn't know yet that the player leaves
  const auto properties = content.Get<DictionaryRef>(Key::GroupProperties);
  if (!properties || !properties->Has(Key::GroupId) || !content.Has(Key::ActorProperties)) return;
  const auto members = content.Get<std::vector<DictionaryRef>>(Key::ActorProperties);
  std::ranges::for_each(members, Clean);
  if (Group) {
    Group->Update(properties, members);
  } else {
    Group = New<::Group>(properties->Get<std::string>(Key::GroupId), properties, members);
  }
  OnGroupUpdateEvent();
}

void RealtimePlugin::JoinGroupCallback(const Dictionary& content) {
  if (const auto result = content.Get<uint8_t>(Key::ResultCode); result != 0) {
    Log::Info(Format("JoinGroup Failed : {0}", result));
    return OnFailedJoinGroupEvent(result);
  }
  const auto userId = content.Get<std::string>(Key::UserId);
  const bool isOwn = userId == RealtimeClient::UserId();
  if (isOwn) _isLeaving = false;  // he is in the next group, even if the server hasn't confirmed that he left the last
  OnUpdateGroup(content);
  isOwn ? OnJoinGroupEvent() : OnPlayerJoinGroupEvent(userId);
}
void RealtimePlugin::LeaveGroupCallback(const Dictionary& content) {
  const auto userId = content.Get<std::string>(Key::UserId);
  if (userId == RealtimeClient::UserId()) {
    // A player who left by himself has forgotten the group already, and one who is in a room has left it for his
    // battle.
    _isLeaving = false;
    const bool isSentOut = std::exchange(Group, nullptr) && !RealtimeClient::Rooms()->Current;
    OnLeaveGroupEvent();
    if (isSentOut) TipsMar::Create("RoomOwnerKickedYou", TipsType::Warning);
    return;
  }
  OnUpdateGroup(content);
  OnPlayerLevelGroupEvent(userId);
}
void RealtimePlugin::RemoveGroupCallback(const Dictionary& content) {
  if (const auto result = content.Get<uint8_t>(Key::ResultCode); result != 0) {
    return Log::Info(Format("RemoveGroup Failed : {0}", result));
  }
  if (!Group || Group->Id != content.Get<std::string>(Key::GroupId)) return;
  Group = nullptr;
  OnDismissGroupEvent();
}

void RealtimePlugin::OnChatInGroup(const Dictionary& content) {
  if (!content.Has(Key::NickName) || !content.Has(Key::ChatContent)) return;
  const auto name = InputFilter::FromOthers(content.Get<std::string>(Key::NickName));
  const auto text = InputFilter::FromOthers(content.Get<std::string>(Key::ChatContent), InputFilter::LongestLine);
  if (Group) Group->Chats.push_back({name, text});
  OnChatEvent(name, text);
}

/// The battle has its room.
void RealtimePlugin::StartGame(const Dictionary& content) {
  RealtimeClient::Rooms()->Offline = false;
  const auto room = content.Get<std::string>(Key::RoomName);
  SaveLastRoom(room);
  if (Group) Group->MatchSuccess = true;
  JoinOrCreateRoom(room);
}

void RealtimePlugin::ForgetGroups() {
  ClearGroupList();
  Group = nullptr;
  _isLeaving = false;
  OnGroupListUpdateEvent();
}

// ---------------------------------------------------------------- the list

void RealtimePlugin::ClearGroupList() {
  GroupList.clear();
  DisplayGroupList.clear();
  KnowsGroups = false;
}
void RealtimePlugin::RemoveDisplayGroup(const std::string& id) {
  std::erase_if(DisplayGroupList, [&](const DisplayGroup& group) { return group.GroupId == id; });
  OnGroupListUpdateEvent();
}

static std::vector<DisplayGroup> Visible(const std::map<std::string, DictionaryRef>& groups) {
  std::vector<DisplayGroup> visible;
  for (const auto& [id, group] : groups) {
    if (group->Get<bool>(Key::GroupIsVisible)) visible.emplace_back(*group);
  }
  return visible;
}
static void SortByAge(std::vector<DisplayGroup>& groups) {
  Sort::QuikSort(groups, [](const DisplayGroup& a, const DisplayGroup& b) { return a.CreateAt > b.CreateAt; });
}

/// Takes the whole list. Of several groups by the same player only the newest is shown.
void RealtimePlugin::UpdateGroupList(const Dictionary& list) {
  KnowsGroups = true;
  for (const auto& [id, group] : list) GroupList.insert_or_assign(id.Text, group.As<DictionaryRef>());
  std::vector<DisplayGroup> newest;
  for (DisplayGroup& group : Visible(GroupList)) {
    const auto known = std::ranges::find(newest, group.CreatId, &DisplayGroup::CreatId);
    if (known == newest.end()) {
      newest.push_back(std::move(group));
    } else if (group.CreateAt > known->CreateAt) {
      *known = std::move(group);
    }
  }
  SortByAge(newest);
  DisplayGroupList = std::move(newest);
  OnGroupListUpdateEvent();
}
/// Takes what has changed in the list.
void RealtimePlugin::UpdateGroupListUpdate(const Dictionary& list) {
  for (const auto& [id, change] : list) {
    const auto group = change.As<DictionaryRef>();
    if (group->Get<bool>(Key::Removed)) {
      GroupList.erase(id.Text);
    } else {
      GroupList.insert_or_assign(id.Text, group);
    }
  }
  DisplayGroupList = Visible(GroupList);
  SortByAge(DisplayGroupList);
  OnGroupListUpdateEvent();
}
