#include <doctest/doctest.h>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/net/Pace.h"
#include "engine/text/Text.h"
#include "local/Services.h"
#include "tests/net/PoorLine.h"

// Two players gather, search, fight and go home. At each stage one of them is killed or cut off, and soon back. Other
// luck: ./tests --source-file=*/together.cpp --rand-seed=2

/// They find their way by themselves, also when their client begins anew, and tell where they are.
static constexpr const char* kScript = R"(
patience = 1000
local room = GameRoomMgr.Inst()
local function tell(stage, what)
  local isAway = room:IsInBattle() and not RealtimeClient.Rooms():Connected()
  if not isAway then Log.Info("At " .. stage .. " " .. Json.Write(what or {})) end
end
local function ask(method, values)
  local reply
  Client.Request({Method = method, Values = values or {}}, function(_, result) reply = result end)
  await("an answer", function() return reply end)
end
local function tellAccount(stage)
  local user, reputation = UserProfile.Inst(), ProfileMgr.Get("ReputationProfile").ReputationValue
  tell(stage, {gold = user.Gold, exp = user.Exp, medal = user.VSPoint, reputation = reputation})
end

Scenes.Load("Level0")
open("SelectServerPage")
tap("SelectServerPage/Place/Btn_Start")
await("his place", function() return room:IsInBattle() or PageMgr.IsPageActice("MainPage") end)
if ProfileMgr.Get("ReputationProfile").ReputationValue == 100 then
  set("Reputation", Json.Write({time = Tarn.TimeManager.Inst():ServerTimestamp(), value = 70}))
  for _, medals in ipairs({"VSPoint", "SeasonVSPoint"}) do set(medals, 500) end
end
tellAccount("home")
SelectPlaneManager.SetPlaneList(mode, {101, 102, 103})

-- Who is alone in his group asks the other one to come, and whoever is asked goes there.
local inbox, begun, since = MessageHandler.Inst().BattleInviteMessageHandler, Clock.Real(), 0
local function gather(group)
  local invitation = inbox:Msgs()[1]
  if group and group:PlayerCount() > 1 then
    tell("group")
    if RealtimePlugin.IsMasterUser() then
      if group:AllReady() and isDuel then RealtimePlugin.StartDirectly() end
      if group:AllReady() and not isDuel then RealtimeClient.StartMatchAsync() end
    elseif not group:IsReady(RealtimeClient.UserId()) then
      RealtimeClient.ChangeOpinionAsync(true)
    end
  elseif group and (leads or not invitation) then
    if group.IsMatching then RealtimePlugin.CancelMatch() end
    if Clock.Real() > since + 3 then
      since = Clock.Real()
      ask("SendBattleInviteMsg", {"127.0.0.1", RealtimePlugin.GroupLobbyName, group.Id, -1, {1}, mode, "", "", other})
    end
  elseif group then
    RealtimePlugin.LeaveGroup()
  elseif invitation then
    inbox:DeleteMsg(invitation)
    RealtimeHelper.JoinGroupMatch(invitation.GroupId, mode)
  elseif leads then
    RealtimeHelper.GroupAutoMatch(mode, 2, nil, 300, false)
  end
end

-- That is for who waits in vain: he flies with pilots of the services.
local function search(group)
  if not group then
    RealtimeHelper.GroupAutoMatch(mode, 0, nil, 300, true)
  elseif not group.IsMatching then
    RealtimePlugin.LeaveGroup()
  end
end

local function fly(me)
  if not me:IsAlive() then return tell("death") end
  if EnterAnimMgr.IsAnimPlaying() then return tell("entry") end
  tell("flight")
  if me.DieCount < falls and BattlefieldMgr.Inst().GameTimeFromServer > 20000 * (me.DieCount + 1) then
    local place = me.Bridge:Position()
    me.Bridge:SetPosition(Vector(place.x, -900, place.z))
  end
end

while not BattleManager.IsGameOver() and (room:IsInBattle() or not isOver) do
  local group, me = RealtimePlugin.Group, BattlefieldMgr.Exist() and BattlefieldMgr.Inst().Player
  local retry = FindText(LanguageManager.GetValue("Retry"))
  if retry then wait(Tap(retry)) end
  if me and me.Bridge and room.FinishLoadBattlefield then
    fly(me)
  elseif room:IsInBattle() or group and group.MatchSuccess then
    tell("loading")
  elseif Clock.Real() > begun + 1500 then
    search(group)
  elseif group and group.IsMatching and group:PlayerCount() > 1 then
    tell("search")
  else
    gather(group)
  end
  wait(RealSeconds(0.3))
end
if BattleManager.IsGameOver() then
  local status, reward = BattleStatusMgr.BattleStatus, BattleStatusMgr.BattleResult
  tell("result", {room = room.RoomName, own = status:OwnScore(), other = status:OpponentScore(), gold = reward.gold,
    exp = reward.exp, medal = reward.medal, reputation = status.reputation})
  wait(RealSeconds(2))
  Tarn.Utils.LoadToHangar()
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
end
ask("UpdateUserProfile")
tellAccount("hangar")
wait(Seconds(1e9))
)";

namespace {

constexpr std::string_view kStages[] = {"home",   "group", "search", "loading", "entry",
                                        "flight", "death", "result", "hangar"};

/// One of the players. His battles go over a line of their own.
class Traveller {
 public:
  Traveller(const Services& services, const std::string& name, const std::string& setting)
      : _files(services.Folder + "/players/" + name), _setting(setting) {
    std::filesystem::create_directories(_files);
    Dictionary addresses = Json::Parse(ReadWhenUnlocked(services.Settings())).Entries();
    Line = std::make_unique<PoorLine>(addresses["RealtimeParams_Global"]["Port"].To(0));
    for (const char* region : {"RealtimeParams_Global", "RealtimeParams_China"}) {
      Dictionary rooms = addresses[region].Entries();
      rooms.Set("Port", Line->Port);
      addresses.Set(region, rooms);
    }
    ReplaceFile(_files + "/addresses.json", Json::Write(addresses));
    const std::string library = std::filesystem::path(__FILE__).parent_path() / "../walk.lua";
    _words = {"./client",   "--fast",
              "--pace",     services.PaceFile(),
              "--settings", _files + "/addresses.json",
              "--writable", _files,
              "--cache",    _files + "/cache",
              "--library",  library,
              "--lua",      _files + "/way.lua"};
  }
  ~Traveller() { Kill(); }

  void Start() {
    ReplaceFile(_files + "/way.lua", (Told.contains("result") ? "isOver = true " : "") + _setting + kScript);
    std::filesystem::remove(_files + "/log.txt");
    _read = 0;
    _stage = 0;
    std::vector<char*> words;
    for (std::string& word : _words) words.push_back(word.data());
    words.push_back(nullptr);
    _client = fork();
    if (_client != 0) return;
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
    execv(words[0], words.data());
    _exit(127);
  }
  void Kill() {
    if (_client == 0) return;
    kill(_client, SIGKILL);
    waitpid(std::exchange(_client, 0), nullptr, 0);
    Listen();
  }

  /// He has to tell anew where he is.
  void Forget() {
    Listen();
    _stage = 0;
  }
  /// Whether he is at this stage of his way, or behind it.
  bool Reaches(std::string_view stage) {
    Listen();
    return _stage > std::ranges::find(kStages, stage) - kStages;
  }

  std::unique_ptr<PoorLine> Line;
  std::map<std::string_view, Value> Told;  // by stage; of his accounts at home the first one

 private:
  void Listen() {
    std::ifstream log(_files + "/log.txt");
    log.seekg(_read);
    for (std::string line; std::getline(log, line) && !log.eof(); _read = log.tellg()) {
      const size_t at = line.find("At ");
      if (at == line.npos) continue;
      const size_t end = line.find(' ', at + 3);
      const auto stage = std::ranges::find(kStages, std::string_view(line).substr(at + 3, end - at - 3));
      if (stage == std::end(kStages)) continue;
      _stage = stage - kStages + 1;
      const bool isFirst = !Told.contains(*stage);
      if (const Value told = Json::Parse(line.substr(end));
          told.IsDictionary() && told.Size() > 0 && (isFirst || *stage != "home")) {
        Told[*stage] = told;
      }
    }
  }

  const std::string _files, _setting;
  std::vector<std::string> _words;
  pid_t _client = 0;
  std::streamoff _read = 0;
  ptrdiff_t _stage = 0;  // 0: none yet
};

}  // namespace

TEST_CASE("whoever is killed or cut off at any stage is soon back, and has what the others have") {
  const unsigned seed = doctest::getContextOptions()->rand_seed;
  std::mt19937 random(seed);
  const auto draw = [&](unsigned below) { return static_cast<int>(random() % below); };
  const unsigned longest = seed == 0 ? 2000 : 10'000;  // the usual run has to be quick
  const std::string folder = std::filesystem::absolute("test-data/net/together-" + std::to_string(seed));
  std::filesystem::remove_all(folder);
  const Services services{.Folder = folder, .Quiet = true, .Walk = true};
  services.Join();

  const bool isDuel = draw(2) == 0;
  const auto setting = [=](bool leads, int other, int falls) {
    return Format("mode, isDuel, leads, other, falls = GameMode.{0}, {1}, {2}, {3}, {4}\n",
                  isDuel ? "REALTIME_PRACTICE_1V1" : "REALTIME_VER_2V2", isDuel ? "true" : "false",
                  leads ? "true" : "false", other, falls);
  };
  Traveller eve(services, "Eve", setting(true, 1002, 1)), bob(services, "Bob", setting(false, 1001, 2));
  const auto reaches = [](Traveller& traveller, std::string_view stage) {
    using Time = std::chrono::steady_clock;
    const auto end = Time::now() + std::chrono::minutes(4);
    while (!traveller.Reaches(stage) && Time::now() < end) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return traveller.Reaches(stage);
  };
  for (Traveller* const traveller : {&eve, &bob}) {
    traveller->Start();
    REQUIRE(reaches(*traveller, "home"));
  }
  constexpr std::chrono::seconds kShort(3), kUntilNoticed(6);  // how long a line is cut
  for (const std::string_view stage : kStages) {
    Traveller& victim = draw(2) == 0 ? eve : bob;
    // A duel would be over by fast clocks before he has loaded it and finds his line broken.
    const bool isKilled = draw(2) == 0 || (isDuel && stage == "loading");
    const std::chrono::milliseconds away(draw(3) == 0 ? 0 : draw(longest));
    if (isDuel && stage == "search") continue;
    const std::string what = Format("{0} is {1} at \"{2}\" for {3} ms", &victim == &eve ? "Eve" : "Bob",
                                    isKilled ? "killed" : "cut off", std::string(stage), away.count());
    MESSAGE(what);
    REQUIRE(reaches(victim, stage));
    Pace brake(services.PaceFile());  // fast clocks would run on without him
    brake.Reach(brake.Lead());
    if (isKilled) victim.Kill();
    victim.Line->IsCut = true;
    std::this_thread::sleep_for(away);
    victim.Line->IsCut = false;
    if (isKilled) {
      victim.Start();
    } else if (away > kShort && (stage == "entry" || stage == "flight" || stage == "death")) {
      std::this_thread::sleep_for(kUntilNoticed - away);
      victim.Forget();
    }
    REQUIRE(reaches(victim, "home"));
  }

  for (Traveller* const traveller : {&eve, &bob}) {
    REQUIRE(reaches(*traveller, "hangar"));
    const Value &before = traveller->Told["home"], &result = traveller->Told["result"],
                &after = traveller->Told["hangar"];
    MESSAGE(Json::Write(before) << Json::Write(result) << Json::Write(after));
    for (const char* key : {"gold", "exp", "medal", "reputation"}) {
      CAPTURE(key);
      CHECK(after[key].To(0) == before[key].To(0) + result[key].To(0));
    }
    CHECK(result["reputation"].To(0) == (isDuel ? 0 : 2));  // a duel in a group is for practice
  }
  // A player who is away when a battle is found doesn't take part in it, and finds another one.
  const Value &own = eve.Told["result"], &others = bob.Told["result"];
  if (own["room"] == others["room"]) CHECK(own["own"] == others[isDuel ? "other" : "own"]);
}
