#include "local/rooms/Groups.h"

#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/modes/GameModeTimeCfgData.h"
#include "config/places/TerrainName.h"
#include "config/weapons/WeaponType.h"
#include "engine/asset/Identifiers.h"
#include "engine/net/RoomClient.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "local/Crowd.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Periods.h"
#include "local/Talk.h"
#include "local/Teams.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/GroupResultCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "profiles/Sortie.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "text/InputFilter.h"

using Key = ParameterKey;
using Code = Realtime::GroupEventCode;
using Result = GroupResultCode;

constexpr int kQuickSize = 4;

// In milliseconds.
constexpr int64_t kMatchAlone = 3000, kMatchInCompany = 8000;  // before pilots of the services take the free seats
constexpr int64_t kInvited = 2000, kAdvertised = 5000;         // until one of them comes
constexpr int64_t kPlayersFirst = 10'000;  // before that, free seats are for those who read of them or are asked
constexpr int64_t kScriptedStart = 3000;

// ---------------------------------------------------------------- what is known of a group

int Groups::Member::Seat() const { return Record.Get<int>(Key::DisplayPosition); }
bool Groups::Member::IsReady() const { return Record.Get<bool>(Key::Opinion); }

GameMode Groups::Group::Mode() const { return static_cast<GameMode>(Properties.Get<int>(Key::GameMode)); }
size_t Groups::Group::Size() const { return Properties.Get<uint8_t>(Key::MaxPlayerCount); }
bool Groups::Group::IsListed() const { return Properties.Get<bool>(Key::GroupIsVisible) && MatchesSince == 0; }
bool Groups::Group::MeetsAIOnly() const {
  const auto isNew = [](const Member& member) {
    return !member.IsReal() || member.Record.Get<int>(CloudMsgKey::Level) <= RealtimeHelper::AIOnlyLevel;
  };
  return Properties.Get<uint8_t>(Key::AIOnly) != 0 || std::ranges::all_of(Members, isNew);
}
bool Groups::Group::HasReal() const { return std::ranges::any_of(Members, &Member::IsReal); }
bool Groups::Group::IsReady() const {
  return std::ranges::all_of(Members,
                             [&](const Member& member) { return member.Player == Master || member.IsReady(); });
}
std::vector<int> Groups::Group::FreeSeats() const {
  std::vector<int> free;
  for (int seat = 0; std::cmp_less(seat, Size()); seat++) {
    if (std::ranges::count(Members, seat, &Member::Seat) == 0) free.push_back(seat);
  }
  return free;
}

static bool IsQuick(GameMode mode) { return mode == GameMode::REALTIME_VER_QuickMatch; }
static uint8_t SizeOf(GameMode mode) {
  if (!IsQuick(mode) && !GameModeHelper::IsOnlineMode(mode)) throw ArgumentError("Nobody plays that in a group.");
  return static_cast<uint8_t>(IsQuick(mode) ? kQuickSize : GameModeHelper::GetGroupMaxPlayerCount(mode));
}

Groups::Group* Groups::Find(const std::string& id) {
  const auto found = std::ranges::find(_groups, id, [](const auto& group) { return group->Id; });
  return found == _groups.end() ? nullptr : found->get();
}
Groups::Group* Groups::Of(Peer peer) {
  const auto has = [=](const auto& group) { return std::ranges::count(group->Members, peer, &Member::Connection) > 0; };
  const auto found = std::ranges::find_if(_groups, has);
  return found == _groups.end() ? nullptr : found->get();
}

// ---------------------------------------------------------------- what members hear

void Groups::Tell(const Group& group, uint8_t code, Dictionary content) const {
  for (const Member& member : group.Members) {
    if (member.IsReal()) _server.Tell(member.Connection, code, content);
  }
}
void Groups::Show(const Group& group, uint8_t code, Dictionary content) {
  List members;
  for (const Member& member : group.Members) members.push_back(member.Record);
  content.Set(Key::ActorProperties, members);
  content.Set(Key::GroupProperties, group.Properties);
  Tell(group, code, content);
  if (group.IsListed()) TellList(group.Id, Entry(group));
}
void Groups::Refuse(Peer to, uint8_t code, uint8_t result) const {
  _server.Tell(to, code, Dictionary{{Key::ResultCode, result}});
}

Dictionary Groups::Entry(const Group& group) const {
  Dictionary entry = group.Properties;
  entry.Set(Key::GroupPlayerCount, static_cast<int>(group.Members.size()));
  return entry;
}
void Groups::TellList(const std::string& id, const Dictionary& entry) const {
  const Dictionary change{{RoomClient::kContentKey, Dictionary{{id, entry}}}};
  for (const Peer peer : _readers) _server.Tell(peer, Code::GroupListUpdate, change);
}
void Groups::Subscribe(Peer peer, bool listens) {
  if (!listens) return void(_readers.erase(peer));
  _readers.insert(peer);
  KeepListFilled();
  Dictionary list;
  for (const auto& group : _groups) {
    if (group->IsListed()) list.Add(group->Id, Entry(*group));
  }
  _server.Tell(peer, Code::GroupList, Dictionary{{RoomClient::kContentKey, list}});
}

// ---------------------------------------------------------------- requests

void Groups::Hear(Peer from, const RoomServer::Visitor& visitor, uint8_t code, const Dictionary& request) {
  if (code == Code::CreateGroup) return Create(from, visitor.Player, request);
  if (code == Code::JoinGroup) return Join(from, visitor.Player, request);
  if (code == Code::SubscribeGroupList) return Subscribe(from, request.Get<bool>(Key::Subscribe));
  if (code == Code::SubscribeGroupLobbyStats) return;

  Group* const group = Of(from);
  if (!group)
    return Refuse(from, code, code == Code::RemoveGroup ? Result::GroupNotExist : Result::GroupStateNotCorrect);
  Member& member = *std::ranges::find(group->Members, from, &Member::Connection);
  const bool isMaster = group->Master == member.Player;
  switch (code) {
    case Code::LeaveGroup:
      return Remove(*group, member);
    case Code::UpdateGroup:
      return Change(*group, member, request);
    case Code::ChangeOpinion:
      if (group->MatchesSince != 0 ||
          (request.Get<bool>(Key::Opinion) && LockOf(member, group->Mode()) != ModeLock::None)) {
        return Refuse(from, code, Result::CanNotChangeOpinion);
      }
      member.Record.Set(Key::Opinion, request.Get<bool>(Key::Opinion));
      return Show(*group, code, {{Key::ResultCode, uint8_t{0}}});
    case Code::ChatInGroup:
      return Tell(*group, code,
                  {{Key::NickName, member.Record[Key::NickName]},
                   {Key::ChatContent,
                    InputFilter::FromOthers(request.Get<std::string>(Key::ChatContent), InputFilter::LongestLine)}});
    case Code::StartMatch:
      return StartMatch(*group, member);
    case Code::CancelMatch:
      if (!isMaster || group->MatchesSince == 0) return Refuse(from, code, Result::GroupStateNotCorrect);
      return CancelMatch(*group);
    case Code::StartDirectly:
      if (isMaster) StartNow(*group);
      return;
    case Code::RemovePlayer: {
      const auto alias = request.Get<std::string>(Key::UserId);
      const auto out =
          std::ranges::find(group->Members, alias, [](const Member& m) { return RealtimeClient::UserId(m.Player); });
      if (!isMaster || out == group->Members.end() || &*out == &member) return;
      group->NextGuest = _server.Now() + kPlayersFirst;
      return Remove(*group, *out);
    }
    case Code::RemoveGroup:
      if (!isMaster || request.Get<std::string>(Key::GroupId) != group->Id)
        return Refuse(from, code, Result::GroupNotExist);
      Tell(*group, code, {{Key::ResultCode, uint8_t{0}}, {Key::GroupId, group->Id}});
      return End(*group);
    default:
      throw Error("Clients don't raise that.");
  }
}

void Groups::Create(Peer from, int player, const Dictionary& request) {
  const Dictionary& wish = request[Key::GroupProperties].Entries();
  const auto id = wish.Get<std::string>(Key::GroupId), lobby = request.Get<std::string>(Key::GroupLobbyName);
  const auto mode = static_cast<GameMode>(wish.Get<int>(Key::GameMode));
  const bool isPlayed = IsQuick(mode) || GameModeHelper::IsOnlineMode(mode);
  constexpr size_t kLongest = 64;  // the list tells of all groups in one packet
  const bool isLong = std::max(id.size(), lobby.size()) > kLongest;
  const bool isOpen = LockOf({player, from, {}}, mode) == ModeLock::None;
  if (!isPlayed || !isOpen || isLong || Of(from) || Find(id)) {
    return Refuse(from, Code::JoinGroup, Result::CreateGroupFailed);
  }
  const Dictionary record = RecordOf(*_server.ThisWorld.FindNumber(player), request[Key::ActorProperties].Entries());
  auto group = std::make_unique<Group>();
  group->Id = id.empty() ? NewIdentifier() : id;
  group->Master = player;
  group->Properties = {{Key::GroupId, group->Id},
                       {Key::MaxPlayerCount, SizeOf(mode)},
                       {Key::GroupLobbyName, lobby},
                       {Key::MasterUserId, RealtimeClient::UserId(player)},
                       {Key::GameMode, static_cast<int>(mode)}};
  ChangeGroup(*group, wish);
  _groups.push_back(std::move(group));
  Add(*_groups.back(), {player, from, record}, 0);
}

void Groups::Join(Peer from, int player, const Dictionary& request) {
  const auto refuse = [&](uint8_t result) { Refuse(from, Code::JoinGroup, result); };
  Group* const group = Find(request.Get<std::string>(Key::GroupId));
  if (!group) return refuse(Result::GroupNotExist);
  if (Of(from)) return refuse(Result::GroupStateNotCorrect);
  if (group->MatchesSince != 0) return refuse(Result::GroupIsMatching);
  const Dictionary& told = request[Key::ActorProperties].Entries();
  const std::vector<int> free = group->FreeSeats();
  if (free.empty()) return refuse(Result::GroupIsFull);
  std::vector<int> wanted;
  if (told.Has(Key::GroupPreferredPosition)) {
    wanted = told.Get<std::vector<int>>(Key::GroupAlternativePositions);
    wanted.insert(wanted.begin(), told.Get<int>(Key::GroupPreferredPosition));
  }
  // Any free seat will do, unless friends fight each other two against two. And the group may have changed its mode
  // since the player was invited.
  const bool hasSides = group->Mode() == GameMode::REALTIME_PRACTICE_2V2;
  if (wanted.empty() || !hasSides) wanted.insert(wanted.end(), free.begin(), free.end());
  const auto seat = std::ranges::find_first_of(wanted, free);
  if (seat == wanted.end()) return refuse(Result::GroupPositionNotAvaliable);
  Add(*group, {player, from, RecordOf(*_server.ThisWorld.FindNumber(player), told)}, *seat);
}

void Groups::Change(Group& group, Member& member, const Dictionary& request) {
  if (request.Has(Key::ActorProperties)) {
    Dictionary told = member.Record;
    for (const auto& [key, value] : request[Key::ActorProperties].Entries()) told.Set(key, value);
    const int seat = member.Seat();
    const bool isReady = member.IsReady();
    member.Record = RecordOf(*_server.ThisWorld.FindNumber(member.Player), told);
    member.Record.Set(Key::DisplayPosition, seat);
    member.Record.Set(Key::Opinion, isReady);
  }
  const Dictionary& wish = request[Key::GroupProperties].Entries();
  if (wish.Get<bool>(Key::GroupIsVisible)) {
    Advertise(group, member, wish);
    group.NextGuest = _server.Now() + kPlayersFirst;
  } else if (wish.Size() > 0 && group.Master == member.Player && group.MatchesSince == 0) {
    ChangeGroup(group, wish);
  }
  Show(group, Code::UpdateGroup);
}

/// What the master may decide. All else follows from that, or is the server's.
void Groups::ChangeGroup(Group& group, const Dictionary& wish) const {
  const auto mode = static_cast<GameMode>(wish.Get<int>(Key::GameMode, static_cast<int>(group.Mode())));
  if (mode != group.Mode()) {
    const auto master = std::ranges::find(group.Members, group.Master, &Member::Player);
    const auto may = [&](GameMode played) {
      return master == group.Members.end() || LockOf(*master, played) == ModeLock::None;
    };
    // The members have joined to play the present mode, so it stays unless it can't begin any more.
    const bool isWanted = group.Members.size() > 1 && may(group.Mode());
    if (isWanted || !may(mode) || group.Members.size() > SizeOf(mode)) return;
    group.Properties.Set(Key::MaxPlayerCount, SizeOf(mode));
    group.Properties.Set(Key::GameMode, static_cast<int>(mode));
    int seat = 0;  // old seats may be gone
    for (Member& member : group.Members) {
      member.Record.Set(Key::DisplayPosition, seat++);
      if (member.IsReal()) member.Record.Set(Key::Opinion, false);
    }
  }
  if (wish.Has(Key::AIOnly)) group.Properties.Set(Key::AIOnly, wish.Get<uint8_t>(Key::AIOnly));
  for (const uint8_t key : {Key::C0, CloudMsgKey::GameTime, CloudMsgKey::OvertimeTime}) {
    if (wish.Has(key)) group.Properties.Set(key, wish.Get<int>(key));
  }
  if (wish.Has(CloudMsgKey::Terrain)) {
    const auto terrain = wish.Get<uint8_t>(CloudMsgKey::Terrain);
    if (terrain > static_cast<uint8_t>(TerrainName::HY)) throw ArgumentError("There is no such landscape.");
    group.Properties.Set(CloudMsgKey::Terrain, terrain);
  }
}

/// Everybody may read of the group from now on.
void Groups::Advertise(Group& group, const Member& member, const Dictionary& wish) const {
  Dictionary& properties = group.Properties;
  properties.Set(Key::GroupIsVisible, true);
  properties.Set(CloudMsgKey::GameMsg,
                 InputFilter::FromOthers(wish.Get<std::string>(CloudMsgKey::GameMsg), InputFilter::LongestLine));
  properties.Set(Key::SendToChannelTime, _server.ThisWorld.Now());
  Sign(group, member);
}
/// Shows a member in the group's entry in the list.
void Groups::Sign(Group& group, const Member& member) const {
  Dictionary& properties = group.Properties;
  properties.Set(CloudMsgKey::CreatUserId, member.Player);
  const Player& player = *_server.ThisWorld.FindNumber(member.Player);
  properties.Set(CloudMsgKey::IsVip, player.Keys.GetDouble("Vip") > _server.ThisWorld.Seconds());
  for (const uint8_t key : {Key::UserId, Key::NickName, CloudMsgKey::UserAvatar, CloudMsgKey::TeamId,
                            CloudMsgKey::TeamAvatar, CloudMsgKey::TeamName}) {
    properties.Remove(key);  // the member shown before may have had more
    if (member.Record.Has(key)) properties.Set(key, member.Record[key]);
  }
}

void Groups::StartMatch(Group& group, const Member& member) {
  const bool canMatch =
      group.Master == member.Player && group.MatchesSince == 0 && !GameModeHelper::IsFreeMode(group.Mode());
  if (!canMatch || LockOf(member, group.Mode()) != ModeLock::None) {
    return Refuse(member.Connection, Code::StartMatch, Result::GroupStateNotCorrect);
  }
  CheckReady(group);
  if (!group.IsReady()) return Refuse(member.Connection, Code::StartMatch, Result::NotAllReady);
  if (group.IsListed()) TellList(group.Id, {{Key::Removed, true}});
  group.MatchesSince = _server.Now();
  Tell(group, Code::StartMatch, {{Key::ResultCode, uint8_t{0}}});
}
void Groups::CancelMatch(Group& group) {
  if (std::exchange(group.MatchesSince, 0) == 0) return;
  Tell(group, Code::CancelMatch, {{Key::ResultCode, uint8_t{0}}});
  if (group.IsListed()) TellList(group.Id, Entry(group));
}

/// Starts what the group plays by itself, without looking for others.
void Groups::StartNow(Group& group) {
  const GameMode mode = group.Mode();
  const bool isFull = group.Members.size() == group.Size();
  if (!GameModeHelper::IsFreeMode(mode) || !group.IsReady()) return;
  if (GameModeHelper::IsPracticeMode(mode) && !isFull) return;
  Begin(mode, {{&group, 0}});
}

// ---------------------------------------------------------------- members

ModeLock Groups::LockOf(const Member& member, GameMode mode) const {
  if (!member.IsReal()) return ModeLock::None;
  const World& world = _server.ThisWorld;
  const Player& player = *_server.ThisWorld.FindNumber(member.Player);
  const auto reputation = New<ReputationProfile>();
  reputation->LoadProfile(player.Keys["Reputation"].Text());
  return Standing{.Level = LevelOf(player),
                  .Weekday = ClockOf(world, player).Local().DayOfWeek(),
                  .MeetsOthers = reputation->MayMeetOthers(world.Seconds())}
      .LockOf(mode);
}
void Groups::CheckReady(Group& group) {
  for (Member& member : group.Members) {
    if (!member.IsReady() || LockOf(member, group.Mode()) == ModeLock::None) continue;
    member.Record.Set(Key::Opinion, false);
    Show(group, Code::ChangeOpinion, {{Key::ResultCode, uint8_t{0}}});
  }
}

/// The planes of a list, with the player's first one (`otherwise`) in the place of each that he doesn't own.
template <class Owns>
static List OnlyOwn(const Value& ids, int otherwise, Owns owns) {
  List own;
  for (const Value& id : ids.Items()) {
    const int number = id.As<int>();
    own.push_back(number == 0 || owns(number) ? number : otherwise);  // 0 is an empty place
  }
  return own;
}

Dictionary Groups::RecordOf(const Player& player, const Dictionary& told) const {
  Dictionary record;
  // Only values of the right kind pass: others would trouble the other clients.
  for (const uint8_t key : {CloudMsgKey::CannonId, CloudMsgKey::MissileId, CloudMsgKey::MissileGrId,
                            CloudMsgKey::DecoyId, CloudMsgKey::PlayEntry}) {
    record.Set(key, told.Get<int>(key));
  }
  for (const uint8_t key : {Key::MatchFactor1, Key::MatchFactor2}) record.Set(key, told.Get<float>(key));
  record.Set(CloudMsgKey::GroupAutoStart, told.Get<bool>(CloudMsgKey::GroupAutoStart));
  constexpr size_t kMostPlanes = 3;
  if (told[CloudMsgKey::PlaneIds].Size() > kMostPlanes) throw ArgumentError("Nobody flies so many planes.");
  const int first = Read(player, "OwnerPlanes")[size_t{0}].To(PlaneProfile::BASE_PLANE);
  const List chosen = OnlyOwn(told[CloudMsgKey::PlaneIds], first, [&](int plane) { return OwnsPlane(player, plane); });
  List worn;
  for (size_t i = 0; i < chosen.size(); i++) {
    worn.push_back(CoatFor(player, chosen[i].As<int>(), told[CloudMsgKey::CoatIds][i].To(0)));
  }
  record.Set(CloudMsgKey::PlaneIds, chosen);
  record.Set(CloudMsgKey::CoatIds, worn);

  for (const auto& [key, value] : NameCard(_server.ThisWorld, player)) record.Set(key, value);
  return record;
}

void Groups::Add(Group& group, Member member, int seat) {
  member.Record.Set(Key::DisplayPosition, seat);
  member.Record.Set(Key::Opinion, false);
  group.Members.push_back(std::move(member));
  Show(group, Code::JoinGroup,
       {{Key::ResultCode, uint8_t{0}}, {Key::UserId, RealtimeClient::UserId(group.Members.back().Player)}});
}

void Groups::Remove(Group& group, const Member& member) {
  CancelMatch(group);
  const int player = member.Player;
  const Peer connection = member.Connection;
  group.Members.erase(group.Members.begin() + (&member - group.Members.data()));
  if (group.Master == player) {
    // The next master should be somebody who may begin the group's mode.
    auto next = std::ranges::find_if(group.Members, [&](const Member& heir) {
      return heir.IsReal() && LockOf(heir, group.Mode()) == ModeLock::None;
    });
    if (next == group.Members.end()) next = std::ranges::find_if(group.Members, &Member::IsReal);
    group.Master = next == group.Members.end() ? 0 : next->Player;
    group.Properties.Set(Key::MasterUserId, RealtimeClient::UserId(group.Master));
  }
  const auto master = std::ranges::find(group.Members, group.Master, &Member::Player);
  if (master != group.Members.end() && group.Properties[CloudMsgKey::CreatUserId] == Value(player))
    Sign(group, *master);
  const Dictionary news{{Key::ResultCode, uint8_t{0}}, {Key::UserId, RealtimeClient::UserId(player)}};
  if (connection != 0) _server.Tell(connection, Code::LeaveGroup, news);
  group.Master == 0 ? End(group) : Show(group, Code::LeaveGroup, news);
}
void Groups::End(const Group& group) {
  if (group.IsListed()) TellList(group.Id, {{Key::Removed, true}});
  std::erase_if(_groups, [&](const auto& other) { return other.get() == &group; });
}

void Groups::Forget(Peer peer) {
  _readers.erase(peer);
  Leave(peer);
}
void Groups::Leave(Peer peer) {
  Group* const group = Of(peer);
  if (group) Remove(*group, *std::ranges::find(group->Members, peer, &Member::Connection));
}

// ---------------------------------------------------------------- matching

void Groups::Step() {
  if (!_readers.empty()) KeepListFilled();
  PlayGuests();
  Match();
}

/// Begins battles until no group finds one any more.
void Groups::Match() {
  // Groups wait while a member's connection is broken: he may be back, or gone, in a moment. Nobody should fly without
  // him, or against him.
  const auto isHere = [this](const Member& member) {
    return !member.IsReal() || !_server.Answers || _server.Answers(member.Connection);
  };
  std::vector<Group*> waiting;
  for (const auto& group : _groups) {
    if (group->MatchesSince != 0 && std::ranges::all_of(group->Members, isHere)) waiting.push_back(group.get());
  }
  std::ranges::stable_sort(waiting, {}, &Group::MatchesSince);
  if (!waiting.empty() && Match(waiting)) Match();
}

bool Groups::Match(const std::vector<Group*>& waiting) {
  constexpr uint8_t kRed = 1, kBlue = 2;
  for (Group* const oldest : waiting) {
    const bool isAlone = oldest->MeetsAIOnly();
    const int64_t patience = _server.CountPlayers() > 1 && !isAlone ? kMatchInCompany : kMatchAlone;
    // Groups that take any battle get seats in another's, or fight each other one against one.
    const bool isQuick = IsQuick(oldest->Mode());
    const GameMode mode = isQuick ? GameMode::REALTIME_VER_1V1 : oldest->Mode();
    const auto seats = static_cast<size_t>(GameModeHelper::GetPlayerCount(mode));
    const bool hasSides = !GameModeHelper::IsNullCampMode(mode);
    std::map<uint8_t, size_t> taken;
    std::vector<std::pair<Group*, uint8_t>> sides;
    const auto seat = [&](Group* group) {
      const size_t members = group->Members.size();
      const uint8_t emptier = taken[kBlue] <= taken[kRed] ? kBlue : kRed;
      const uint8_t side = hasSides ? emptier : 0;
      if (taken[side] + members > (hasSides ? seats / 2 : seats)) return;
      taken[side] += members;
      sides.emplace_back(group, side);
    };
    const auto meets = [&](const Group* group, GameMode wanted) {
      const auto isSame = [&](uint8_t key) { return group->Properties[key] == oldest->Properties[key]; };
      const bool mayMeet = group == oldest || (!isAlone && !group->MeetsAIOnly());
      return mayMeet && group->Mode() == wanted && isSame(Key::C0) && isSame(Key::GroupLobbyName);
    };
    for (Group* const group : waiting) {
      if (meets(group, oldest->Mode())) seat(group);
    }
    for (Group* const group : waiting) {
      if (!isQuick && GameModeHelper::IsPVPMode(mode) && meets(group, GameMode::REALTIME_VER_QuickMatch)) seat(group);
    }
    const bool isFull = taken[0] + taken[kRed] + taken[kBlue] == seats;
    const bool isLate = (!isQuick || isAlone) && _server.Now() >= oldest->MatchesSince + patience;
    if (sides.empty() || (!isFull && !isLate)) continue;
    Begin(mode, sides);
    return true;
  }
  return false;
}

/// The group's own settings, and else those that are usual in the mode.
Dictionary Groups::SettingsOf(GameMode mode, const Group& group) {
  const auto& times = CfgDataCollection::Get<GameModeTimeCfgData>();
  const bool isOverLand = mode == GameMode::REALTIME_ACT_BDB || mode == GameMode::REALTIME_ACT_CFB;
  const auto drawn = static_cast<uint8_t>(_server.Random() % (isOverLand ? 5 : 6));
  const Dictionary& wish = group.Properties;
  const int time = wish.Get<int>(CloudMsgKey::GameTime);
  constexpr int kLongest = 3600;
  return {{Key::GameMode, static_cast<int>(mode)},
          {CloudMsgKey::Terrain, wish.Get<uint8_t>(CloudMsgKey::Terrain, drawn)},
          {CloudMsgKey::GameTime, time > 0 && time <= kLongest ? time : times->GetGameTime(mode)},
          {CloudMsgKey::OvertimeTime, times->GetGameOverTime(mode)}};
}

void Groups::Begin(GameMode mode, const std::vector<std::pair<Group*, uint8_t>>& sides) {
  ::Match match{NewIdentifier(), SettingsOf(mode, *sides.front().first), {}};
  for (const auto& [group, side] : sides) {
    group->MatchesSince = group->ReadySince = 0;  // a battle that can't begin is not tried again and again
    for (const Member& member : group->Members) {
      // In practice a group fights itself; in free flight nobody does.
      const bool isBlue = !GameModeHelper::IsPracticeMode(mode) || member.Seat() % 2 == 0;
      const uint8_t own = isBlue ? 2 : 1;
      match.Members.push_back(
          {member.Player, GameModeHelper::IsFreeMode(mode) ? own : side, member.Record, group->Members.size() > 1});
    }
  }
  const std::string room = match.Room;
  _server.Open(BeginBattle(_server, std::move(match)));
  for (const auto& [group, side] : sides) {
    Tell(*group, Code::StartGame, {{Key::RoomName, room}});
    End(*group);
  }
}

// ---------------------------------------------------------------- players of the services

bool Groups::IsBusy(int player) const {
  return std::ranges::any_of(
      _groups, [=](const auto& group) { return std::ranges::count(group->Members, player, &Member::Player) > 0; });
}
int Groups::FreeStranger() {
  Crowd::Make(_server.ThisWorld);
  const auto first = static_cast<int>(_server.Random() % Crowd::Size);
  for (int i = 0; i < Crowd::Size; i++) {
    const int number = Crowd::First + (first + i) % Crowd::Size;
    if (!IsBusy(number)) return number;
  }
  return 0;
}

void Groups::InviteByFriend(int player) {
  World& world = _server.ThisWorld;
  Player& guest = *world.FindNumber(player);
  constexpr double kPause = 900;  // seconds: more would only hide the invitations of real friends
  if (std::abs(world.Seconds() - guest.Keys.GetDouble(kLastInvitation)) < kPause) return;
  const std::vector<int> friends = Known(guest, kFriends);
  const auto host = std::ranges::find_if(friends, [&](int other) { return Crowd::Has(other) && !IsBusy(other); });
  if (IsBusy(player) || host == friends.end()) return;
  KeepListFilled();
  const auto hasRoom = [](const auto& group) {
    return group->IsListed() && !group->HasReal() && group->Members.size() + 2 <= group->Size();
  };
  const auto found = std::ranges::find_if(_groups, hasRoom);
  if (found == _groups.end()) return;
  const Group& group = **found;
  Come({*host, group.Id, -1, 0});
  PostInvitation(world, *world.FindNumber(*host), player,
                 {{"_serverAddress", "127.0.0.1"},
                  {"_lobbyName", group.Properties[Key::GroupLobbyName]},
                  {"_groupId", group.Id},
                  {"_position", -1},
                  {"_gameMode", static_cast<int>(group.Mode())}});
}

void Groups::Expect(int player, const std::string& group, int seat) {
  _guests.push_back({player, group, seat, _server.Now() + kInvited});
}

void Groups::PlayGuests() {
  const int64_t now = _server.Now();
  for (const auto& group : _groups) {
    const bool hasRoom = group->Members.size() < group->Size() && group->HasReal();
    if (!group->IsListed() || !hasRoom || now < group->NextGuest) continue;
    group->NextGuest = now + kAdvertised;
    if (const int stranger = FreeStranger()) _guests.push_back({stranger, group->Id, -1, now});
  }
  const auto due = std::ranges::partition(_guests, [=](const Guest& guest) { return guest.At > now; });
  const std::vector<Guest> coming(due.begin(), due.end());
  _guests.erase(due.begin(), due.end());
  for (const Guest& guest : coming) Come(guest);

  // Groups that a player of the services leads begin by themselves.
  std::vector<Group*> ready;
  for (const auto& group : _groups) {
    const bool isOwn = Crowd::Has(group->Master) && group->HasReal() && group->MatchesSince == 0 && group->IsReady();
    if (!isOwn) {
      group->ReadySince = 0;
    } else if (group->ReadySince == 0) {
      group->ReadySince = now;
    } else if (now >= group->ReadySince + kScriptedStart) {
      ready.push_back(group.get());
    }
  }
  for (Group* const group : ready) {
    if (GameModeHelper::IsFreeMode(group->Mode())) {
      StartNow(*group);
    } else {
      StartMatch(*group, *std::ranges::find(group->Members, group->Master, &Member::Player));
    }
  }
}

/// A player of the services sits down, says hello, and is ready.
void Groups::Come(const Guest& guest) {
  Group* const group = Find(guest.Group);
  if (!group || group->MatchesSince != 0 || std::ranges::count(group->Members, guest.Player, &Member::Player) > 0)
    return;
  const std::vector<int> free = group->FreeSeats();
  if (free.empty()) return;
  const int seat = std::ranges::count(free, guest.Seat) > 0 ? guest.Seat : free.front();
  const Player& player = *_server.ThisWorld.FindNumber(guest.Player);
  Add(*group, {guest.Player, 0, RecordOf(player, ChoicesOf(player))}, seat);
  Member& member = group->Members.back();
  member.Record.Set(Key::Opinion, true);
  Show(*group, Code::ChangeOpinion, {{Key::ResultCode, uint8_t{0}}});
  constexpr const char* kGreetings[] = {"o7", "Hi!", ":)", "GL HF"};
  const int greeting = Crowd::Trait(guest.Player, "greeting", std::size(kGreetings));
  Tell(*group, Code::ChatInGroup,
       {{Key::NickName, member.Record[Key::NickName]}, {Key::ChatContent, kGreetings[greeting]}});
}

/// What players of the services fly: their first planes, with the free weapons.
Dictionary Groups::ChoicesOf(const Player& player) {
  const Value planes = Read(player, "OwnerPlanes");
  constexpr size_t kPlanes = 3;
  List chosen;
  for (size_t i = 0; i < kPlanes; i++)
    chosen.push_back(planes[std::min(i, planes.Size() - 1)].To(PlaneProfile::BASE_PLANE));
  return {{CloudMsgKey::PlaneIds, chosen},
          {CloudMsgKey::CannonId, FreeWeapon::Cannon},
          {CloudMsgKey::MissileId, FreeWeapon::Missile}};
}

/// There is always something to read, and to join: three groups with a place, and one without.
void Groups::KeepListFilled() {
  constexpr std::pair<GameMode, size_t> kOffers[] = {{GameMode::REALTIME_VER_4V4, 2},
                                                     {GameMode::REALTIME_PRACTICE_2V2, 2},
                                                     {GameMode::REALTIME_FREE_FLIGHT, 2},
                                                     {GameMode::REALTIME_VER_2V2, 2}};
  for (const auto& [mode, members] : kOffers) {
    const auto isOffer = [mode = mode](const auto& group) {
      return Crowd::Has(group->Master) && group->Mode() == mode;
    };
    if (std::ranges::none_of(_groups, isOffer)) MakeScripted(mode, members);
  }
}
void Groups::MakeScripted(GameMode mode, size_t members) {
  const int master = FreeStranger();
  if (master == 0) return;
  auto group = std::make_unique<Group>();
  group->Id = NewIdentifier();
  group->Master = master;
  group->Properties = {{Key::GroupId, group->Id},
                       {Key::MaxPlayerCount, SizeOf(mode)},
                       {Key::GroupLobbyName, "GLB001"},
                       {Key::MasterUserId, RealtimeClient::UserId(group->Master)},
                       {Key::GameMode, static_cast<int>(mode)},
                       {Key::C0, 1}};
  _groups.push_back(std::move(group));
  Group& made = *_groups.back();
  for (int number = master; number != 0 && made.Members.size() < members; number = FreeStranger()) {
    const Player& player = *_server.ThisWorld.FindNumber(number);
    Dictionary record = RecordOf(player, ChoicesOf(player));
    record.Set(Key::DisplayPosition, static_cast<int>(made.Members.size()));
    record.Set(Key::Opinion, true);
    made.Members.push_back({player.Number, 0, record});
  }
  constexpr const char* kCalls[] = {"+1", "GO GO GO", "o7", "fly with us!"};
  const int call = Crowd::Trait(made.Master, "call", std::size(kCalls));
  Advertise(made, made.Members.front(), {{CloudMsgKey::GameMsg, kCalls[call]}});
  // Dated some minutes back: the newest groups stand where everybody reads them, and a player's should be there.
  const int64_t waited = (60 + Crowd::Trait(made.Master, "patience", 240)) * 1000;
  made.Properties.Set(Key::SendToChannelTime, _server.ThisWorld.Now() - waited);
  TellList(made.Id, Entry(made));
}
