#include <cstdio>
#include <thread>

#include "engine/asset/Folders.h"
#include "engine/asset/Resources.h"
#include "engine/net/Threads.h"
#include "engine/object/Frame.h"
#include "engine/render/Screen.h"
#include "engine/type/Error.h"
#include "tools/pack/Packer.h"

namespace {

/// What the options ask for.
struct Start {
  bool Help = false;
  std::string Content;  // to be packed, instead of playing
  bool Headless = false;
  std::optional<double> Seconds;
  std::string Shot;
};
Start start;

bool ReadSize(const std::string& text) {
  int width, height, end = 0;
  if (std::sscanf(text.c_str(), "%5dx%5d%n", &width, &height, &end) != 2 || text[end] || width < 1 || height < 1) {
    return false;
  }
  Screen::Resize(width, height);
  return true;
}

bool ReadSeconds(const std::string& text) {
  start.Seconds = Value(text).To<double>();
  return start.Seconds && *start.Seconds >= 0;
}

/// Reads the value into a text that is kept.
auto Keep(std::string& place) {
  return [&place](const std::string& text) {
    place = text;
    return !text.empty();
  };
}
auto Switch(bool& place) {
  return [&place](const std::string&) { return place = true; };
}

const struct Option {
  const char* Name;
  const char* Value;  // what stands behind it; none for a switch
  const char* Help;
  std::function<bool(const std::string&)> Read;
} options[] = {
    {"--headless", nullptr, "open no window; every frame counts as 1/60 s", Switch(start.Headless)},
    {"--size", "WIDTHxHEIGHT", "size of the picture in pixels", ReadSize},
    {"--seconds", "N", "end after this time, counted in frames", ReadSeconds},
    {"--shot", "FILE.png", "write the last picture", Keep(start.Shot)},
    {"--shipped", "FOLDER", "where the packed content lies", Keep(Folders::Shipped)},
    {"--writable", "FOLDER", "where settings and installed content are kept", Keep(Folders::Writable)},
    {"--cache", "FOLDER", "where downloads are kept while they last", Keep(Folders::Cache)},
    {"--platform", "NAME", "the platform whose content is used", Keep(Folders::Platform)},
    {"--pack", "FOLDER", "pack this folder of content for the client, and end", Keep(start.Content)},
    {"--help", nullptr, "show this list", Switch(start.Help)},
};

/// Throws ArgumentError, with one sentence for the player.
void ReadOptions(int count, char** words) {
  for (int i = 1; i < count; i++) {
    const std::string word = words[i];
    const auto option = std::ranges::find(options, word, &Option::Name);
    if (option == std::end(options)) throw ArgumentError("There is no option \"" + word + "\"; --help lists them all.");
    if (!option->Value) {
      option->Read("");
    } else if (++i == count) {
      throw ArgumentError(word + " needs a value: " + word + " " + option->Value + ".");
    } else if (!option->Read(words[i])) {
      throw ArgumentError("\"" + std::string(words[i]) + "\" does not fit: " + word + " " + option->Value + ".");
    }
  }
}

void ShowHelp() {
  std::puts("The client. Its options:\n");
  for (const Option& option : options) {
    const std::string usage = std::string(option.Name) + " " + (option.Value ? option.Value : "");
    std::printf("  %-22s  %s\n", usage.c_str(), option.Help);
  }
}

int Pack() {
  const auto problems = PackContent(start.Content, Folders::Shipped, Folders::Platform);
  for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
  return problems.empty() ? 0 : 1;
}

/// One frame after the other, at most 60 a second.
int Play() {
  constexpr double kFrame = 1.0 / 60;
  using Time = std::chrono::steady_clock;
  constexpr auto kLength = std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(kFrame));

  std::filesystem::create_directories(Folders::Writable);
  Log::OpenFile(Folders::Writable + "/log.txt");
  Scenes::Source = Resources::FindScene;
  if (Resources::FindScene("Level0")) Scenes::Load("Level0");

  const int64_t last = start.Seconds ? std::llround(*start.Seconds / kFrame) : std::numeric_limits<int64_t>::max();
  auto due = Time::now();
  for (int64_t frame = 0; frame < last && !Frame::Quitting(); frame++) {
    start.Headless ? Frame::Step(kFrame) : Frame::Next();
    due = std::max(due + kLength, Time::now());  // a slow frame is not made up for
    std::this_thread::sleep_until(due);
  }
  if (!start.Shot.empty()) Screen::Save(start.Shot);
  const int code = Frame::Shutdown();
  JoinWorkers();
  return code;
}

}  // namespace

int main(int count, char** words) {
  try {
    ReadOptions(count, words);
    if (start.Help) return ShowHelp(), 0;
    return start.Content.empty() ? Play() : Pack();
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 2;
  }
}
