#include <cstdio>
#include <thread>

#include "engine/asset/Options.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/audio/Voice.h"
#include "engine/net/Network.h"
#include "engine/net/Threads.h"
#include "engine/object/Frame.h"
#include "engine/object/Random.h"
#include "engine/object/Routine.h"
#include "engine/object/Scene.h"
#include "engine/render/Screen.h"
#include "engine/script/LuaState.h"
#include "engine/type/Error.h"
#include "tools/pack/Packer.h"

static void SetUp(const Options& options) {
  Folders::Shipped = options.Shipped;
  Folders::Writable = options.Writable;
  Folders::Cache = options.Cache;
  Folders::Platform = options.Platform;
  Network::Answer = options.Network;
  ServicesPort = options.Services.value_or(kUsualServicesPort);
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
  std::filesystem::create_directories(Folders::Writable);
  Log::OpenFile(Folders::Writable + "/log.txt");
  if (options.Lua.empty()) {  // a player, not a developer
    std::printf("Opening the game. Its log: %s/log.txt\n", Folders::Writable.c_str());
    Log::Terminal = LogType::Error;
  }
  Frame::Join(Frame::Place::Replies, DeliverPosted);
  Scenes::Source = Resources::FindScene;
  Screen::Open(!options.Headless);
}

/// A script that reaches every class, and may wait. It opens what it wants to see: Scenes.Load("Level0") is the game.
/// When it fails, a picture shows what it had before it.
static Routine RunScript(std::string library, std::string file) {
  try {
    const auto scripts = LuaState::Create();
    if (!library.empty()) scripts->Run(ReadFile(library), library);
    co_await FromValue<Routine>(scripts->Load(ReadFile(file), file));
  } catch (const std::exception& error) {
    Log::Exception(error);
    Screen::Save(Folders::Writable + "/failed.png");
    Frame::Quit(1);
  }
}

/// One frame after the other. Headless, each counts as 1/60 s and waits when it is early; in a fast run only for what
/// happens outside, and never longer than that.
static void Run(const Options& options) {
  using Time = std::chrono::steady_clock;
  constexpr int kFastest = 60;  // the hangar's camera is damped by frames
  const double last = options.Seconds ? std::round(*options.Seconds * kFastest) : HUGE_VAL;
  auto due = Time::now();
  for (int frame = 0; frame < last && !Frame::Quitting(); frame++) {
    options.Headless ? Frame::Step(1.0 / kFastest) : Frame::Next();
    if (options.Fast) {
      GiveTime(std::chrono::duration<double>(1.0 / kFastest));
      continue;
    }
    const int rate = options.Headless ? kFastest : std::clamp(Screen::FrameRate, 1, kFastest);
    due += Time::duration(std::chrono::seconds(1)) / rate;
    due = std::max(due, Time::now());  // a slow frame is not made up for
    std::this_thread::sleep_until(due);
  }
}

int main(int count, char** words) {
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

    if (options.Lua.empty()) {
      Scenes::Load("Level0");
    } else {
      Task::Run(RunScript(options.Library, options.Lua));
    }
    Run(options);
    if (!options.Shot.empty()) Screen::Save(options.Shot);
    const int code = Frame::Shutdown();
    JoinWorkers();
    return code;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
