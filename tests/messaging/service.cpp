#include <doctest/doctest.h>

#include "engine/asset/Json.h"
#include "engine/net/MessageClient.h"
#include "engine/net/PacketTls.h"
#include "engine/object/Frame.h"
#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/MessageService.h"
#include "local/People.h"
#include "local/Talk.h"
#include "messaging/Messages.h"
#include "tests/Becomes.h"
#include "tests/Heard.h"
#include "tests/config/GameTables.h"
#include "tests/net/PoorLine.h"

/// Eve and Bob, whose clients are connected to the service.
struct Connected : GameTables {
  Connected() {
    RegisterMessages();
    world.Quiet = world.Experienced = true;
    service = std::make_unique<MessageService>(world);
    for (const char* name : {"Eve", "Bob"}) {
      const std::lock_guard guard(world.Lock);
      Answer(world, world.Find(name), "Login", {});
    }
    eve = Enter(1001, "Eve");
    bob = Enter(1002, "Bob");
    eve->Received += [this](const Ref<TypedMessage>& message) { toEve.push_back(message); };
    bob->Received += [this](const Ref<TypedMessage>& message) { toBob.push_back(message); };
  }

  /// A client whom the game server has just let in.
  Ref<MessageClient> NewClient(int player, const char* device) {
    const auto client = New<MessageClient>();
    client->Host = "127.0.0.1";
    client->Port = service->Port();
    client->Certificate = service->Certificate();
    client->Ticket = world.MessageTickets.Issue(player, device);
    return client;
  }
  Ref<MessageClient> Enter(int player, const char* device) {
    const auto client = NewClient(player, device);
    CHECK(Enter(client, player).empty());
    return client;
  }
  /// Gives the error.
  static std::string Enter(const Ref<MessageClient>& client, int player) {
    std::string error;
    bool ended = false;
    client->Login("WV0Y3_Global_" + std::to_string(player), [&](const std::string& failure) {
      ended = true;
      error = failure;
    });
    REQUIRE(Becomes([&] { return ended; }));
    return error;
  }
  Value Ask(const char* player, const char* method, List arguments = {}) {
    const std::lock_guard guard(world.Lock);
    return Answer(world, world.Find(player), method, arguments);
  }
  template <class T>
  static Ref<T> Line(const char* text) {
    const auto message = New<T>();
    message->TextContent = text;
    message->SenderId = 5;
    message->SenderAlias = "Somebody";
    return message;
  }
  /// The service's answer to a line: an error, or nothing.
  static std::string Send(const Ref<MessageClient>& client, const Ref<TypedMessage>& message, const std::string& id) {
    std::string answer = "none";
    client->Send(message, id, [&](const std::string& error) { answer = error; });
    REQUIRE(Becomes([&] { return answer != "none"; }));
    return answer;
  }

  World world;
  std::unique_ptr<MessageService> service;
  Ref<MessageClient> eve, bob;
  MessageClient::Messages toEve, toBob;
  const std::string talk = FriendTalk(1001, 1002);
};

TEST_CASE_FIXTURE(Connected, "friends hear each other, and what they miss waits for them") {
  CHECK_FALSE(Send(eve, Line<FriendChatMessage>("too early"), talk).empty());
  Ask("Eve", "ApplyForFriend", {1002});
  REQUIRE(Becomes([&] { return toBob.size() == 1; }));
  CHECK(toBob[0].As<CmdTextMessage>()->Cmd == "UpdateFriendSys");
  Ask("Bob", "HandleFriendApply", {1001, 1});

  CHECK(Send(eve, Line<FriendChatMessage>("hello <color=red>{0}\xff</color>\n{"), talk).empty());
  REQUIRE(Becomes([&] { return toBob.size() == 2; }));
  const auto line = toBob[1].As<FriendChatMessage>();
  CHECK(line->TextContent == "hello {0}\uFFFD {");
  CHECK(line->SenderId == 1001);  // whatever the client says
  CHECK(line->SentBy == "WV0Y3_Global_1001");
  CHECK(TypedMessage::Read(Dictionary{{"type", line->Kind()}}).As<FriendChatMessage>()->Sent);
  CHECK(bob->Open(talk).Unread == 1);
  CHECK(bob->Open(talk).LastUnreadId == line->Id);
  bob->MarkRead(talk);
  CHECK(bob->Open(talk).Unread == 0);
  bob->AutoRead = true;
  Send(eve, Line<FriendChatMessage>("read at once"), talk);
  REQUIRE(Becomes([&] { return toBob.size() == 3; }));
  CHECK(bob->Open(talk).Unread == 0);

  bob->Logout();
  for (const char* text : {"one", "two", "three"}) Send(eve, Line<FriendChatMessage>(text), talk);
  bob = Enter(1002, "Bob");
  CHECK(bob->Open(talk).Unread == 3);
  std::string read;
  const auto history = [&](const MessageClient::Part& part) {
    read = "";
    bob->History(talk, part, [&](const std::string& error, const MessageClient::Messages& messages) {
      for (const auto& message : messages) read += message->TextContent + " ";
      read += error + ".";
    });
    REQUIRE(Becomes([&] { return !read.empty(); }));
    return read;
  };
  CHECK(history({.Limit = 2}) == "two three .");
  CHECK(history({.Limit = 9, .Until = line->Id}) == line->TextContent + " .");
  Ask("Bob", "AddToBlackList", {1001});
  CHECK_FALSE(Send(eve, Line<FriendChatMessage>("please"), talk).empty());
}

TEST_CASE_FIXTURE(Connected, "nobody speaks for others, and strangers stay outside") {
  const auto command = New<CmdTextMessage>();
  command->Cmd = "EXE_LUA";
  struct Case {
    Ref<TypedMessage> Message;
    std::string Place;
  };
  for (const Case& c :
       {Case{command, SystemTalk(1002)}, Case{command, SystemTalk(1001)}, Case{command, kWorldTalk},
        Case{Line<GlobalChatMessage>("free"), kWorldTalk}, Case{New<TeamActionMessage>(), std::string("team-1")},
        Case{Line<TeamChatMessage>("hello"), std::string("team-1")}, Case{Line<FriendChatMessage>("hello"), "none"},
        Case{Line<FriendChatMessage>(std::string(9000, 'x').c_str()), kWorldTalk}}) {
    CAPTURE(c.Place);
    CHECK_FALSE(Send(eve, c.Message, c.Place).empty());
    if (eve->State() != MessageState::Online) REQUIRE(Becomes([&] { return eve->State() == MessageState::Online; }));
  }

  const auto stranger = NewClient(1002, "Bob");
  CHECK_FALSE(Enter(stranger, 1001).empty());  // with another's ticket
  const Value own = stranger->Ticket;
  for (const Value& ticket : {Value(), Value(Dictionary{{"id", own["id"]}, {"key", "guessed"}})}) {
    stranger->Ticket = ticket;
    CHECK_FALSE(Enter(stranger, 1002).empty());
  }
  stranger->Ticket = own;
  stranger->Certificate = TlsIdentity().Certificate;  // he looks for another service
  CHECK_FALSE(Enter(stranger, 1002).empty());
  stranger->Certificate = "";
  CHECK_FALSE(Enter(stranger, 1002).empty());
  CHECK(eve->State() == MessageState::Online);
  CHECK(toBob.empty());
}

/// As only a hostile client sends it: as deep as a request can be.
struct DeepMessage : LuckyChestMessage {
  void Exchange(MessageFields& fields) override {
    LuckyChestMessage::Exchange(fields);
    List deep;
    for (int i = 0; i < 253; i++) deep = List{1, deep};
    fields("deep", deep);
  }
};

TEST_CASE_FIXTURE(Connected, "who has sent too long a line still hears the others") {
  const auto invitation = New<GroupBattleMessage>();
  invitation->GroupId = std::string(3000, 'x');
  CHECK_FALSE(Send(eve, invitation, kWorldTalk).empty());
  Ask("Bob", "ApplyForFriend", {1001});
  CHECK(Becomes([&] { return !toEve.empty(); }));
}

TEST_CASE_FIXTURE(Connected, "no message hides the others") {
  for (const Ref<TypedMessage>& message :
       {Ref<TypedMessage>(New<LuckyChestMessage>()), Ref<TypedMessage>(New<DeepMessage>())}) {
    CHECK(Send(eve, message, kWorldTalk).empty());
  }
  size_t read = 0;
  bob->History(kWorldTalk, {.Limit = 9},
               [&](const std::string&, const MessageClient::Messages& messages) { read = messages.size(); });
  CHECK(Becomes([&] { return read == 2; }));
}

TEST_CASE_FIXTURE(Connected, "a login elsewhere ends the first one, and a lost connection comes back") {
  std::vector<int> closed;
  eve->Closed += [&](int code, const std::string&) { closed.push_back(code); };
  const auto tablet = Enter(1001, "tablet");
  REQUIRE(Becomes([&] { return !closed.empty(); }));
  CHECK(closed == std::vector{4111});
  CHECK(eve->State() == MessageState::Offline);
  CHECK_FALSE(Enter(eve, 1001).empty());  // as a player who was away comes back
  CHECK(closed == std::vector{4111, 4111});

  // A player whose client doesn't find the service at first is there as soon as it does.
  const auto late = NewClient(1001, "Eve");
  late->Certificate = TlsIdentity().Certificate;
  CHECK_FALSE(Enter(late, 1001).empty());
  late->Certificate = service->Certificate();
  CHECK(Becomes([&] { return late->State() == MessageState::Online; }));

  // Bob listens to the world, and still does so afterwards.
  std::optional<std::string> joined;
  bob->Join(kWorldTalk, [&](const std::string& error) { joined = error; });
  REQUIRE(Becomes([&] { return joined.has_value(); }));
  int lost = 0;
  bool back = false;
  bob->Lost += [&] { lost++; };
  bob->Reconnected += [&] { back = true; };
  // Too much at once ends the connection.
  for (int i = 0; i < 200; i++) bob->MarkRead(talk);
  REQUIRE(Becomes([&] { return back && bob->Open(kWorldTalk).Joined; }));
  CHECK(lost == 1);
  Ask("Eve", "SendWordlMsg", {R"({"text": "hello world"})"});
  REQUIRE(Becomes([&] { return !toBob.empty(); }));
  CHECK(toBob[0].As<GlobalChatMessage>()->TextContent == "hello world");
}

TEST_CASE_FIXTURE(Connected, "news that a broken line has swallowed come again, those that have arrived do not") {
  const auto tell = [this](const char* news) {
    const std::lock_guard guard(world.Lock);
    world.Run(world.Common(), [&] { Command(world, 1002, news); });
  };
  PoorLine line(service->Port());
  bob->Port = line.Port;
  CHECK(Enter(bob, 1002).empty());
  const auto waits = [this] {
    const std::lock_guard guard(world.Lock);
    return world.Talks.Unread(SystemTalk(1002), 1002) > 0;
  };
  tell("arrives");
  CHECK(waits());
  REQUIRE(Becomes([&] { return toBob.size() == 1 && !waits(); }));
  line.IsCut = true;
  tell("is lost");
  const auto sent = std::chrono::steady_clock::now();
  REQUIRE(Becomes([&] { return std::chrono::steady_clock::now() > sent + std::chrono::milliseconds(100); }));
  bob = NewClient(1002, "Bob");
  bob->Received += [this](const Ref<TypedMessage>& message) { toBob.push_back(message); };
  CHECK(Enter(bob, 1002).empty());
  REQUIRE(Becomes([&] { return toBob.size() > 1; }));
  CHECK(toBob[1].As<CmdTextMessage>()->Cmd == "is lost");
}

TEST_CASE_FIXTURE(Connected, "a player may leave while he still logs in") {
  const auto client = NewClient(1001, "Eve");
  client->Login("WV0Y3_Global_1001", {});
  const std::lock_guard guard(world.Lock);  // nobody gets an answer
  int turns = 0;
  Becomes([&] { return ++turns > 200; });
  client->Logout();
  CHECK(client->State() == MessageState::Offline);
}

TEST_CASE("a service that refuses its clients is asked again, ever less often, and the log says so once") {
  int tries = 0;
  bool isTrusted = true;
  SUBCASE("since it knows nobody yet") {}
  SUBCASE("with a certificate that they don't trust") { isTrusted = false; }
  const TlsIdentity identity, other;
  PacketHost service(
      [&](PacketHost::Peer peer, PacketHost::News news, const std::string& packet) {
        if (news != PacketHost::News::Received) return;
        Dictionary reply{{"request", Json::Parse(packet)["request"]}};
        if (isTrusted && ++tries < 3) reply.Set("error", "Who are you?");
        service.Send(peer, Json::Write(reply));
      },
      0, [&] { return std::make_shared<PacketTls>(isTrusted || ++tries >= 3 ? identity : other); });
  const Heard log;
  const auto client = New<MessageClient>();
  client->Host = "127.0.0.1";
  client->Port = service.Port();
  client->Certificate = identity.Certificate;
  const auto start = std::chrono::steady_clock::now();
  client->Login("WV0Y3_Global_1001", {});
  REQUIRE(Becomes([&] { return client->State() == MessageState::Online; }));
  CHECK(std::chrono::steady_clock::now() > start + std::chrono::seconds(3));
  CHECK(log.Texts.size() == 1);
}
