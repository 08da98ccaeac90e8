#include <doctest/doctest.h>

#include "config/modes/GameMode.h"
#include "core/content/GameConfig.h"
#include "engine/net/PacketHost.h"
#include "engine/object/DeviceClock.h"
#include "local/GameServer.h"
#include "local/rooms/RoomService.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeClientHandler.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/ParameterKey.h"
#include "net/realtime/group/PingTester.h"
#include "net/realtime/group/RealtimeParams.h"
#include "server/player/UserProfile.h"
#include "tests/Becomes.h"
#include "tests/config/ConfigFolder.h"
#include "tests/config/GameTables.h"
#include "tests/core/Fixtures.h"
#include "tests/net/Marker.h"
#include "tests/net/PoorLine.h"

/// Players who reach the room server over real sockets, by a line that can be made bad.
struct Distant : GameTables {
  Distant() {
    world.Quiet = true;
    for (const char* name : {"Eve", "Bob"}) {
      const std::lock_guard guard(world.Lock);
      Answer(world, world.Find(name), "Login", {});
    }
  }
  Ref<RoomClient> Enter(const char* player, int port, const Ref<RoomClient>& client = New<RoomClient>()) {
    {
      const std::lock_guard guard(world.Lock);
      client->Ticket = Ticket::Read(world.RoomTickets.Issue(world.Find(player).Number, ""));
    }
    REQUIRE(client->Connect("127.0.0.1", port));
    REQUIRE(Becomes([&] { return client->Connected(); }, Frame::Next));  // faster than the line, the client gives up
    REQUIRE(client->JoinOrCreateRoom("room", {.EmptyRoomTime = 60'000, .PlayerTime = -1}));
    REQUIRE(Becomes([&] { return client->State() == RoomState::InRoom; }, Frame::Next));
    return client;
  }

  World world;
  RoomService service{world, ""};
  PoorLine line{service.Port()};
};

TEST_CASE_FIXTURE(Distant, "events arrive whole and in order over a bad line, and states as far as they come") {
  line.Delay = 60;
  line.Jitter = 30;
  line.Loss = 5;
  const auto eve = Enter("Eve", line.Port), bob = Enter("Bob", service.Port());
  std::vector<int> heard;
  bob->Received += [&](uint8_t code, const Value& parameters, int sender) {
    if (code == 48 && sender == eve->Local->ActorNr) heard.push_back(parameters[RoomClient::kContentKey].As<int>());
  };
  const auto object = SceneObject::Create("markers");
  Marker &own = object->Add<Marker>(), &shown = object->Add<Marker>();
  own.Number = 7;
  eve->StatesPerSecond = 60;
  eve->SendsPerSecond = 30;
  eve->AddView(10001, own);
  bob->AddView(10001, shown);
  bob->AddView(20001, shown);  // what he writes himself reaches nobody's view

  constexpr int kEvents = 100;
  for (int i = 0; i < kEvents; i++) CHECK(eve->Raise(48, i));
  REQUIRE(Becomes([&] { return heard.size() == kEvents && shown.Number == 7; }, Frame::Next));
  CHECK(std::ranges::is_sorted(heard));
  CHECK(eve->Ping() > 100);
  CHECK(bob->Ping() < eve->Ping());
  CHECK(shown.SenderPing > 100);

  // He knows the server's time, but for what the line's jitter makes of it, and a device that is busy.
  line.Loss = 0;
  const auto pass = [](double seconds) {
    const double end = DeviceClock::Now() + seconds;
    REQUIRE(Becomes([&] { return DeviceClock::Now() > end; }, Frame::Next));
  };
  const auto knowsTime = [&] {
    const auto from = static_cast<int>(world.Steady());
    Frame::Next();
    const int known = eve->ServerTime(), to = static_cast<int>(world.Steady());
    return known > from - 250 && known < to + 250;
  };
  eve->FetchServerTime();
  pass(1);
  CHECK(knowsTime());
  // Also when the question is lost, and comes late.
  line.IsCut = true;
  eve->FetchServerTime();
  pass(1);
  line.IsCut = false;
  pass(2);
  CHECK(knowsTime());
  DestroyNow(object);
}

TEST_CASE_FIXTURE(Distant, "an event can go out with its frame, however seldom others do") {
  const auto bob = Enter("Bob", service.Port()), eve = Enter("Eve", service.Port(), RealtimeClient::Rooms());
  int heard = 0;
  bob->Received += [&](uint8_t code, const Value&, int) { heard += code == 48; };
  OpenEmptyScene();
  const auto object = SceneObject::Create("handler");
  object->Add<RealtimeClientHandler>().SendEventImmediately = true;
  eve->SendsPerSecond = 1;
  eve->SendNow();
  RealtimeClient::RaiseEvent(48, 1);
  CHECK(Becomes([&] { return heard == 1; }, 1e-6));  // too short for the next send
  DestroyNow(object);
  eve->SendsPerSecond = 0;
  eve->Disconnect();
}

TEST_CASE_FIXTURE(Distant, "who leaves a group hears nothing more of it") {
  const auto eve = Enter("Eve", service.Port(), RealtimeClient::Rooms());
  eve->LeaveRoom();
  OpenEmptyScene();
  const auto object = SceneObject::Create("plugin");
  object->Add<RealtimePlugin>();
  UserProfile::Inst()->id = world.Find("Eve").Number;
  using Plugin = RealtimePlugin;
  int updates = 0, ends = 0;
  Plugin::OnGroupUpdateEvent += [&] { updates++; };
  Plugin::OnLeaveGroupEvent += [&] { ends++; };
  const Dictionary mode{{ParameterKey::GameMode, static_cast<int>(GameMode::REALTIME_VER_2V2)}};
  CHECK(Plugin::CreateGroup("", 2, std::make_shared<Dictionary>(mode), nullptr));
  REQUIRE(Becomes([&] { return bool(Plugin::Group); }));

  Plugin::ChangeOpinion(true);  // the answer to this comes when he has left
  CHECK(Plugin::LeaveGroup());
  REQUIRE(Becomes([&] { return ends == 1; }));
  CHECK(updates == 1);
  CHECK_FALSE(Plugin::Group);
  Plugin::OnGroupUpdateEvent.Clear();
  Plugin::OnLeaveGroupEvent.Clear();
  DestroyNow(object);
  eve->Disconnect();
  UserProfile::Inst()->Reset();
}

TEST_CASE_FIXTURE(
    Distant, "who loses his line hears of it and comes back to his place; without a server nobody waits for long") {
  const auto eve = Enter("Eve", line.Port), bob = Enter("Bob", service.Port());
  std::string told;
  eve->OnConnectionLost += [&](const std::string&) { told += "lost "; };
  eve->OnLeftRoom += [&] { told += "left "; };
  eve->OnDisconnected += [&] { told += "disconnected"; };
  const int place = eve->Local->ActorNr;
  CHECK(bob->Current->Master->ActorNr == place);

  OpenEmptyScene();
  const auto markers = SceneObject::Create("markers");
  Marker &own = markers->Add<Marker>(), &shown = markers->Add<Marker>();
  eve->AddView(10001, own);
  bob->AddView(10001, shown);
  const auto plugin = SceneObject::Create("plugin");
  plugin->Add<RealtimePlugin>();
  PoorLine nowhere(1);
  const auto start = std::chrono::steady_clock::now();
  const auto connected = RealtimeClient::ConnectToRealtimeAsync("127.0.0.1", nowhere.Port);
  line.IsCut = true;
  REQUIRE(Becomes([&] { return told == "lost left disconnected" && connected.Done(); }));
  CHECK_FALSE(connected.Result());
  CHECK(std::chrono::steady_clock::now() - start < std::chrono::seconds(10));
  DestroyNow(plugin);

  REQUIRE(Becomes([&] { return bob->IsMaster(); }));
  CHECK(bob->Current->Find(place)->IsInactive);
  line.IsCut = false;
  REQUIRE(eve->ReconnectAndRejoin());
  CHECK(eve->ReconnectAndRejoin());  // the next attempt, while this one is under way
  const auto isIn = [&] { return eve->State() == RoomState::InRoom; };
  REQUIRE(Becomes(isIn));
  CHECK(eve->Local->ActorNr == place);
  CHECK(Becomes([&] { return !bob->Current->Find(place)->IsInactive; }));
  own.Number = 7;
  CHECK(Becomes([&] { return shown.Number == 7; }));

  // An answer that comes when he has stopped waiting takes nothing from him, either.
  line.Delay = 200;
  eve->LeaveRoom(true);
  REQUIRE(Becomes([&] { return eve->State() == RoomState::OnMaster; }));
  REQUIRE(eve->RejoinRoom("room", true));
  Frame::Step(11);
  REQUIRE(eve->RejoinRoom("room", true));
  REQUIRE(Becomes(isIn));
  const auto now = std::chrono::steady_clock::now();
  REQUIRE(Becomes([&] { return std::chrono::steady_clock::now() > now + std::chrono::seconds(1); }));
  CHECK(isIn());
  CHECK(eve->Local->ActorNr == place);
  DestroyNow(markers);
}

TEST_CASE("what may get lost still comes when a line becomes slower, and some of it when it seems full") {
  for (const auto& [before, after, least] : {std::tuple(10, 50, 60), {50, 200, 20}}) {
    std::atomic<int> heard = 0;
    const PacketHost server(
        [&](PacketHost::Peer, PacketHost::News, const std::string& packet) { heard += packet == "state"; }, 0);
    PoorLine line(server.Port());
    line.Delay = before;
    PacketHost client([](PacketHost::Peer, PacketHost::News, const std::string&) {});
    const auto peer = client.Connect("127.0.0.1", line.Port);
    for (int i = 0; i < 250; i++) {
      if (i == 50) line.Delay = after;
      if (i == 150) heard = 0;
      client.Send(peer, "state", false);
      client.Send(peer, "event");
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    CHECK(heard.load() >= least);
  }
}

TEST_CASE("players meet in the region's lobby and at its nearest server, also after they have changed the region") {
  using GameFramework::GameConfig, GameFramework::ServerRegion;
  const PacketHost server([](PacketHost::Peer, PacketHost::News, const std::string&) {}, 0);
  const std::string port = R"({"is": "RealtimeParams", "Port": )" + std::to_string(server.Port());
  const ConfigFolder content{
      {"scriptableconfig/RealtimeParams_Global.settings.json",
       port + R"(, "GroupLobbyName": "Global", "AvailableAddress": ["127.0.0.1", "127.0.0.9"]})"},
      {"scriptableconfig/RealtimeParams_China.settings.json",
       port + R"(, "GroupLobbyName": "China", "AvailableAddress": ["127.0.0.9", "127.0.0.1"]})"}};
  const auto object = SceneObject::Create("plugin");
  object->Add<PingTester>();
  for (const auto& [region, nearest] : {std::pair(ServerRegion::Global, 0), {ServerRegion::China, 1}}) {
    GameConfig::Region() = region;
    RealtimePlugin::SetAuth();
    CHECK(RealtimePlugin::GroupLobbyName == EnumName(region));
    CHECK(Becomes([nearest] { return RealtimeParams::GetMinPingIndex() == nearest; }));
  }
  GameConfig::Region() = ServerRegion::Global;
  DestroyNow(object);
}
