#include <doctest/doctest.h>

#include <atomic>

#include "engine/asset/Json.h"
#include "engine/net/MessageClient.h"
#include "engine/net/PacketTls.h"
#include "local/MessageService.h"
#include "messaging/Messages.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "tests/Becomes.h"
#include "tests/core/Fixtures.h"
#include "tests/net/RoomTable.h"

using Code = Realtime::GroupEventCode;
using Realtime::EventCode;

namespace {

/// The same packet as a broken or hostile program would send it: cut, or with other bytes.
class Spoiler {
 public:
  std::string operator()(std::string packet) {
    if (_random() % 8 == 0) packet.resize(_random() % packet.size());
    for (int changes = 0; changes < 1 + static_cast<int>(_random() % 2) && !packet.empty(); changes++) {
      // Small numbers are kinds, keys and codes.
      packet[_random() % packet.size()] = static_cast<char>(_random() % 3 ? _random() % 32 : _random());
    }
    return packet;
  }
  template <class T>
  const T& OneOf(const std::vector<T>& all) {
    return all[_random() % all.size()];
  }

 private:
  std::mt19937 _random{1};
};

const Ticket kTicket{"ticket", std::string(SealKey::Size, 'k')};

/// A server that says whatever the test wants to the client that has come last.
struct Impostor {
  static GuardRef Seal() {
    return std::make_shared<PacketSeal>([](const std::string&) { return std::make_shared<Ticket>(kTicket); });
  }
  explicit Impostor(std::function<GuardRef()> guard = Seal) : NewGuard(std::move(guard)) {}
  void Say(const std::string& packet) { Host.Send(Client, packet); }

  const std::function<GuardRef()> NewGuard;
  std::atomic<PacketHost::Peer> Client = 0;
  std::atomic<int> Request = 0;  // his last one that is numbered
  std::function<int(const std::string&)> NumberOf;
  PacketHost Host{[this](PacketHost::Peer from, PacketHost::News news, const std::string& packet) {
                    if (news == PacketHost::News::Opened) Client = from;
                    if (news != PacketHost::News::Received || from != Client) return;
                    if (const int number = NumberOf(packet)) Request = number;
                  },
                  0, NewGuard};
};

std::string Packet(RoomPacket kind, List content) {
  content.insert(content.begin(), static_cast<uint8_t>(kind));
  return EncodeValue(content);
}

}  // namespace

TEST_CASE_FIXTURE(RoomTable, "a group goes on, whatever others send to the server") {
  Guest &eve = Sit("Eve"), *bob = &Sit("Bob");
  using Key = ParameterKey;
  const Dictionary player{{CloudMsgKey::PlaneIds, List{101, 102, 103}}, {Key::MatchFactor1, 1.5f}};
  const auto create = [&](const char* id) {
    return Dictionary{{Key::GroupProperties, Dictionary{{Key::GroupId, id}, {Key::GameMode, 103}, {Key::C0, 1}}},
                      {Key::ActorProperties, player}};
  };
  eve.Raise(Code::CreateGroup, create("eves"));
  std::vector<std::string> packets;
  const auto raise = [&](uint8_t code, const Value& content) {
    packets.push_back(Packet(RoomPacket::Raise, {code, content}));
  };
  raise(Code::CreateGroup, create("bobs"));
  raise(Code::JoinGroup, Dictionary{{Key::GroupId, "eves"}, {Key::ActorProperties, player}});
  raise(Code::UpdateGroup, create("eves"));
  raise(Code::UpdateGroup, Dictionary{{Key::GroupProperties, Dictionary{{Key::GroupIsVisible, true}}}});
  raise(Code::ChatInGroup, Dictionary{{Key::ChatContent, "hello"}});
  raise(Code::ChangeOpinion, Dictionary{{Key::Opinion, true}});
  raise(Code::SubscribeGroupList, Dictionary{{Key::Subscribe, true}});
  for (const uint8_t code : {Code::LeaveGroup, Code::StartMatch, Code::CancelMatch}) raise(code, Dictionary());
  packets.push_back(Packet(RoomPacket::Enter, {1, static_cast<uint8_t>(EnterRoom::JoinOrCreate), "room",
                                               Dictionary{{"most", 2}, {"properties", Dictionary()}}, Dictionary()}));
  packets.push_back(Packet(RoomPacket::States, {5, 10, 20001, "state"}));
  packets.push_back(Packet(RoomPacket::Property, {Dictionary{{"CurrentScene", "Level4"}}}));

  Spoiler spoil;
  for (int i = 0; i < 8'000; i++) {
    const std::string packet = spoil.OneOf(packets);
    Server.Hear(bob->Peer, i % 3 ? spoil(packet) : packet);
    if (i % 100 == 0) Wait(0.5);
    if (!bob->Closed) continue;
    Guests.pop_back();
    bob = &Sit("Bob");
  }
  Server.Forget(bob->Peer);
  eve.Heard.clear();
  eve.Raise(Code::UpdateGroup, Dictionary{{Key::GroupProperties, Dictionary{{CloudMsgKey::GameTime, 77}}}});
  const Value group = eve.Event(Code::UpdateGroup);
  CHECK(group[Key::GroupProperties][Key::GroupId].Text() == "eves");
  CHECK(group[Key::GroupProperties][CloudMsgKey::GameTime].To(0) == 77);
}

TEST_CASE("a client goes on, whatever the room server sends") {
  Impostor server;
  server.NumberOf = [](const std::string& packet) {
    const Value request = DecodeValue(packet);
    return request[0].To(0) == static_cast<int>(RoomPacket::Enter) ? request[1].To(0) : 0;
  };
  OpenEmptyScene();
  const auto plugin = SceneObject::Create("plugin");
  plugin->Add<RealtimePlugin>();
  SceneObject::Create("field")->Add<BattlefieldMgr>();
  const auto client = RealtimeClient::Rooms();
  client->Offline = false;
  client->Ticket = std::make_shared<Ticket>(kTicket);
  using Key = CloudMsgKey;
  const Dictionary member{{Key::UserId, "p7"}, {Key::PlayerId, 7}, {Key::NickName, "Bob"}},
      group{{ParameterKey::GroupId, "group"}, {ParameterKey::GroupIsVisible, true}},
      unit{{Key::HashCode, 9}, {Key::IsPlayer, true}, {Key::HP, 5.f}, {Key::KillCount, Dictionary()}};
  const auto event = [](uint8_t code, const Value& content, bool isOfGroup = false) {
    return Packet(RoomPacket::Event, {code, isOfGroup ? content : Dictionary{{RoomClient::kContentKey, content}}, 0});
  };
  const Dictionary scene{{"CurrentScene", "Level4"}};
  const List players{List{1, "Eve", true, scene}, List{2, "Bob", true, scene}};
  const auto enter = [&] {
    return Packet(RoomPacket::Entered, {server.Request.load(), true, 1, "room", scene, 2, players});
  };
  const auto arrive = [&] {
    if (client->Idle()) {
      server.Client = 0;
      REQUIRE(client->Connect("127.0.0.1", server.Host.Port()));
      REQUIRE(Becomes([&] { return server.Client != 0; }));
      server.Say(Packet(RoomPacket::Welcome, {}));
      REQUIRE(Becomes([&] { return client->Connected(); }));
    }
    if (client->State() != RoomState::OnMaster) return;
    server.Request = 0;
    client->JoinRoom("room");
    REQUIRE(Becomes([&] { return server.Request != 0; }));
  };

  Spoiler spoil;
  for (int round = 0; round < 150; round++) {
    arrive();
    const std::vector<std::string> packets{
        enter(),
        Packet(RoomPacket::NoEntry, {server.Request.load(), 3, "full"}),
        Packet(RoomPacket::Time, {1.5, int64_t{1'700'000'000'000}}),
        event(Code::JoinGroup, Dictionary{{Key::ActorProperties, List{member}}, {Key::GroupProperties, group}}, true),
        event(Code::LeaveGroup, Dictionary{{Key::UserId, "p7"}}, true),
        event(Code::GroupList, Dictionary{{"group", group}}),
        event(EventCode::UnitJoinBattlefield, List{unit}),
        event(EventCode::UpdateBattleState, List{unit}),
        event(EventCode::UpdateBattlefieldInfo, Dictionary{{Key::IsInOvertime, 1}}),
        event(EventCode::MissileFire, unit),
        Packet(RoomPacket::PlayerJoined, {List{3, "Kim", true, scene}}),
        Packet(RoomPacket::PlayerLeft, {2, true}),
        Packet(RoomPacket::PlayerLeft, {1, false}),
        Packet(RoomPacket::MasterChanged, {1}),
        Packet(RoomPacket::RoomProperties, {scene}),
        Packet(RoomPacket::PlayerProperties, {2, scene}),
        Packet(RoomPacket::States, {5, 10, 20001, "state"}),
        Packet(RoomPacket::Left, {}),
    };
    if (round % 2) server.Say(enter());
    for (int i = 0; i < 40; i++) server.Say(i % 3 ? spoil(spoil.OneOf(packets)) : spoil.OneOf(packets));
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    DeliverPosted();
    Frame::Step();
    client->IsMaster();
  }

  client->Disconnect();
  int heard = 0;
  const Action<uint8_t, const Value&, int> listener = [&](uint8_t code, const Value&, int) { heard = code; };
  client->Received += listener;
  arrive();
  server.Say(enter());
  server.Say(event(EventCode::SendCommand, scene));
  CHECK(Becomes([&] { return heard == EventCode::SendCommand; }));
  CHECK(client->Current->Players.size() == 2);
  client->Received -= listener;
  client->Disconnect();
  DestroyNow(plugin);
}

TEST_CASE("a room server that says nothing holds nobody up for long") {
  Impostor server;
  server.NumberOf = [](const std::string&) { return 0; };
  OpenEmptyScene();
  SceneObject::Create("plugin")->Add<RealtimePlugin>();
  RealtimeClient::Rooms()->Offline = false;
  RealtimeClient::Rooms()->Ticket = std::make_shared<Ticket>(kTicket);
  const auto connected = RealtimeClient::ConnectToRealtimeAsync("127.0.0.1", server.Host.Port());
  CHECK(Becomes([&] { return server.Client != 0; }));
  for (int second = 0; second < 11; second++) Frame::Step(1);
  REQUIRE(connected.Done());
  CHECK_FALSE(connected.Result());
  RealtimeClient::Disconnect();
}

TEST_CASE("a client goes on, whatever the messaging service sends") {
  RegisterMessages();
  const TlsIdentity identity;
  Impostor service([&] { return std::make_shared<PacketTls>(identity); });
  service.NumberOf = [](const std::string& packet) { return Json::Parse(packet)["request"].To(0); };
  const auto client = New<MessageClient>();
  client->Host = "127.0.0.1";
  client->Port = service.Host.Port();
  client->Certificate = identity.Certificate;
  Ref<TypedMessage> heard;
  client->Received += [&](const Ref<TypedMessage>& message) { heard = message; };
  const auto arrive = [&] {
    bool ended = false;
    service.Client = 0;
    service.Request = 0;
    client->Login("client_1", [&](const std::string&) { ended = true; });
    REQUIRE(Becomes([&] { return service.Request != 0; }));
    service.Say(Json::Write(Dictionary{{"request", service.Request.load()},
                                       {"conversations", Dictionary{{"talk", Dictionary{{"unread", 1}}}}}}));
    REQUIRE(Becomes([&] { return ended; }));
  };

  std::vector<std::string> packets{R"({"closed": 4111, "reason": "elsewhere"})",
                                   R"({"request": 2, "messages": ["{\"type\": 31}", 5]})"};
  const auto add = [&](const Ref<TypedMessage>& message) {
    Dictionary written = message->Write();
    for (const char* key : {"id", "conversation", "from"}) written.Set(key, "talk");
    packets.push_back(Json::Write(Dictionary{{"message", written}, {"unread", 2}}));
  };
  add(New<TeamChatMessage>());
  add(New<TeamActionMessage>());
  add(New<BattleInviteMessage>());
  add(New<GroupBattleMessage>());
  add(New<SubCmdTextMessage>());
  Spoiler spoil;
  for (int round = 0; round < 100; round++) {
    if (round % 10 == 0) arrive();
    client->History("talk", {}, [](const std::string&, const MessageClient::Messages&) {});
    for (int i = 0; i < 40; i++) service.Say(spoil(spoil.OneOf(packets)));
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    DeliverPosted();
    Frame::Step();
  }

  arrive();
  heard = nullptr;
  service.Say(packets[2]);
  REQUIRE(Becomes([&] { return bool(heard); }));
  CHECK(heard.As<TeamChatMessage>());
}
