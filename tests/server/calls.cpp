#include <doctest/doctest.h>
#include <httplib.h>

#include "core/Identifys.h"
#include "core/SGData.h"
#include "core/content/Loader.h"
#include "core/crypto/DESEncryption.h"
#include "core/crypto/EncryptUtils.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/net/Threads.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/script/LuaState.h"
#include "engine/type/Error.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"
#include "local/GameServer.h"
#include "local/People.h"
#include "messaging/GiftMsgProfile.h"
#include "net/realtime/RealtimeClient.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/calls/KeyConstants.h"
#include "server/calls/RPCCode.h"
#include "server/calls/RPCResultProcesser.h"
#include "server/calls/ReplyOrder.h"
#include "server/calls/Reports.h"
#include "server/player/GameWatchdog.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "server/regions/ServerConfig.h"
#include "tests/Becomes.h"
#include "tests/ContentFolder.h"
#include "tests/config/GameTables.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace {

/// The game server behind a real socket; it can go away and come back.
class Line {
 public:
  explicit Line(World& world) : _game(world) { Open(); }
  ~Line() { Close(); }

  void Open() {
    _server = std::make_unique<httplib::Server>();
    _server->set_keep_alive_max_count(1);  // else stopping waits for idle connections
    _game.Serve(*_server);
    _server->set_pre_routing_handler([this](const httplib::Request&, httplib::Response& reply) {
      if (!Status) return httplib::Server::HandlerResponse::Unhandled;
      reply.status = Status;
      reply.set_content(Body, "text/plain");
      return httplib::Server::HandlerResponse::Handled;
    });
    _server->set_post_routing_handler([this](const httplib::Request&, httplib::Response&) {
      if (Holds.exchange(false)) Held = true, Held.wait(true);
    });
    Port = Port && _server->bind_to_port("127.0.0.1", Port) ? Port : _server->bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server->listen_after_bind(); });
    while (!_server->is_running()) std::this_thread::yield();
  }
  void Close() {
    if (!_thread.joinable()) return;
    _server->stop();
    _thread.join();
  }

  int Port = 0;
  void LetGo() { Held = false, Held.notify_all(); }

  // What it answers in place of the game; nothing for 0.
  int Status = 0;
  std::string Body;
  // The next reply, which the game has given, stays on its way until it is let go.
  std::atomic<bool> Holds = false, Held = false;

 private:
  GameServer _game;
  std::unique_ptr<httplib::Server> _server;
  std::thread _thread;
};

/// The hangar of a client, whose dialogs are noted instead of shown.
struct Hangar : ContentFolder {
  World world;
  Line line{world};
  std::vector<std::string> Happened;  // in this order
  Action<> Button;                    // of the last dialog, the right one of two
  bool Blocked = false;

  Hangar() {
    Write("bundles.json", R"({"bundles": [{"name": "encrypted/configfile"}, {"name": "encrypted/scriptableconfig"}]})");
    Write("resources/GameConfig.settings.json", R"({"Symbol": "game"})");
    for (const char* table : {"goldenHelmetRwd", "goldenHelmetTask", "goldenHelmetMisc"}) {
      Write("encrypted/configfile/" + std::string(table) + ".json", "{}");
    }
    GameTables::Copy(*this, "encrypted/configfile");
    Write("encrypted/configfile/expData.json", R"({"1": {"exp": 0}, "2": {"exp": 100}, "3": {"exp": 300}})");
    Write("encrypted/configfile/planeEtcInfo.json", R"({"102": {"cat": "B", "gifPri": 5}})");
    Write("encrypted/configfile/coatEtc.json", R"({"10201": {"plane": 102, "typ": 1, "gifPri": 5}})");
    Write("encrypted/configfile/luckyCoinExchange.json",
          R"({"1": {"toRes": "FJ_102", "toAmount": 1}, "2": {"toRes": "gold", "toAmount": 100}})");
    Write("encrypted/scriptableconfig/ServerConfig.settings.json",
          R"({"Urls": {"Global": "http://127.0.0.1:)" + std::to_string(line.Port) + R"(/game/index"}})");
    REQUIRE(Pack() == std::vector<std::string>());
    Load();
    Resources::Open(root / "shipped/resources");
    ServerConfig::LoadConfig();

    Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
    Scenes::Load("Level2");
    Frame::Step();
    SceneObject::Create("clock")->Add<Tarn::TimeManager>();
    ProfileMgr::Reset();
    AsyncJsonRPC::ResultProcesser = {&RPCResultProcesser::Process,
                                     [this](auto...) { Happened.push_back("processed"); }};

    for (const int buttons : {1, 2}) {
      Instead("ConfirmPage", "Show", 5 + 2 * buttons, [this, buttons](std::span<Value> arguments) {
        Happened.push_back(arguments[1].Text());
        Button = FromValue<Action<>>(arguments[1 + 2 * buttons]);
      });
    }
    Instead("PageMgr", "ShowBlockPage", 2, [this](auto) { Blocked = true; });
    Instead("PageMgr", "Hide", 1, [this](auto) { Blocked = false; });
  }
  ~Hangar() {
    for (const Method* method : _replaced) Replace(*method, {});
    AsyncJsonRPC::ResultProcesser.clear();
    Scenes::Load("Empty");
    Frame::Step();
    Resources::Open("/none");
  }

  template <class F>
  void Instead(const char* type, const char* name, int count, F f) {
    const Method* method = FindMethod(NeedType(type), nullptr, name, count).Member;
    Replace(*method, [f](void*, std::span<Value> arguments, Value&) { return f(arguments), true; });
    _replaced.push_back(method);
  }
  JsonRPCResult Ask(const std::string& method, const List& values = {}) {
    const auto call = Client::Request(method, values).Then([this](const JsonRPCResult& result) {
      Happened.push_back("caller");
      return result;
    });
    CHECK(!call.Done());
    CHECK(Blocked);
    REQUIRE(Becomes([&] { return call.Done(); }));
    CHECK(!Blocked);
    return call.Result();
  }
  void LogIn(const std::string& userId) {
    Identifys::SetUserId(userId);
    ProfileMgr::Reset();
    REQUIRE(Ask("Login").Success());
  }

 private:
  std::vector<const Method*> _replaced;
};

std::string Enciphered(std::string_view text) { return DESEncryption::Encrypt(text, KeyConstants::Http()); }

}  // namespace

TEST_CASE_FIXTURE(Hangar, "each reply ends in its own way, and always reaches the caller last") {
  struct Case {
    int Status;
    std::string Body;
    int Code;
    std::string Message;  // begins so
    std::string Dialog;
    bool Fails = false;  // what processes it
  };
  for (const Case& c : {
           Case{200, Enciphered("{}"), 0, "", ""},
           Case{200, Enciphered(R"({"code": "odd"})"), 0, "", ""},
           Case{200, Enciphered(R"({"code": "-50001", "errorMsg": "poor"})"), -50001, "poor", ""},
           Case{200, Enciphered(R"({"code": -50117})"), -50117, "", ""},
           Case{200, Enciphered("{}"), -1, "parse json error", "ServerError", true},
           Case{200, Enciphered("[1]"), -1, "parse json error", "ServerError"},
           Case{200, R"({"code": 0})", -1, "parse json error", "ServerError"},
           Case{200, "", -1, "parse json error", "ServerError"},
           Case{201, "made", 201, "Createdmade", ""},
           Case{404, "page", 404, "NotFound", "ConnectFailedMsg"},
           Case{429, "", 400, "BadRequest", "ConnectFailedMsg"},
           Case{503, "", 503, "ServiceUnavailable", "ConnectFailedMsg"},
       }) {
    CAPTURE(c.Status);
    CAPTURE(c.Body);
    line.Status = c.Status;
    line.Body = c.Body;
    Happened.clear();
    int failures = c.Fails;
    AsyncJsonRPC::ResultProcesser.push_back([&](auto...) {
      if (failures-- > 0) throw Error("This listener is broken.");
    });
    const JsonRPCResult result = Ask("Anything");
    AsyncJsonRPC::ResultProcesser.pop_back();

    CHECK(result.Code() == c.Code);
    CHECK(result.ErrorMsg().starts_with(c.Message));
    std::vector<std::string> expected{"processed", "caller"};
    if (c.Fails) expected.insert(expected.begin(), "processed");
    if (!c.Dialog.empty()) expected.insert(expected.end() - (c.Code == -1 ? 2 : 1), c.Dialog);
    CHECK(Happened == expected);
  }
}

TEST_CASE_FIXTURE(Hangar, "a purchase stays one, whatever else is wrong") {
  bool heard = false;
  const auto listener = [&] {
    heard = UserProfile::Inst()->Diamond() == 5;
    throw Error("This page is broken.");
  };
  Messenger::AddListener("UserProfileUpdated", listener);
  line.Status = 200;
  line.Body = Enciphered(
      R"({"code": 0, "ServerTime": "soon", "Gold": "much", "CreditDiamond": 2, "Diamond": 7, "LuaDebug": "x.y = 1"})");
  CHECK(Ask("PurchaseNormalPlane", {102, 1}).Success());
  CHECK(heard);
  CHECK(Happened == std::vector<std::string>{"processed", "caller"});
  Messenger::ClearListener("UserProfileUpdated");

  // There is nowhere to send it, or only where others could read it.
  for (const char* url : {"", "http://example.com/game/index", "http://127.0.0.1:1@example.com/"}) {
    const auto call = AsyncJsonRPC::Request(url, GameFramework::ServerRegion::Global, {"CheckHasProfile", {}}, {});
    CHECK(!call.Done());
    REQUIRE(Becomes([&] { return call.Done(); }));
    CHECK(call.Result().Code() == 400);
  }
}

TEST_CASE_FIXTURE(Hangar, "each login begins anew") {
  using Tarn::DataScope, Tarn::SGData;
  world.Now = [] { return 1'700'000'000'000; };
  Player& first = world.Find("first");
  world.Begin(first);
  first.Keys.Set("UserAlias", "<size=99>Pilot</size>1001");
  first.Keys.Set("Exp", 150);
  first.Keys.Set("TeamId", 7);
  first.Keys.Set("LuaDebug",
                 "UserProfile.Inst().UserAlias = UserProfile.Inst().UserAlias .. UserProfile.Inst().TeamId");
  const auto profile = UserProfile::Inst();
  LogIn("first");
  CHECK(profile->id == 1001);
  CHECK(profile->UserAlias == "Pilot10017");  // the script came last
  CHECK(profile->Level == 2);
  CHECK(profile->ExpProgress == 0.25f);
  CHECK(profile->InTeam());
  CHECK(profile->CreateAtTimestamp == 1'700'000'000);
  RPCResultProcesser::ImportServerTime(JsonRPCResult(Dictionary{{"ServerTime", nullptr}}));
  CHECK(Tarn::TimeManager::Inst()->ServerTimestamp() == doctest::Approx(1'700'000'000).epsilon(1e-8));
  CHECK(!SGData::HasKey("GWE_PlayerUpgrade", DataScope::Scene));

  first.Keys.Set("Exp", 300);
  GameWatchdog::PutEvent_RequestUpdateUserProfile();
  CHECK(GameWatchdog::SeekEvent_RequestUpdateUserProfile());
  CHECK(!GameWatchdog::SeekEvent_RequestUpdateUserProfile());
  REQUIRE(Becomes([&] { return !Blocked; }));
  CHECK(SGData::PopInt("GWE_PlayerUpgrade", 0, DataScope::Scene) == 3);

  // Scripts ask, too.
  const auto script = LuaState::Create();
  script->Run(
      "Client.Request({Method = 'CheckHasProfile'}, function(_, result) exp = result:Entries().profile.Exp end)");
  REQUIRE(Becomes([&] { return !script->Global("exp").IsNone(); }));
  CHECK(script->Global("exp").To<int>() == 300);

  // The other has a higher level, and no team that a reply would tell of.
  Player& second = world.Find("second");
  world.Begin(second);
  second.Keys.Remove("TeamId");
  first.Keys.Set("Exp", 0);
  LogIn("first");
  second.Keys.Set("Exp", 500);
  LogIn("second");
  CHECK(profile->id == 1002);
  CHECK(profile->Level == 3);
  CHECK(!profile->InTeam());
  CHECK(!SGData::HasKey("GWE_PlayerUpgrade", DataScope::Scene));

  // A reply to a call from before a login tells nothing of the next player, even if he is the same.
  for (const char* next : {"first", "first"}) {
    const auto late = Client::Request("UpdateUserProfile");
    Identifys::SetUserId(next);
    ProfileMgr::Reset();
    REQUIRE(Becomes([&] { return late.Done(); }));
    CHECK(late.Result().Code() == RPCCode::PlayerLeft);
    CHECK(profile->id == 0);
  }
}

TEST_CASE_FIXTURE(Hangar, "the ticket for rooms lasts when a later reply names it without a value") {
  LogIn("Ann");
  const auto ticket = RealtimeClient::Rooms()->Ticket;
  REQUIRE(ticket);
  line.Status = 200;
  line.Body = Enciphered(R"({"Tickets": null})");
  Ask("Anything");
  CHECK(RealtimeClient::Rooms()->Ticket == ticket);
}

TEST_CASE_FIXTURE(Hangar, "a player's days begin at midnight where his device is, also on a journey") {
  for (const int zone : {-5, 9}) {
    Clock::SetCalendar(DateTime(2026, 5, 4), zone);
    LogIn("new");
    CHECK(Tarn::TimeManager::Inst()->Timezone == zone * 3600);
  }
}

TEST_CASE_FIXTURE(Hangar, "a call that got lost is sent again") {
  Identifys::SetUserId("first");
  line.Close();
  CHECK(Ask("UpdateUserProfile").Code() == 400);
  CHECK(Happened == std::vector<std::string>{"processed", "ConnectFailedMsg", "caller"});

  std::vector<bool> blocked;  // until the last one has ended
  for (int i = 0; i < 2; i++) {
    Client::Request("UpdateUserProfile").Then([&](const JsonRPCResult&) { blocked.push_back(Blocked); });
  }
  REQUIRE(Becomes([&] { return blocked.size() == 2; }));
  CHECK(blocked == std::vector{true, false});

  Happened.clear();
  std::vector<int> codes;
  Client::Request({"Login", {}}, [&](auto, const JsonRPCResult& result) { codes.push_back(result.Code()); });
  CHECK(!Blocked);
  REQUIRE(Becomes([&] { return Happened.size() == 2; }));
  CHECK(codes.empty());
  line.Open();
  Button();
  REQUIRE(Becomes([&] { return !codes.empty(); }));
  CHECK(codes == std::vector{0});
  const auto profile = UserProfile::Inst();
  CHECK(profile->id == 1001);

  // Changes that the server has made all the same, and reports for it, don't wait for the next call.
  line.Status = 502;
  Reports::Keep("BuyFuel", {500});
  Ask("CheckHasProfile");
  Happened.clear();
  REQUIRE(Becomes([&] { return !Happened.empty(); }));
  world.Find("first").Keys.Set("KeyC", 77);
  line.Status = 0;
  CHECK(Becomes([&] { return profile->KeyC == 77 && profile->Gold == 99'500; }));
}

TEST_CASE_FIXTURE(Hangar, "a reply that comes late holds up nobody, and undoes nothing that a newer one has told") {
  world.Now = [] { return 1'700'000'000'000; };
  LogIn("first");
  const auto& gold = UserProfile::Inst()->Gold;
  line.Holds = true;
  const auto late = Client::RequestWithoutMask("BuyPresent");
  REQUIRE(Becomes([&] { return line.Held.load(); }));
  CHECK(Ask("BuyFuel", {500}).Success());
  CHECK(gold == 98'500);

  line.LetGo();
  REQUIRE(Becomes([&] { return late.Done(); }));
  CHECK(gold == 98'500);
  CHECK(late.Result()["Gold"].To<int>() == 99'000);  // its caller hears all
  CHECK(UserProfile::Inst()->CoinF == 7);            // which only this one has told
  CHECK(ProfileMgr::Get<GiftMsgProfile>()->GetMsgQueue().size() == 1);

  // What was left out might have been newer after all, so the server is asked.
  world.Find("first").Keys.Set("KeyC", 77);
  CHECK(Becomes([&] { return UserProfile::Inst()->KeyC == 77; }));
  // Nor can anybody tell which reply is newer when a server's time has only whole seconds.
  world.Find("first").Keys.Set("KeyC", 78);
  const ReplyOrder calls[2];
  for (const ReplyOrder& call : calls)
    call.LeaveOutOld(JsonRPCResult({{"Gold", 5}, {"ServerTime", 1'700'000'001'000}}));
  CHECK(Becomes([&] { return UserProfile::Inst()->KeyC == 78; }));

  // When the server's clock is set back, later replies still count as newer.
  world.Now = [] { return 1'600'000'000'000; };
  CHECK(Ask("BuyFuel", {500}).Success());
  CHECK(gold == 98'000);
}

TEST_CASE_FIXTURE(Hangar,
                  "the player hears once what became of a gift, an exchange or a call that the server refuses") {
  const auto prefab = SceneObject::Create("TipsPrefab");
  auto& tip = prefab->Add<TextTipData>();
  tip.label = &prefab->Add<Text>();
  tip.image = &SceneObject::Create("picture", prefab)->Add<Image>();
  PageMgr::PageLoader = [=](const std::string&) { return prefab; };
  const auto shown = SceneObject::Create("tips")->Add<TipsMar>().AnimatedObject();
  const auto answer = [&](std::string_view reply) {
    line.Status = 200;
    line.Body = Enciphered(reply);
    Happened.clear();
    shown->label->Content = "";
  };
  const auto givePlane = [] { ProfileUtils::GivePlaneToOther(102, 7); };
  const auto giveCoat = [] { ProfileUtils::GiveCoatToOther(10201, 7); };
  const auto callKnowingWhy = [] {
    Client::Request("ChangeAlias", {"Albatross"}).Then([](const JsonRPCResult& result) {
      if (!result.Success()) TipsMar::Create("NameIsDuplicated");
    });
  };
  const auto callUnasked = [] {
    GameWatchdog::PutEvent_RequestUpdateUserProfile();
    GameWatchdog::SeekEvent_RequestUpdateUserProfile();
  };
  struct Case {
    void (*Act)();
    const char* Reply;
    const char* Tip;
  };
  for (const Case& c : {
           Case{givePlane, "{}", "GiveSuccessfully"},
           Case{givePlane, R"({"#GivePlaneError": null})", "GiveSuccessfully"},
           Case{giveCoat, R"({"#GiveCoatError": null})", "GiveSuccessfully"},
           Case{givePlane, R"({"#GivePlaneError": "PlaneLocked"})", "GiveFailedTip_2"},
           Case{givePlane, R"({"#GivePlaneError": "unheard"})", ""},
           Case{giveCoat, R"({"#GiveCoatError": "AlreadyHasCoat"})", "GiveFailedTip_3"},
           Case{giveCoat, R"({"code": -50001})", "RequestFailed"},
           Case{callKnowingWhy, R"({"code": -50007})", "NameIsDuplicated"},
           Case{callKnowingWhy, "{}", ""},
           Case{callUnasked, R"({"code": -50007})", ""},
           Case{[] { ProfileUtils::RequestResExchange_LuckyCoin(1, 1); }, "{}", "YouGetPlane"},
           Case{[] { ProfileUtils::RequestResExchange_LuckyCoin(2, 1); }, "{}", "ExchangeSuccessful"},
       }) {
    CAPTURE(std::string(c.Reply));
    answer(c.Reply);
    const int before = TipsMar::Count();
    c.Act();
    REQUIRE(Becomes([&] { return !Blocked; }));
    CHECK(shown->label->Content.Get() == c.Tip);
    CHECK(TipsMar::Count() - before == (c.Tip[0] ? 1 : 0));
  }

  answer(R"({"#GiveCoatError": "NoSuitPlane"})");
  giveCoat();
  REQUIRE(Becomes([&] { return !Blocked; }));
  CHECK(Happened == std::vector<std::string>{"processed", "SentPaintingTip"});
  answer("{}");
  Button();  // anyway
  REQUIRE(Becomes([&] { return !Blocked; }));
  CHECK(shown->label->Content.Get() == "GiveSuccessfully");
  PageMgr::PageLoader = &Loader::UIPrefabLoader;
}

TEST_CASE_FIXTURE(Hangar, "pages show what a caller takes back after a refusal") {
  bool isTaken = true, isShown = false;
  Messenger::AddListener("UserProfileUpdated", [&] { isShown = isTaken; });
  line.Status = 200;
  line.Body = Enciphered(R"({"code": -50116})");
  Client::Request("TakePresent").Then([&](const JsonRPCResult& result) { isTaken = result.Success(); });
  REQUIRE(Becomes([&] { return !Blocked; }));
  CHECK(!isTaken);
  CHECK(!isShown);
  Messenger::ClearListener("UserProfileUpdated");
}

static std::string heard;
static const Calls testCalls{
    {"BuyFuel",
     [](World& world, Player& player, const List& arguments) -> Dictionary {
       player.Keys.Set("Gold", player.Keys.GetInt("Gold") - arguments.at(0).To<int>().value());
       world.Afterwards([] { heard += "fuel "; });
       return {{"#fuel", 1}};
     }},
    {"BuyPresent",
     [](World&, Player& player, const List&) -> Dictionary {
       player.Keys.Set("Gold", player.Keys.GetInt("Gold") - 1000);
       player.Keys.Set("CoinF", 7);
       return {{"#giftMsg", R"([{"pId": 1, "rId": "FJ_101"}])"}};
     }},
    // Everything has happened by the time that these fail.
    {"GiveGold",
     [](World& world, Player& player, const List& arguments) -> Dictionary {
       const int gold = player.Keys.GetInt("Gold");
       world.FindNumber(1002)->Keys.Set("Gold", gold);
       player.Keys.Remove("Gold");
       world.Begin(world.Find("third"));
       world.Afterwards([] { heard += "gold "; });
       if (arguments.empty()) throw Refusal{RPCCode::GoldNotEnough};
       return {{"#gold", arguments.at(1)}};
     }},
};

TEST_CASE_FIXTURE(GameTables, "an account is offered to whoever has its store's account, not only the name of that") {
  World world;
  Player &first = world.Find("first"), &second = world.Find("second");
  world.Begin(first);
  const std::string old = first.Keys["GooglePlayId"].Text(), pad = EncryptUtils::Md5("pad");
  const auto offered = [&](const std::string& storeId) {
    return Answer(world, second, "CheckAccount", List{storeId})["SwitchBindingData"]["UserId"].Text();
  };
  first.Device = second.Device = "pad";
  Answer(world, first, "BindingAccount", List{pad});
  CHECK(offered(pad) == "first");
  CHECK(offered("") == "");
  second.Device = "first";  // a guest's first device is his first account
  CHECK(offered(old) == "");
  second.Device = "phone";
  CHECK(offered(pad) == "");
}

TEST_CASE_FIXTURE(GameTables, "nobody calls in the services' names, or leaves any amount of text with them") {
  World world;
  GameServer server(world);
  const std::string& key = KeyConstants::Http();
  const auto call = [&](const std::string& userId, const std::string& device) {
    const Dictionary login{{"method", "Login"}, {"params", List{userId, device}}};
    const std::string reply = server.Reply("RPCData=" + DESEncryption::Encrypt(Json::Write(login), key));
    return Json::Parse(DESEncryption::Decrypt(reply, key))["code"].To<int>();
  };
  const std::string endless(10'000, 'x');
  for (const auto& [userId, device] : {std::pair<std::string, std::string>("", "pad"),
                                       {".", "pad"},
                                       {"#101", "pad"},
                                       {endless, "pad"},
                                       {"first", endless}}) {
    CAPTURE(userId);
    CHECK(call(userId, device) == RPCCode::UserIdZeroCode);
  }
  CHECK(world.Players().empty());
  CHECK(call("first", "pad") == RPCCode::SuccessCode);
}

TEST_CASE_FIXTURE(GameTables, "a call happens wholly or not at all, also for others, and lasts") {
  const std::string folder = std::filesystem::temp_directory_path() / ("world" + std::to_string(getpid()));
  const std::string file = folder + "/players.json";
  const auto gold = [](World& world, const char* userId) { return world.Find(userId).Keys.GetInt("Gold", -1); };
  std::filesystem::create_directories(folder);
  heard.clear();
  {
    World world(file);
    world.Now = [] { return 5; };
    Player& player = world.Find("first");
    CHECK(Answer(world, player, "Login", {})["id"].To<int>() == 1001);
    Answer(world, world.Find("second"), "Login", {});
    CHECK(Json::Write(Answer(world, player, "BuyFuel", List{1000}))
              .starts_with(R"({"code":0,"ServerTime":5,"#fuel":1,"Gold":99000)"));

    struct Case {
      const char* Method;
      List Arguments;
      int Code;
    };
    for (const Case& c : {Case{"GiveGold", {}, RPCCode::GoldNotEnough},
                          {"GiveGold", {1}, RPCCode::ArgumentDismatchCode},
                          {"BuyFuel", {"much"}, RPCCode::ArgumentDismatchCode},
                          {"Unheard", {}, RPCCode::MethodNotFoundCode}}) {
      CAPTURE(std::string(c.Method));
      const Value refusal = Answer(world, player, c.Method, c.Arguments);
      CHECK(refusal["code"].To<int>() == c.Code);
      CHECK(refusal["Gold"].To<int>() == 99'000);
      CHECK(gold(world, "second") == 100'000);
      CHECK(world.Find("third").Number == 0);
    }
    CHECK(heard == "fuel ");
    Answer(world, player, "GiveGold", List{1, 2});
    CHECK(heard == "fuel gold ");
    world.Run(player, [&] {
      world.Common().Keys.Set("all", 1);
      world.Begin(world.Find("#101"), 101, {{"id", 101}});
    });
  }
  // A clock that shows a time before the game was there hasn't been set yet: the world goes on from its last login.
  constexpr double kEarliest = 4e9, kLogin = 5e9;
  for (const double time : {kEarliest, kLogin}) {
    World world(file, kEarliest);
    CHECK(world.Seconds() == time);
    world.Find("second").Keys.Set(kLastLogin, kLogin);
    world.Save();
  }
  // It was killed, and is started again; then somebody damages the file, or takes it away.
  for (const std::string damage : {"none", "cut", "gone", "all"}) {
    CAPTURE(damage);
    if (damage == "cut") std::filesystem::resize_file(file, 100);
    if (damage == "gone") std::filesystem::remove(file);
    if (damage == "all") {
      std::ofstream(file) << "[]";
      std::ofstream(file + ".old") << "{";
      std::ofstream(file + ".changes") << R"({"first": {"Gold": 5}})";
    }
    World world(file);
    const bool isNew = damage == "gone" || damage == "all";
    CHECK(gold(world, "first") == -1);
    CHECK(gold(world, "second") == (isNew ? -1 : 99'000));
    CHECK((world.FindNumber(1003) == nullptr) == isNew);
    CHECK((world.FindNumber(101) == nullptr) == isNew);  // played by the services
    CHECK(world.Common().Keys.Has("all") != isNew);
  }
  // What a newer version has written is left as it is.
  const std::string newer = R"({"Version": 1000, "Players": {}})";
  std::ofstream(file) << newer;
  CHECK_THROWS_AS(World{file}, Error);
  CHECK(ReadFile(file) == newer);
  std::filesystem::remove_all(folder);
}
