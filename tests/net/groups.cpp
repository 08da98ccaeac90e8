#include <doctest/doctest.h>

#include "config/modes/GameMode.h"
#include "engine/asset/Json.h"
#include "local/Crowd.h"
#include "local/Talk.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/GroupResultCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "tests/net/RoomTable.h"

using Code = Realtime::GroupEventCode;
using Key = ParameterKey;
using Result = GroupResultCode;
using Realtime::EventCode;

struct GroupTable : RoomTable {
  static void Create(Guest& guest, const char* id, GameMode mode, int version = 1, const char* lobby = "GLB001") {
    guest.Raise(
        Code::CreateGroup,
        Dictionary{{Key::GroupProperties,
                    Dictionary{{Key::GroupId, id}, {Key::GameMode, static_cast<int>(mode)}, {Key::C0, version}}},
                   {Key::ActorProperties, Dictionary{{CloudMsgKey::PlaneIds, List{102, 999}},
                                                     {CloudMsgKey::CoatIds, List{999, 1}},
                                                     {CloudMsgKey::Premium, "secret"},
                                                     {CloudMsgKey::Medal, 1'000'000}}},
                   {Key::GroupLobbyName, lobby}});
  }
  static void Join(Guest& guest, const std::string& id, const Dictionary& told = {}) {
    guest.Raise(Code::JoinGroup,
                Dictionary{{Key::GroupId, id}, {Key::GroupLobbyName, "GLB001"}, {Key::ActorProperties, told}});
  }
  static void Ask(Guest& guest, uint8_t code, Dictionary content = {}) {
    content.Set(Key::GroupLobbyName, "GLB001");
    guest.Raise(code, content);
  }
  static int ResultOf(const Value& event) { return event.IsNone() ? -1 : event[Key::ResultCode].To(0); }
  static std::string TextOf(const Value& event, uint8_t key) { return event[key].Text(); }
};

TEST_CASE_FIXTURE(GroupTable, "a group tells all members what the world knows of each, but nobody's login") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  Create(eve, "g", GameMode::REALTIME_PRACTICE_2V2);
  const Value made = eve.Event(Code::JoinGroup);
  CHECK(TextOf(made, Key::UserId) == RealtimeClient::UserId(eve.Player));
  CHECK(TextOf(made[Key::GroupProperties], Key::MasterUserId) == RealtimeClient::UserId(eve.Player));
  CHECK(made[Key::GroupProperties][Key::MaxPlayerCount].As<uint8_t>() == 4);
  const Value& record = made[Key::ActorProperties][size_t{0}];
  CHECK(record[CloudMsgKey::PlaneIds].Items() == List{102, 101});  // the second one isn't his
  CHECK(record[CloudMsgKey::CoatIds].Items() ==
        List{10200, 10100});  // nor are the coats, so these come with the planes
  CHECK(record[CloudMsgKey::Medal].To(0) < 1'000'000);
  CHECK_FALSE(record.Entries().Has(CloudMsgKey::Premium));

  Join(bob, "nowhere");
  CHECK(ResultOf(bob.Event(Code::JoinGroup)) == Result::GroupNotExist);
  Join(bob, "g", {{Key::GroupPreferredPosition, 0}});
  CHECK(ResultOf(bob.Event(Code::JoinGroup)) == Result::GroupPositionNotAvaliable);
  Join(bob, "g", {{Key::GroupPreferredPosition, 0}, {Key::GroupAlternativePositions, List{2}}});
  const Value joined = bob.Event(Code::JoinGroup);
  CHECK(TextOf(joined, Key::UserId) == RealtimeClient::UserId(bob.Player));
  CHECK(TextOf(joined[Key::GroupProperties], Key::MasterUserId) == RealtimeClient::UserId(eve.Player));
  CHECK(joined[Key::ActorProperties][size_t{1}][Key::DisplayPosition].To(0) == 2);
  CHECK(TextOf(eve.Event(Code::JoinGroup), Key::UserId) == RealtimeClient::UserId(bob.Player));

  Ask(bob, Code::UpdateGroup, {{Key::GroupProperties, Dictionary{{CloudMsgKey::GameTime, 7}}}});  // he isn't the master
  CHECK(eve.Event(Code::UpdateGroup)[Key::GroupProperties][CloudMsgKey::GameTime].IsNone());
  Ask(bob, Code::UpdateGroup, {{Key::ActorProperties, Dictionary{{CloudMsgKey::CannonId, "a text"}}}});
  CHECK(eve.Event(Code::UpdateGroup).IsNone());
  Ask(bob, Code::ChatInGroup, {{Key::ChatContent, "<size=900>hello"}, {Key::NickName, "Eve"}});
  const Value line = eve.Event(Code::ChatInGroup);
  CHECK(TextOf(line, Key::ChatContent) == "hello");
  CHECK(TextOf(line, Key::NickName) == ThisWorld.Find("Bob").Keys["UserAlias"].Text());

  // The next real member decides when the master has gone, and is sent away by nobody but him.
  Ask(bob, Code::RemovePlayer, {{Key::UserId, RealtimeClient::UserId(eve.Player)}});
  Server.Forget(eve.Peer);
  const Value left = bob.Event(Code::LeaveGroup);
  CHECK(TextOf(left, Key::UserId) == RealtimeClient::UserId(eve.Player));
  CHECK(TextOf(left[Key::GroupProperties], Key::MasterUserId) == RealtimeClient::UserId(bob.Player));
  Ask(bob, Code::LeaveGroup);
  CHECK(TextOf(bob.Event(Code::LeaveGroup), Key::UserId) == RealtimeClient::UserId(bob.Player));
  Ask(bob, Code::LeaveGroup);
  CHECK(ResultOf(bob.Event(Code::LeaveGroup)) == Result::GroupStateNotCorrect);
}

TEST_CASE_FIXTURE(GroupTable, "who inherits a group has a seat in all that he chooses, and others read his name") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob"), &kim = Sit("Kim");
  Create(eve, "g", GameMode::REALTIME_VER_4V4);
  Ask(eve, Code::UpdateGroup,
      {{Key::GroupProperties, Dictionary{{Key::GroupIsVisible, true}, {CloudMsgKey::GameMsg, "Come!"}}}});
  Join(bob, "g", {{Key::GroupPreferredPosition, 3}});
  Ask(kim, Code::SubscribeGroupList, {{Key::Subscribe, true}});
  CHECK(kim.Content(Code::GroupList)["g"][CloudMsgKey::CreatUserId].To(0) == eve.Player);
  Ask(eve, Code::LeaveGroup);
  const Value listed = kim.Content(Code::GroupListUpdate)["g"];
  CHECK(listed[CloudMsgKey::CreatUserId].To(0) == bob.Player);
  CHECK(TextOf(listed, Key::NickName) == ThisWorld.Find("Bob").Keys["UserAlias"].Text());

  const auto choose = [&](GameMode mode) {
    Ask(bob, Code::UpdateGroup, {{Key::GroupProperties, Dictionary{{Key::GameMode, static_cast<int>(mode)}}}});
    return bob.Event(Code::UpdateGroup);
  };
  CHECK(choose(GameMode::REALTIME_PRACTICE_1V1)[Key::ActorProperties][size_t{0}][Key::DisplayPosition].To(0) == 0);
  Join(kim, "g", {{Key::GroupPreferredPosition, 2}});  // invited before the mode has changed
  CHECK(ResultOf(kim.Event(Code::JoinGroup)) == 0);
  // Somebody has come: the master can't change the mode that both want to play.
  CHECK(choose(GameMode::REALTIME_VER_2V2)[Key::GroupProperties][Key::GameMode].To(0) ==
        static_cast<int>(GameMode::REALTIME_PRACTICE_1V1));
}

TEST_CASE_FIXTURE(GroupTable, "nobody reads of a group that looks for others already, whatever its members change") {
  Guest &eve = Sit("Eve"), &kim = Sit("Kim");
  Create(eve, "g", GameMode::REALTIME_VER_4V4);
  Ask(eve, Code::UpdateGroup, {{Key::GroupProperties, Dictionary{{Key::GroupIsVisible, true}}}});
  Ask(kim, Code::SubscribeGroupList, {{Key::Subscribe, true}});
  CHECK(kim.Content(Code::GroupList).Entries().Has("g"));
  Ask(eve, Code::StartMatch);
  CHECK(kim.Content(Code::GroupListUpdate)["g"][Key::Removed].To(false));
  Ask(eve, Code::UpdateGroup, {{Key::ActorProperties, Dictionary()}});
  CHECK(kim.Content(Code::GroupListUpdate).IsNone());
  Ask(eve, Code::CancelMatch);
  CHECK(kim.Content(Code::GroupListUpdate)["g"][Key::GroupIsVisible].To(false));
}

TEST_CASE_FIXTURE(GroupTable, "groups of a mode meet, and free seats are filled when nobody else comes") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  Create(eve, "e", GameMode::REALTIME_VER_1V1);
  Ask(eve, Code::StartMatch);
  CHECK(ResultOf(eve.Event(Code::StartMatch)) == 0);
  Wait(7);
  CHECK(eve.Event(Code::StartGame).IsNone());
  SUBCASE("with one like it") { Create(bob, "b", GameMode::REALTIME_VER_1V1); }
  SUBCASE("with one that takes any battle") { Create(bob, "b", GameMode::REALTIME_VER_QuickMatch); }
  SUBCASE("with pilots of the services, but with nobody whose game has other rules, or who is in another lobby") {
    SUBCASE("") { Create(bob, "b", GameMode::REALTIME_VER_QuickMatch, 2); }
    SUBCASE("") { Create(bob, "b", GameMode::REALTIME_VER_QuickMatch, 1, "GLB002"); }
    Ask(bob, Code::StartMatch);
    Wait(1.1);
    CHECK(bob.Event(Code::StartGame).IsNone());
    CHECK_FALSE(TextOf(eve.Event(Code::StartGame), Key::RoomName).empty());
    return;
  }
  Ask(bob, Code::StartMatch);
  Wait(0.02);
  const std::string room = TextOf(eve.Event(Code::StartGame), Key::RoomName);
  CHECK_FALSE(room.empty());
  CHECK(room == TextOf(bob.Event(Code::StartGame), Key::RoomName));
  CHECK(Server.FindRoom(room));
}

TEST_CASE_FIXTURE(GroupTable, "newcomers meet pilots of the services alone, whoever else is waiting") {
  Guest &eve = Sit("Eve"), &kim = Sit("Kim"), &bob = Sit("Bob"), &tom = Sit("Tom");
  for (const char* newcomer : {"Eve", "Kim"}) ThisWorld.Find(newcomer).Keys.Set("Exp", 0);
  Create(eve, "e", GameMode::REALTIME_VER_1V1);
  Create(kim, "k", GameMode::REALTIME_VER_QuickMatch);
  Create(bob, "b", GameMode::REALTIME_VER_1V1);
  for (Guest* const guest : {&eve, &kim, &bob}) Ask(*guest, Code::StartMatch);
  Wait(3.1);
  const std::string first = TextOf(eve.Event(Code::StartGame), Key::RoomName);
  const std::string second = TextOf(kim.Event(Code::StartGame), Key::RoomName);
  CHECK_FALSE(first.empty());
  CHECK_FALSE(second.empty());
  CHECK(first != second);
  CHECK(bob.Event(Code::StartGame).IsNone());
  Create(tom, "t", GameMode::REALTIME_VER_1V1);
  Ask(tom, Code::StartMatch);
  Wait(0.02);
  CHECK(TextOf(tom.Event(Code::StartGame), Key::RoomName) == TextOf(bob.Event(Code::StartGame), Key::RoomName));
}

TEST_CASE_FIXTURE(GroupTable, "who comes with a friend flies in a group, who only meets others on his side doesn't") {
  Guest &eve = Sit("Eve"), &kim = Sit("Kim"), &bob = Sit("Bob");
  for (Guest* const guest : {&eve, &kim, &bob}) {
    Create(*guest, std::to_string(guest->Player).c_str(), GameMode::REALTIME_VER_2V2);
  }
  Server.Invite(Crowd::First, std::to_string(eve.Player), 1);  // the services play him
  Wait(2.1);
  for (Guest* const guest : {&eve, &kim, &bob}) Ask(*guest, Code::StartMatch);
  Wait(0.02);
  for (Guest* const guest : {&eve, &kim, &bob}) {
    const std::string room = TextOf(guest->Event(Code::StartGame), Key::RoomName);
    REQUIRE(guest->Enter(EnterRoom::Join, room.c_str()) > 0);
  }
  Wait(0.1);
  for (Guest* const guest : {&eve, &kim, &bob}) {
    guest->Raise(EventCode::ChangeSceneState, true);
    guest->Raise(EventCode::LoadingSceneUnloaded, uint8_t{1});
  }
  Wait(250);
  const auto battles = [&](const char* name) {
    const Value deeds = Json::Parse(ThisWorld.Find(name).Keys["NewbieRecord"].Text())["cache"];
    return std::pair(deeds["201000"].To(0), deeds["201904"].To(0));  // all, and in a group
  };
  CHECK(battles("Eve") == std::pair(1, 1));
  CHECK(battles("Kim") == std::pair(1, 0));
  CHECK(battles("Bob") == std::pair(1, 0));
}

TEST_CASE_FIXTURE(GroupTable, "who asks for another battle while one is found for him flies only that one") {
  Guest& eve = Sit("Eve");
  Create(eve, "first", GameMode::REALTIME_VER_1V1);
  Ask(eve, Code::StartMatch);
  Wait(3.1);
  Create(eve, "second", GameMode::REALTIME_VER_1V1);
  Ask(eve, Code::StartMatch);
  const std::string room = TextOf(eve.Event(Code::StartGame), Key::RoomName);
  CHECK(eve.Enter(EnterRoom::JoinOrCreate, room.c_str()) == 1);
  Wait(10);
  CHECK(eve.Event(Code::StartGame).IsNone());
}

TEST_CASE_FIXTURE(GroupTable,
                  "who is back before the end of his line was noticed is in a group once, and stays there") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  Create(eve, "g", GameMode::REALTIME_VER_2V2);
  Join(bob, "g");
  Guest& again = Sit("Bob");
  CHECK(TextOf(eve.Event(Code::LeaveGroup), Key::UserId) == RealtimeClient::UserId(bob.Player));
  Join(again, "g");
  CHECK(ResultOf(again.Event(Code::JoinGroup)) == 0);
  Server.Forget(bob.Peer);
  CHECK(eve.Event(Code::LeaveGroup).IsNone());
  Ask(again, Code::ChangeOpinion, {{Key::Opinion, true}});
  CHECK(eve.Event(Code::ChangeOpinion)[Key::ActorProperties].Size() == 2);
  Ask(eve, Code::StartMatch);
  CHECK(ResultOf(again.Event(Code::StartMatch)) == 0);
}

TEST_CASE_FIXTURE(GroupTable, "matching waits for all members, and ends when one leaves") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob");
  Create(eve, "g", GameMode::REALTIME_VER_4V4);
  Join(bob, "g");
  Ask(eve, Code::StartMatch);
  CHECK(ResultOf(eve.Event(Code::StartMatch)) == Result::NotAllReady);
  Ask(bob, Code::ChangeOpinion, {{Key::Opinion, true}});
  CHECK(eve.Event(Code::ChangeOpinion)[Key::ActorProperties][size_t{1}][Key::Opinion].To(false));
  Ask(eve, Code::StartMatch);
  CHECK(ResultOf(bob.Event(Code::StartMatch)) == 0);
  Ask(bob, Code::ChangeOpinion, {{Key::Opinion, false}});
  CHECK(ResultOf(bob.Event(Code::ChangeOpinion)) == Result::CanNotChangeOpinion);
  Join(Sit("Kim"), "g");
  CHECK(ResultOf(Guests[2]->Event(Code::JoinGroup)) == Result::GroupIsMatching);
  Ask(bob, Code::LeaveGroup);
  CHECK(ResultOf(eve.Event(Code::CancelMatch)) == 0);
  Wait(10);
  CHECK(eve.Event(Code::StartGame).IsNone());
}

TEST_CASE_FIXTURE(GroupTable, "nobody flies what is locked for him, whatever his client says") {
  Guest &eve = Sit("Eve"), &bob = Sit("Bob"), &kim = Sit("Kim");
  const auto setReputation = [&](const char* name, int value) {
    ThisWorld.Find(name).Keys.Set("Reputation", Json::Write(Dictionary{{"time", Now / 1000}, {"value", value}}));
  };
  const auto isReady = [&](Guest& guest) {
    Ask(guest, Code::ChangeOpinion, {{Key::Opinion, true}});
    return ResultOf(guest.Event(Code::ChangeOpinion)) == 0;
  };
  const auto start = [&](Guest& guest) {
    Ask(guest, Code::StartMatch);
    return ResultOf(guest.Event(Code::StartMatch));
  };
  const auto choose = [&](Guest& guest, GameMode mode) {
    Ask(guest, Code::UpdateGroup, {{Key::GroupProperties, Dictionary{{Key::GameMode, static_cast<int>(mode)}}}});
    return static_cast<GameMode>(guest.Event(Code::UpdateGroup)[Key::GroupProperties][Key::GameMode].To(0));
  };
  SUBCASE("for his level or reputation, also when he inherits the group") {
    ThisWorld.Find("Bob").Keys.Set("Exp", 0);
    Create(bob, "b", GameMode::REALTIME_VER_4V4);
    CHECK(ResultOf(bob.Event(Code::JoinGroup)) == Result::CreateGroupFailed);
    Create(eve, "g", GameMode::REALTIME_VER_4V4);
    for (Guest* const guest : {&bob, &kim}) Join(*guest, "g");
    CHECK_FALSE(isReady(bob));
    CHECK(isReady(kim));
    setReputation("Kim", 50);
    Ask(bob, Code::ChangeOpinion, {{Key::Opinion, true}});
    CHECK(start(eve) == Result::NotAllReady);
    setReputation("Kim", 60);
    Ask(eve, Code::LeaveGroup);
    CHECK(TextOf(bob.Event(Code::LeaveGroup)[Key::GroupProperties], Key::MasterUserId) ==
          RealtimeClient::UserId(kim.Player));
    Join(eve, "g");
    Ask(kim, Code::LeaveGroup);
    Ask(eve, Code::LeaveGroup);
    CHECK(start(bob) == Result::GroupStateNotCorrect);
  }
  SUBCASE("on a day when it is closed: then the master may choose another one, with seats for all") {
    Create(eve, "g", GameMode::REALTIME_ACT_TSC);  // on a Wednesday
    for (Guest* const guest : {&bob, &kim}) Join(*guest, "g");
    CHECK(isReady(bob));
    CHECK(isReady(kim));
    CHECK(choose(eve, GameMode::REALTIME_VER_4V4) == GameMode::REALTIME_ACT_TSC);
    Now += 18 * 3'600'000;
    CHECK(start(eve) == Result::GroupStateNotCorrect);
    CHECK(choose(eve, GameMode::REALTIME_VER_2V2) == GameMode::REALTIME_ACT_TSC);
    CHECK(choose(eve, GameMode::REALTIME_VER_4V4) == GameMode::REALTIME_VER_4V4);
    CHECK(start(eve) == Result::NotAllReady);  // they have agreed to the old one
    CHECK(isReady(bob));
    CHECK(isReady(kim));
    CHECK(start(eve) == 0);
  }
}

TEST_CASE_FIXTURE(GroupTable, "players of the services come when they are asked, and have groups of their own") {
  Guest& eve = Sit("Eve");
  Ask(eve, Code::SubscribeGroupList, {{Key::Subscribe, true}});
  const Value list = eve.Content(Code::GroupList);
  REQUIRE(list.Size() == 4);
  std::string open;
  for (const auto& [id, group] : list.Entries()) {
    CHECK(group[Key::SendToChannelTime].As<int64_t>() < Now);  // what a player writes now is newer
    if (group[Key::GameMode].To(0) == static_cast<int>(GameMode::REALTIME_PRACTICE_2V2)) open = id.Text;
    if (group[Key::GameMode].To(0) == static_cast<int>(GameMode::REALTIME_VER_2V2)) {
      Join(eve, id.Text);
      CHECK(ResultOf(eve.Event(Code::JoinGroup)) == Result::GroupIsFull);
    }
  }
  Join(eve, open);
  CHECK(ResultOf(eve.Event(Code::JoinGroup)) == 0);
  Ask(eve, Code::ChangeOpinion, {{Key::Opinion, true}});
  Wait(9);  // one more comes, and then its master begins
  CHECK_FALSE(TextOf(eve.Event(Code::StartGame), Key::RoomName).empty());

  Create(eve, "own", GameMode::REALTIME_VER_4V4);
  Wait(30);
  CHECK(eve.Event(Code::ChatInGroup).IsNone());
  Server.Invite(Crowd::First, "own", 3);
  Wait(2.1);
  const Value ready = eve.Event(Code::ChangeOpinion);
  CHECK(ready[Key::ActorProperties][size_t{1}][Key::DisplayPosition].To(0) == 3);
  CHECK(ready[Key::ActorProperties][size_t{1}][Key::Opinion].To(false));

  // When a pilot of the services is sent away, his seat is for a friend, not for the next such pilot.
  Ask(eve, Code::UpdateGroup, {{Key::GroupProperties, Dictionary{{Key::GroupIsVisible, true}}}});
  Wait(11);
  const Value come = eve.Event(Code::JoinGroup);
  REQUIRE(come[Key::ActorProperties].Size() == 3);
  Ask(eve, Code::RemovePlayer, {{Key::UserId, come[Key::UserId]}});
  Wait(9);
  CHECK(eve.Event(Code::JoinGroup).IsNone());
  Wait(2);
  CHECK_FALSE(eve.Event(Code::JoinGroup).IsNone());

  // A friend who wants company.
  Ask(eve, Code::LeaveGroup);
  for (int i = 0; i < 2; i++) ThisWorld.Run(ThisWorld.Common(), [&] { Server.InviteByFriend(eve.Player); });
  const auto& lines = ThisWorld.Talks.Find(SystemTalk(eve.Player))->Lines;
  CHECK(std::ranges::count_if(lines, [](const Dictionary& line) { return line.Has("_groupId"); }) == 1);
  const Dictionary& message = lines.back();
  Join(eve, message["_groupId"].Text());
  const Value company = eve.Event(Code::JoinGroup);
  CHECK(ResultOf(company) == 0);
  CHECK(TextOf(company[Key::ActorProperties][company[Key::ActorProperties].Size() - 2], Key::NickName) ==
        message["_senderAlias"].Text());
}

TEST_CASE_FIXTURE(GroupTable, "the list of groups comes also when all players of the services have one") {
  constexpr int kGuests = 3;
  for (int number = Crowd::First; Crowd::Has(number); number += kGuests) {
    const std::string id = std::to_string(number);
    Create(Sit(id.c_str()), id.c_str(), GameMode::REALTIME_VER_4V4);
    for (int guest = 0; guest < kGuests; guest++) Server.Invite(number + guest, id, -1);
  }
  Wait(2.1);
  Guest& eve = Sit("Eve");
  Ask(eve, Code::SubscribeGroupList, {{Key::Subscribe, true}});
  const Value list = eve.Event(Code::GroupList);
  REQUIRE_FALSE(list.IsNone());
  CHECK(list[RoomClient::kContentKey].Size() == 0);
}
