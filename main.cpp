#include <fcntl.h>
#include <sys/file.h>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <random>
#include <thread>

#include "app/update/Installation.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Asset.h"
#include "engine/asset/Json.h"
#include "engine/asset/Options.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/audio/Voice.h"
#include "engine/net/Network.h"
#include "engine/net/Pace.h"
#include "engine/net/Threads.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Frame.h"
#include "engine/object/Random.h"
#include "engine/object/Routine.h"
#include "engine/object/Scene.h"
#include "engine/render/Screen.h"
#include "engine/script/LuaState.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Memory.h"
#include "engine/type/Reach.h"
#include "tools/pack/Packer.h"

/// Files that the player owns, but has lost his rights on, would keep him out for good or make him a new player.
static void OpenToOwner(const std::filesystem::path& folder) {
  using std::filesystem::perms;
  std::error_code notOwn;
  const auto add = [&](const auto& path, perms rights) {
    std::filesystem::permissions(path, rights, std::filesystem::perm_options::add, notOwn);
  };
  add(folder, perms::owner_all);
  for (const auto& entry : std::filesystem::directory_iterator(folder, notOwn)) {
    const auto type = entry.symlink_status().type();
    if (type == std::filesystem::file_type::directory) OpenToOwner(entry);
    if (type == std::filesystem::file_type::regular) add(entry, perms::owner_read | perms::owner_write);
  }
}

/// A player who can't read what he has stored would play as somebody else.
static void CheckOwner() {
  for (const std::string& name : std::vector<std::string>{"settings.json", "secrets", Folders::Platform}) {
    const std::string path = Folders::Writable + "/" + name;
    if (access(path.c_str(), R_OK) == 0 || errno != EACCES) continue;
    throw Error("\"" + path + "\" can't be read: it belongs to another user. Take it back with\n  sudo chown -R " +
                std::to_string(getuid()) + " \"" + Folders::Writable + "\"");
  }
}

/// Two clients in one folder would overwrite each other's settings. The lock ends with the program.
static void TakeFolder() {
  std::error_code failure;
  std::filesystem::create_directories(Folders::Writable, failure);
  if (failure) {
    throw Error("The folder \"" + Folders::Writable + "\" can't be made: " + failure.message() +
                ". The player's files belong there: is its disk missing or full, or something else in its place?");
  }
  OpenToOwner(Folders::Writable);
  CheckOwner();
  for (const std::string& folder : {Folders::Writable, Folders::Cache}) CloseToOthers(folder);
  const int lock = open((Folders::Writable + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
    throw Error("Another client plays in \"" + Folders::Writable +
                "\". Give this one a player of its own: --player NAME.");
  }
}

static void SetUp(const Options& options) {
  Folders::Shipped = options.Shipped;
  Folders::Writable = options.Writable;
  Folders::Cache = options.Cache;
  Folders::Platform = options.Platform;
  Network::Answer = options.Network;
  if (!options.Store.empty() && !ParseEnum<GameFramework::Platform>(options.Store)) {
    throw ArgumentError("There is no store \"" + options.Store + "\". The option --help shows them all.");
  }
  Voice::Audible = !options.Headless;
  Screen::DrawsOnDemand = options.Fast;
  if (options.Seed) Random::Seed(*options.Seed);

  if (!options.Size.empty()) {
    int width, height, end = 0;
    if (std::sscanf(options.Size.c_str(), "%5dx%5d%n", &width, &height, &end) != 2 || options.Size[end] || width < 1 ||
        height < 1) {
      throw ArgumentError("The option --size can't be \"" + options.Size + "\": it takes a size like 1280x720.");
    }
    Screen::Resize(width, height);
  }
  TakeFolder();
  Log::OpenFile(Folders::Writable + "/log.txt");
  if (options.Lua.empty()) {  // a player, not a developer
    std::printf("Opening the game. Its log: %s/log.txt\n", Folders::Writable.c_str());
    std::fflush(stdout);  // so that it stands before any errors, also in a file
    Log::Terminal = LogType::Error;
  }
  Frame::Join(Frame::Place::Replies, DeliverPosted);
  Scenes::Source = Resources::FindScene;
  Screen::Open(!options.Headless);

  if (!options.Settings.empty()) {  // the services that write this file may have been started with the client
    const std::string settings = ReadWhenUnlocked(options.Settings);
    if (settings.empty()) {
      throw Error("The game's services can't start. Their log lies beside \"" + options.Settings + "\".");
    }
    SettingsOfToday = Json::ParseFile(settings, options.Settings).Entries();
  }
  if (!options.Store.empty()) SettingsOfToday.Set("GameConfig", Dictionary{{"CurrentPlatform", options.Store}});
}

static std::unique_ptr<Pace> pace;

/// Starts another client beside this one, with the same options but as another player, who follows this script. It ends
/// with this one at the latest. The result gives its exit code as soon as there is one, and none until then; called
/// with true, it kills the client first.
static Func<Value(bool)> StartClient(const std::vector<std::string>& own, const std::string& player,
                                     const std::string& script) {
  const std::string files = Folders::Writable + "/players/" + player;
  ReplaceFile(files + "/walk.lua", script);
  std::vector<std::string> words = own;
  for (const auto& [option, value] : {std::pair<std::string, std::string>("--lua", files + "/walk.lua"),
                                      {"--writable", files},
                                      {"--cache", files + "/cache"}}) {
    words.push_back(option);
    words.push_back(value);
  }
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  const pid_t client = fork();
  if (client == 0) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    execv("/proc/self/exe", arguments.data());
    _exit(127);
  }
  auto end = [client, code = Value()](int options) mutable {
    int status;
    if (code.IsNone() && waitpid(client, &status, options) == client) {
      code = WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
    }
    return code;
  };
  // The other client keeps in step with this one as soon as it runs: this one waits for that.
  while (pace && !pace->Has(client) && end(WNOHANG).IsNone()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  // A client that no longer keeps in step is closing. In a fast run, minutes would pass here meanwhile: so this one
  // stands still until the other has ended.
  return [client, end](bool kills) mutable {
    if (kills && end(WNOHANG).IsNone()) kill(client, SIGKILL);
    return end(kills || (pace && !pace->Has(client)) ? 0 : WNOHANG);
  };
}

/// A script that reaches every class, and may wait. It opens what it wants to see: Scenes.Load("Level0") is the game.
/// When it fails, a picture keeps what was on the screen.
static Routine RunScript(std::vector<std::string> words, std::string library, std::string file) {
  try {
    const auto scripts = LuaState::Create();
    // This function belongs to no class, so scripts from elsewhere can't start programs.
    const Func<Value(std::string, std::string)> start = [=](const std::string& player, const std::string& script) {
      return ToValue(StartClient(words, player, script));
    };
    const auto take = scripts->Run("return function(start) startClient = start end").at(0);
    FromValue<Func<void(Value)>>(take)(ToValue(start));
    if (!library.empty()) scripts->Run(ReadFile(library), library);
    // require("wander") runs wander.lua, which lies beside the library.
    scripts->AddLoader([=](const std::string& name) {
      return ReadFile(std::filesystem::path(library).replace_filename(name + ".lua"));
    });
    co_await FromValue<Routine>(scripts->Load(ReadFile(file), file));
  } catch (const std::exception& error) {
    Log::Exception(error);
    Frame::Quit(1);
    Screen::Save(Folders::Writable + "/failed.png");  // may fail, too, where the disk is full
  }
}

/// Set when the terminal is closed. The player's settings are then saved as always.
static volatile std::sig_atomic_t hungUp = 0;

static constexpr int kFastest = 60;  // frames a second

/// How long a frame takes without a window: as the option says, or 1/60 s.
static double NextLength(const std::string& frames) {
  if (frames.empty()) return 1.0 / kFastest;
  if (const auto rate = ParseNumber<double>(frames); rate && *rate > 0) return 1 / *rate;
  if (frames != "uneven") {
    throw ArgumentError("The option --frames can't be \"" + frames + "\": it takes a number, or \"uneven\".");
  }
  static std::minstd_rand draws;
  const double lot = std::uniform_real_distribution()(draws);
  if (lot < 0.03) return 0.3;
  return lot < 0.3 ? 0.04 + lot / 6 : lot / 40;
}

/// Tells the other programs of the world how far this client has come. While it was busy, as with loading, the world's
/// time has gone on: that counts as a hang, like on a real device. If the client made up for it in a burst of frames
/// instead, it would tell other players times that are still to come.
static void KeepInStep() {
  constexpr double kHang = 0.5;
  const double behind = pace->Lead() - Clock::Lead();
  if (behind > Pace::Leap) Clock::SetLead(pace->Lead());
  else if (behind > kHang) DeviceClock::Pass(behind);
  pace->Reach(Clock::Lead());
}

/// One frame after the other. Headless, each waits when it is early; in a fast run only for what happens outside, and
/// never longer than 1/60 s.
static void Run(const Options& options) {
  using Time = std::chrono::steady_clock;
  const double last = options.Seconds.value_or(HUGE_VAL) - 0.5 / kFastest;
  auto due = Time::now();
  while (Clock::Real() < last && !Frame::Quitting() && !hungUp) {
    const double length =
        options.Headless ? NextLength(options.Frames) : 1.0 / std::clamp(Screen::FrameRate, 1, kFastest);
    if (options.Headless && options.Frames.empty()) {
      Frame::Step(length);
    } else {
      if (options.Headless) DeviceClock::Pass(length);
      Frame::Next();
    }
    if (pace) KeepInStep();
    if (options.Fast) {
      if (pace) pace->Wait();
      GiveTime();
      continue;
    }
    due += std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(length));
    due = std::max(due, Time::now());  // a slow frame is not made up for
    RestUntil(due);
    due = std::min(due, Time::now());  // the rest may have ended early
  }
}

int main(int count, char** words) {
  umask(S_IRWXG | S_IRWXO);  // logins and what players write are for this user only
  KeepFreedMemory();
  // Who has started the client with nohup plays on without the terminal.
  if (std::signal(SIGHUP, [](int) { hungUp = 1; }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
  // Whoever has started the client notices its end when the files that it has inherited close. So programs that it
  // opens don't get these: they may last longer.
  close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);
  try {
    Options options = Options::Read({words + 1, words + count});
    options.Headless |= options.Fast;
    if (options.Help) {
      std::printf("The client. Its options:\n\n%s", Options::List().c_str());
      return 0;
    }
    SetUp(options);
    if (!options.Content.empty()) {
      const auto problems = PackContent(options.Content, Folders::Shipped, Folders::Platform);
      for (const std::string& problem : problems) Log::Error(problem);
      if (!problems.empty()) return 1;
    }
    std::vector<std::string> fixed = GameFramework::Installation::Places();
    const std::string libraries =
        options.Library.empty() ? "" : std::filesystem::absolute(options.Library).parent_path();
    for (const std::string& own : {options.Lua, libraries, options.Settings, options.Content}) fixed.push_back(own);
    LimitReach({.Open = {Folders::Shipped, Folders::Writable, Folders::Cache, options.Lua, libraries, options.Shot,
                         options.Settings, options.Content},
                .Fixed = std::move(fixed),
                .Secret = Folders::Writable + "/secrets"});

    if (!options.Pace.empty()) {
      pace = std::make_unique<Pace>(options.Pace);
      Clock::SetLead(pace->Lead());
      pace->Reach(Clock::Lead());  // before the first frame: clients that it starts have to keep in step
    }
    if (options.Lua.empty()) {
      Scenes::Load("Level0");
    } else {
      Task::Run(RunScript({words, words + count}, options.Library, options.Lua));
    }
    Run(options);
    pace = nullptr;  // other programs don't wait for what follows
    if (!options.Shot.empty()) Screen::Save(options.Shot);
    return Frame::Shutdown();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
