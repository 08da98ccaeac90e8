#include <doctest/doctest.h>

#include "config/modes/GameMode.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Frame.h"
#include "messaging/AV.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/RealtimePlugin.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/Heard.h"
#include "tests/profiles/Account.h"

/// Player 7 is in team 3 and has the friend 8.
struct Listener : Account {
  Listener() : handler(*MessageHandler::Inst()) {
    UserProfile::Inst()->id = 7;
    UserProfile::Inst()->TeamId = 3;
    ProfileMgr::Get<TeamProfile>()->LoadTeam(Dictionary{{"id", 3}, {"CID", "team"}}, -1);
    ProfileMgr::Get<FriendSysProfile>()->LoadProfile({{"#friendList", List{Dictionary{{"id", 8}, {"#cid", "friend"}}}},
                                                      {"#blackList", List{Dictionary{{"id", 9}}}}});
    MessageHandler::UpdateSetting({{"ChatRoomConvId", "world"}, {"SysConvId", "system"}});
  }
  ~Listener() {
    MessageHandler::Clear();
    handler.CmdMessageHandler->Clear();
    UserProfile::Inst()->Reset();
  }

  template <class T>
  Ref<T> Message(const char* place, int sender, int64_t time = 1) {
    const auto message = New<T>();
    message->Id = std::to_string(++_lastId);
    message->ConversationId = place;
    message->SentBy = sender == 0 ? "" : AV::GetClientId(sender);
    message->ServerTimestamp = time;
    if constexpr (std::derived_from<T, ChatMessage>) message->SenderId = sender;
    return message;
  }
  template <class T>
  Ref<T> Say(const char* place, int sender, int64_t time, const char* text) {
    const auto message = Message<T>(place, sender, time);
    message->TextContent = text;
    handler.ProcessMessage(message);
    return message;
  }
  static std::string Read(const ChatLines& lines) {
    std::string text;
    for (const auto& line : lines) text += line->TextContent + " ";
    return text;
  }

  MessageHandler& handler;

 private:
  static inline int _lastId = 0;
};

TEST_CASE_FIXTURE(Listener, "lines stand in the order of time, each once, and blocked players never come first") {
  auto& world = *handler.GlobalChatMessageHandler;
  Say<GlobalChatMessage>("world", 5, 20, "b");
  const auto first = Say<GlobalChatMessage>("world", 5, 10, "a");
  handler.ProcessMessage(first);
  Say<GlobalChatMessage>("world", 9, 30, "blocked");
  CHECK(Read(world.Msgs()) == "a b blocked ");
  CHECK(world.LastChatMsg()->TextContent == "b");
  // What was said while the service's clock was ahead doesn't stand before all that follows.
  const auto clock = Tarn::TimeManager::Inst();
  const double now = clock->ServerTimestamp_MS(), ahead = now + 1e10;
  clock->ResetServerTime(ahead);
  Say<GlobalChatMessage>("world", 5, static_cast<int64_t>(ahead), "early");
  clock->ResetServerTime(now);
  Say<GlobalChatMessage>("world", 5, 40, "c");
  CHECK(Read(world.Msgs()) == "a b blocked early c ");
  CHECK(world.LastChatMsg()->TextContent == "c");

  // The player's own line is there at once, also when it can't be sent. If it has arrived after all, the service's copy
  // takes its place.
  handler.SendFriendChatMsg("hello", 8);
  auto& friends = *handler.FriendChatMessageHandler;
  REQUIRE(friends.GetFriendChatMessage("friend").size() == 1);
  const auto own = friends.GetFriendChatMessage("friend")[0].As<FriendChatMessage>();
  CHECK_FALSE(own->Sent);  // nobody is logged in
  const auto copy = Message<FriendChatMessage>("friend", 7, 1);
  copy->MsgSN = own->MsgSN;
  copy->TextContent = "hello";
  handler.ProcessMessage(copy);
  CHECK(friends.GetFriendChatMessage("friend") == ChatLines{copy});
  Say<FriendChatMessage>("friend", 8, 2, "hi");
  // The device's clock is years ahead of the server's.
  Say<FriendChatMessage>("friend", 8, Account::world.Now() + 1000, "bye");
  CHECK(Read(friends.GetFriendChatMessage("friend")) == "hello hi bye ");

  int told = 0;
  Messenger::AddListener("UpdateTeamMsg", [&] { told++; });
  Say<TeamChatMessage>("team", 5, 1, "x");
  Say<TeamActionMessage>("team", 0, 2, "y");
  handler.TeamMessageHandler->OnUpdate();
  handler.TeamMessageHandler->OnUpdate();
  CHECK(told == 1);
  CHECK(Read(handler.TeamMessageHandler->Msgs()) == "x y ");
  Tell("TeamId", 0);
  CHECK(handler.TeamMessageHandler->Msgs().empty());
  Messenger::ClearListener("UpdateTeamMsg");
}

TEST_CASE_FIXTURE(Listener, "after a new login all chats are read again, and no command runs twice") {
  const auto inWorld = Say<GlobalChatMessage>("world", 5, 1, "a");
  const auto byFriend = Say<FriendChatMessage>("friend", 8, 1, "b");
  const auto inTeam = Say<TeamChatMessage>("team", 5, 1, "c");
  const auto command = Message<CmdTextMessage>("system", 0);
  command->Cmd = "ForbiddenChat";
  command->TextContent = "40";
  handler.ProcessMessage(command);
  handler.CmdMessageHandler->OnUpdate();
  UserProfile::Inst()->ForbiddenChatTime = 0;

  MessageHandler::Clear();
  MessageHandler::UpdateSetting({{"ChatRoomConvId", "world"}});
  handler.ProcessMessages({inWorld, byFriend, inTeam, command, inWorld});
  handler.CmdMessageHandler->OnUpdate();
  CHECK(Read(handler.GlobalChatMessageHandler->Msgs()) == "a ");
  CHECK(Read(handler.FriendChatMessageHandler->GetFriendChatMessage("friend")) == "b ");
  CHECK(Read(handler.TeamMessageHandler->Msgs()) == "c ");
  CHECK(UserProfile::Inst()->ForbiddenChatTime == 0);
}

TEST_CASE_FIXTURE(Listener, "nobody else commands the client or speaks for others") {
  const Heard heard;
  const auto refuses = [&](const Ref<TypedMessage>& message) {
    const size_t before = heard.Texts.size();
    handler.ProcessMessage(message);
    return heard.Texts.size() > before && heard.Texts.back().find("may not send it") != std::string::npos;
  };
  CHECK(refuses(Message<CmdTextMessage>("system", 8)));
  CHECK(refuses(Message<CmdTextMessage>("world", 0)));
  CHECK(refuses(Message<SubCmdTextMessage>("friend", 0)));
  CHECK(refuses(Message<BattleInviteMessage>("system", 8)));
  CHECK(refuses(Message<TeamActionMessage>("team", 8)));
  CHECK(refuses(Message<TeamActionMessage>("other team", 0)));
  CHECK(refuses(Message<TeamChatMessage>("world", 8)));
  CHECK(refuses(Message<FriendChatMessage>("world", 8)));
  const auto forged = Message<GlobalChatMessage>("world", 8);
  forged->SenderId = 5;
  CHECK(refuses(forged));
  CHECK_FALSE(refuses(Message<CmdTextMessage>("system", 0)));
  CHECK_FALSE(refuses(Message<GlobalChatMessage>("world", 8)));
  CHECK(handler.Knows(forged->Id));  // so nobody asks for it again
}

TEST_CASE_FIXTURE(Listener, "what a new team writes before the client knows of it is read afterwards") {
  const auto line = Say<TeamChatMessage>("new team", 8, 1, "Welcome!");
  CHECK(handler.TeamMessageHandler->Msgs().empty());
  ProfileMgr::Get<TeamProfile>()->LoadTeam(Dictionary{{"id", 4}, {"CID", "new team"}}, -1);
  for (int i = 0; i < 2; i++) handler.ProcessMessages({line});
  CHECK(Read(handler.TeamMessageHandler->Msgs()) == "Welcome! ");
}

TEST_CASE_FIXTURE(Listener, "commands run one by one, long ones once all parts are there") {
  auto& commands = *handler.CmdMessageHandler;
  const auto send = [&](const char* name, const char* text, int64_t serial = 0) {
    const auto command = Message<CmdTextMessage>("system", 0);
    command->Cmd = name;
    command->TextContent = text;
    command->MsgSN = serial;
    handler.ProcessMessage(command);
  };
  const auto user = UserProfile::Inst();
  user->ForbiddenChatTime = 50;
  for (int i = 0; i < 100; i++) send("UpdateFriendSys", "");  // holds up the others once
  commands.OnUpdate();
  send("ForbiddenChat", "40");
  send("ForbiddenChat", "much");
  send("ForbiddenChat", "60");
  for (const int end : {50, 50, 60, 60}) {
    commands.OnUpdate();
    CHECK(user->ForbiddenChatTime == end);
  }

  const char* const parts[] = {R"({"TN":)", R"( "Night )", R"(owls"})"};
  for (const int part : {2, 0, 7, 1}) {
    const auto message = Message<SubCmdTextMessage>("system", 0);
    message->Cmd = "UPDATE_TEAM";
    message->CmdId = "a";
    message->MsgSN = 5;
    message->Sequence = part;
    message->Total = 3;
    message->TextContent = part < 3 ? parts[part] : "too many";
    handler.ProcessMessage(message);
    Frame::Step(100);  // he may fly a battle meanwhile
  }
  commands.OnUpdate();
  CHECK(ProfileMgr::Get<TeamProfile>()->TeamName == "Night owls");
  send("UPDATE_TEAM", R"({"TN": "Old crows"})", 5);
  commands.OnUpdate();
  CHECK(ProfileMgr::Get<TeamProfile>()->TeamName == "Night owls");
  // Each may tell only what has changed.
  send("UPDATE_TEAM", R"({"TN": "Old crows"})", 6);
  send("UPDATE_TEAM", R"({"TD": "At dusk"})", 7);
  for (int i = 0; i < 2; i++) commands.OnUpdate();
  CHECK(ProfileMgr::Get<TeamProfile>()->TeamName == "Old crows");
  CHECK(ProfileMgr::Get<TeamProfile>()->TeamDesc == "At dusk");

  // Commands that wait for one player don't reach the next.
  send("ForbiddenChat", "70");
  user->id = 70;
  send("ForbiddenChat", "65");
  commands.OnUpdate();
  commands.OnUpdate();
  CHECK(user->ForbiddenChatTime == 65);
}

TEST_CASE_FIXTURE(Listener, "each invitation waits for its answer, also several from those who go by one name") {
  for (const char* group : {"a", "b"}) {
    const auto invitation = Message<BattleInviteMessage>("system", 0);
    invitation->LobbyName = RealtimePlugin::GroupLobbyName;
    invitation->GroupId = group;
    for (int i = 0; i < 2; i++) handler.ProcessMessage(invitation);
  }
  CHECK(handler.BattleInviteMessageHandler->Msgs().size() == 2);
}

TEST_CASE_FIXTURE(Listener, "who is invited to a seat hears of others only where they are as good") {
  const auto& methods = NeedType("AsyncJsonRPC").Methods;
  const Method& call = *std::ranges::find(methods, "JsonRPCParam", &Method::Parameters);
  List others;
  Replace(call, [&](void*, std::span<Value> arguments, Value& result) {
    others.push_back(FromValue<JsonRPCParam>(arguments[0]).Values.at(4));
    result = ToValue(Future<JsonRPCResult>(JsonRPCResult()));
    return true;
  });
  for (const auto& seats : {std::vector<int>(), {3}}) {
    MessageHandler::SendBattleInviteMsg("group", 1, seats, GameMode::REALTIME_PRACTICE_2V2, 8);
  }
  Replace(call, {});
  CHECK(Json::Write(others) == "[null,[3]]");
}
