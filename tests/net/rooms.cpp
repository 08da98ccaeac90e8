/*
 * Drives the client's side of a realtime room without a real server: offline, the RoomClient plays
 * out creating, joining and leaving by itself as frames are stepped. OwnRoom sets the stage for
 * the cases that need the plugin, with an empty scene, an object carrying RealtimePlugin and
 * RealtimePluginServer, and a listener that records what arrives. A battle goes in as a room
 * property and comes back as a StartLoadBattlefield event after some simulated time. Events that a
 * case raises or delivers by hand are handled within the call, without a frame.
 */
#include <doctest/doctest.h>

#include "app/scenes/Level3.h"
#include "core/HashCodeMgr.h"
#include "core/Identifys.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/RoomClient.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "hangar/airfield/AirportFleet.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/RealtimePluginServer.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

using Realtime::EventCode, Realtime::GroupEventCode;

TEST_CASE("a room of one's own needs no server, and tells of itself in order") {
  const auto rooms = New<RoomClient>();
  std::string told;
  const auto note = [&](const char* name) { return [&told, name] { told += std::string(name) + " "; }; };
  rooms->OnCreatedRoom += note("created");
  rooms->OnJoinedRoom += note("joined");
  rooms->OnLeftRoom += note("left");
  rooms->OnDisconnected += note("disconnected");
  // Runs one frame and gives the callbacks heard since the last step, followed by the state's
  // number: 4 while a room is on its way, 5 once the player is in it.
  const auto step = [&] {
    Frame::Step();
    return std::exchange(told, {}) + std::to_string(static_cast<int>(rooms->State()));
  };

  rooms->Offline = true;
  CHECK(rooms->CreateRoom("first", {}));
  CHECK(step() == "4");  // code that looks once a frame sees that the room is on its way
  CHECK(step() == "created joined 5");
  CHECK(rooms->IsMaster());
  CHECK(!rooms->Connected());

  // No frame passes between the two calls, so one step reports the end of the first room while the
  // state already belongs to the second.
  rooms->Disconnect();
  rooms->CreateRoom("second", {});
  CHECK(step() == "left disconnected 4");
  // A pause holds back both the callbacks and the change of state. The arrival comes with the
  // first frame after it is lifted.
  rooms->Paused = true;
  CHECK(step() == "4");
  rooms->Paused = false;
  CHECK(step() == "created joined 5");

  // Two rooms are asked for within one frame. The second room is left once, the third never shows
  // up, and only the last one asked for is created.
  rooms->CreateRoom("third", {});
  rooms->CreateRoom("fourth", {});
  CHECK(step() == "left 4");
  CHECK(step() == "created joined 5");
  CHECK(rooms->Current->Name == "fourth");
  CHECK(rooms->LeaveRoom());
  CHECK(!rooms->LeaveRoom());

  rooms->Paused = true;  // until a landscape stands, to which the player never gets
  // Nothing here sets Paused back, yet the fifth room arrives: Disconnect must end the pause too,
  // or a battle broken off while loading would block the next room.
  rooms->Disconnect();
  rooms->CreateRoom("fifth", {});
  step();
  CHECK(step() == "created joined 5");
}

struct OwnRoom {
  // The initializers of Rooms and Listener, though written below, run before this body, so both
  // can be used here.
  OwnRoom() {
    OpenEmptyScene();
    Plugin = SceneObject::Create("plugin");
    Plugin->Add<RealtimePlugin>();
    Plugin->Add<RealtimePluginServer>();
    Rooms->Offline = true;
    Rooms->Received += Listener;
  }
  // Rooms is the client's shared object and Listener holds this, so the listener has to come off
  // before the fixture goes, or later events would call into a dead one.
  ~OwnRoom() {
    Rooms->Received -= Listener;
    Rooms->Disconnect();
    DestroyNow(Plugin);
  }
  void Create(const Value& battle) const {
    Rooms->CreateRoom({}, {.Properties = std::make_shared<Dictionary>(Dictionary{{"OfflineData", battle}})});
  }
  // Steps 0.1 s at a time. Rounding can add a step: ten times 0.1 sums to just under 1, so Wait(1)
  // takes eleven.
  static void Wait(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.1) Frame::Step(0.1);
  }

  const Ref<RoomClient> Rooms = RealtimeClient::Rooms();
  Ref<SceneObject> Plugin;
  std::vector<std::pair<int, Value>> Events;
  const Action<uint8_t, const Value&, int> Listener = [this](uint8_t code, const Value& parameters, int) {
    Events.emplace_back(code, parameters[RoomClient::kContentKey]);
  };
};

TEST_CASE("what stands in for the room's server starts one battle, and answers what an offline one needs") {
  OwnRoom room;
  const Dictionary battle{{CloudMsgKey::GroupProperties, Dictionary{{CloudMsgKey::Terrain, uint8_t{77}}}}};
  // The first room is replaced after 0.4 s, before its battle has started. If its start weren't
  // dropped, two events would be there at the end instead of one.
  room.Create({});
  OwnRoom::Wait(0.4);
  room.Create(battle);  // he has started another one
  OwnRoom::Wait(0.5);
  CHECK(room.Events.empty());
  OwnRoom::Wait(2);
  REQUIRE(room.Events.size() == 1);
  CHECK(room.Events[0].first == EventCode::StartLoadBattlefield);
  // The first room had no properties at all, so this one entry shows that the battle is the second
  // room's.
  CHECK(room.Events[0].second[CloudMsgKey::GroupProperties].Size() == 1);

  // People who read the log must not be able to log in as the player.
  room.Plugin->Get<RealtimePlugin>()->ShowLog = true;
  Heard heard;
  const Dictionary player{{CloudMsgKey::UserId, "secret"}, {CloudMsgKey::NickName, "Pilot"}};
  RealtimeClient::RaiseEvent(EventCode::SendCommand, List{player});
  // The player went in with two entries, but only the nickname under 7 is printed. The user id has
  // to be missing from the text.
  CHECK(heard.Texts == std::vector<std::string>{"OnEventCall : 59\n{245=[{7=Pilot}]}"});

  // Of the three events raised next, the damage gets no answer, the command comes back as it was,
  // and the scene change is answered with the list of units that join.
  room.Events.clear();
  RealtimeClient::RaiseEvent(EventCode::ApplyDamage, Dictionary{});
  RealtimeClient::RaiseEvent(EventCode::SendCommand, "help");
  RealtimeClient::RaiseEvent(EventCode::ChangeSceneState, true);
  REQUIRE(room.Events.size() == 2);
  CHECK(room.Events[0] == std::pair<int, Value>(EventCode::SendCommand, "help"));
  CHECK(room.Events[1].first == EventCode::UnitJoinBattlefield);
  CHECK(room.Events[1].second.Kind() == ValueKind::List);
}

TEST_CASE("an offline battle begins while a connection is under way, and ends that") {
  const OwnRoom room;
  room.Rooms->Offline = false;
  const auto connected = RealtimeClient::ConnectToRealtimeAsync("127.0.0.1", 1);
  Frame::Step();
  room.Rooms->Offline = true;
  room.Create("battle");
  OwnRoom::Wait(0.9);
  CHECK(room.Rooms->State() == RoomState::InRoom);
  CHECK(room.Events.size() == 1);
  // The pending connection has to finish with false rather than stay open, or whoever waits for it
  // would wait forever.
  CHECK_FALSE(connected.Result());
}

TEST_CASE("a room that makes no sense leaves the player where he is") {
  const auto battle = [](const Value& mode, const Value& terrain) {
    const Dictionary settings{{CloudMsgKey::GameMode, mode}, {CloudMsgKey::Terrain, terrain}};
    return Value(Dictionary{{CloudMsgKey::GroupProperties, settings}});
  };
  // In the last three, just one entry is off: terrain 77, mode 77, and a mode that is the text "0"
  // instead of a number.
  for (const Value& content :
       {Value(), Value("text"), battle(0, uint8_t{77}), battle(77, uint8_t{0}), battle("0", uint8_t{0})}) {
    OwnRoom room;
    room.Create(content);
    Heard heard;
    OwnRoom::Wait(1);
    CHECK(room.Events.size() == 1);
    // The start event still arrives, and apart from "No instance" lines exactly one message has to
    // say why nothing came of it.
    CHECK(std::ranges::count_if(heard.Texts,
                                [](const std::string& text) { return !text.starts_with("No instance"); }) == 1);
    CHECK(Scenes::Active()->Name == "Empty");
    CHECK(!room.Rooms->Paused);
  }
}

TEST_CASE("a player has a number in each battle, also when the room tells none") {
  const OwnRoom room;
  room.Rooms->Offline = false;
  // Delivers the start event straight to the client, so no room has to be created or waited for.
  // The player is found in the list by his user id.
  const auto join = [&](Dictionary me) {
    me.Set(CloudMsgKey::UserId, RealtimeClient::UserId());
    const Dictionary battle{{CloudMsgKey::GroupProperties, Dictionary{{CloudMsgKey::Terrain, uint8_t{0}}}},
                            {CloudMsgKey::ActorProperties, List{me}}};
    room.Rooms->DeliverLocally(EventCode::StartLoadBattlefield, Dictionary{{RoomClient::kContentKey, battle}});
    return HashCodeMgr::PlayerHashCode;
  };
  CHECK(join({{CloudMsgKey::HashCode, 5}}) == 5);
  // The 5 of the battle before must not stick: without a number from the room, it is derived from
  // the user id.
  CHECK(join({}) == HashCodeMgr::GetHashCode(RealtimeClient::UserId()));
  CHECK(HashCodeMgr::PlayerHashCode == HashCodeMgr::GetHashCode(Identifys::UserId()));  // also in later ones
}

TEST_CASE("a landscape that can't be loaded leads back to the hangar") {
  // Source is shared by all scenes, so it is put back after the loop. A failed CHECK doesn't end
  // the case, so that line is still reached.
  const auto usual = Scenes::Source;
  for (const bool isThere : {false, true}) {
    const OwnRoom room;
    Scenes::Source = [=](std::string_view name) -> Scenes::Builder {
      if (name == "HD" && !isThere) return nullptr;
      // A builder without objects: in the second turn the landscape is found but is empty, and
      // that has to lead back just as a missing one does.
      return [] { return std::vector<Ref<SceneObject>>(); };
    };
    room.Rooms->Paused = true;
    AirportFleet::EnterAirportFleet_MyFleet();  // the way into the battle has begun
    CHECK_FALSE(Scenes::Find("Level3").Valid);
    GameRoomMgr::Inst()->LoadTerrain();
    for (int i = 0; i < 4; i++) Frame::Step();
    CHECK(Scenes::Active()->Name == "Level3");
    CHECK(Level3::NextLevel == "Level2");
    CHECK(!room.Rooms->Paused);
  }
  Scenes::Source = usual;
}

TEST_CASE("other players can't command this client") {
  const OwnRoom room;
  const Value record = Dictionary{{RoomClient::kContentKey, Dictionary{{CloudMsgKey::HashCode, 5}}}};
  for (const uint8_t code :
       {EventCode::GameOver, EventCode::Lua, EventCode::UpdateBattleState, EventCode::CannonFire}) {
    // Sender 0 is accepted with the same record that player 2 is refused, so it is the sender that
    // decides.
    CHECK(room.Rooms->Accepts(code, record, 0));
    CHECK(!room.Rooms->Accepts(code, record, 2));  // nobody flies unit 5
  }
  CHECK(room.Rooms->Accepts(EventCode::SetMissileTargetNull, record, 2));

  // Each player tells what his own plane does, until he leaves.
  const Dictionary plane{{CloudMsgKey::HashCode, 5},
                         {CloudMsgKey::ActorNr, 2},
                         {CloudMsgKey::IsPlayer, true},
                         {CloudMsgKey::UnitType, uint8_t{0}}};
  // From here on unit 5 belongs to actor 2. CannonFire, refused from him above, is now accepted,
  // but still not from actor 3.
  SceneObject::Create("field")->Add<BattlefieldMgr>().UnitJoinedBattlefield({std::make_shared<Dictionary>(plane)});
  for (const uint8_t code : {EventCode::CannonFire, EventCode::SendCommand, EventCode::EarlyExit}) {
    CHECK(room.Rooms->Accepts(code, record, 2));
    CHECK(!room.Rooms->Accepts(code, record, 3));
  }
}

TEST_CASE("who joins a group is in it, also when nobody has answered that he left the last one") {
  const OwnRoom room;  // which answers nothing
  room.Create({});
  OwnRoom::Wait(0.2);
  const auto plugin = room.Plugin->Get<RealtimePlugin>();
  // Feeds a group event to the plugin as if the server had sent it, and gives the id of the group
  // the player is in afterwards, or an empty text for none.
  const auto hear = [&](uint8_t code, const char* group) {
    const Dictionary me{{ParameterKey::UserId, RealtimeClient::UserId()}, {ParameterKey::PlayerId, 1}};
    plugin->EventCall(code,
                      Dictionary{{ParameterKey::UserId, RealtimeClient::UserId()},
                                 {ParameterKey::GroupProperties, Dictionary{{ParameterKey::GroupId, group}}},
                                 {ParameterKey::ActorProperties, List{me}}},
                      0);
    return RealtimePlugin::Group ? RealtimePlugin::Group->Id : "";
  };
  CHECK(hear(GroupEventCode::JoinGroup, "first") == "first");
  CHECK(RealtimePlugin::LeaveGroup());
  // A late update of the group just left must not put the player back into it, while a new
  // JoinGroup has to count although the leaving was never answered.
  CHECK(hear(GroupEventCode::UpdateGroup, "first") == "");  // was under way
  CHECK(hear(GroupEventCode::JoinGroup, "second") == "second");
  CHECK(hear(GroupEventCode::UpdateGroup, "second") == "second");
}

TEST_CASE("the room of an interrupted battle is remembered for 7 minutes") {
  const OwnFolder folder;
  Clock::SetCalendar(DateTime(2019, 2, 5, 12, 0, 0));
  const auto ago = [](int seconds) {
    return std::to_string(DateTime(2019, 2, 5, 12, 0, 0).AddSeconds(-seconds).Ticks);
  };
  // An entry reads address:port:room:ticks and counts for less than 420 s, so 419 is in and 420 is
  // out. A colon in the room's name makes five parts, and 70000 is above the highest port, 65535.
  const struct {
    std::string Entry;
    bool Counts;
  } cases[] = {
      {"host:5055:room:" + ago(419), true},  {"host:5055:room:" + ago(-60), true},  // the clock was set back
      {"host:5055:room:" + ago(420), false}, {"host:5055:ro:om:" + ago(1), false}, {"host:5055:room:soon", false},
      {"host:port:room:" + ago(1), false},   {"host:70000:room:" + ago(1), false}, {"host", false},
  };
  for (const auto& test : cases) {
    CAPTURE(test.Entry);
    StoredSettings::Set(RealtimePlugin::LastRoomKey, test.Entry);
    // Filled with old values to show that a refusal resets all three, which then join up to "0". A
    // refused entry is also deleted from the settings.
    std::string address = "old", room = "old";
    int port = 1;
    CHECK(RealtimePlugin::HasUnfinishedBattle(address, port, room) == test.Counts);
    CHECK(address + std::to_string(port) + room == (test.Counts ? "host5055room" : "0"));
    CHECK(StoredSettings::Has(RealtimePlugin::LastRoomKey) == test.Counts);
  }
}
