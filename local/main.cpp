#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>

#include "core/Identifys.h"
#include "engine/asset/Folders.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/StoredSettings.h"
#include "engine/type/Error.h"
#include "local/Home.h"
#include "local/Services.h"
#include "local/World.h"

namespace fs = std::filesystem;

static constexpr char kUsage[] = R"(Usage: local FOLDER SHIPPED CLIENT [OPTION...]
Becomes the client, beside the services that it needs, on this machine and for this machine only. Clients with the
same FOLDER play in one world, which lies there. Besides the options that --help shows:
  --at-home       the world lies with the user's data, and who comes for the first time has everything before him. In
                  FOLDER is only what scripts play, and who is forgotten
)";

static constexpr char kOptions[] = R"(Who plays, and in which world:

  --player NAME          another player of this world
  --experienced          begins as a pilot to whom everything is open; without a name he is a player of his own
  --new-player           has everything before him, in a world that is forgotten at the end, unless he has a name
  --quiet                nobody else begins to talk in this world

)";

/// Takes an option out of a command line. Gives the option and the words that belong to it.
static std::vector<std::string> Take(std::vector<std::string>& words, std::string_view option, size_t count) {
  const auto at = std::ranges::find(words, option);
  if (at == words.end()) return {};
  if (words.end() - at < static_cast<ptrdiff_t>(count)) throw ArgumentError(std::string(option) + " needs a name.");
  const std::vector<std::string> taken(at, at + count);
  words.erase(at, at + count);
  return taken;
}

/// Makes a new player an experienced pilot, by the id of his device. A player who has begun already stays what he is.
/// Gives whether the player is experienced.
static bool BeginExperienced(const std::string& files, const std::string& name) {
  Folders::Writable = files;
  const auto device = StoredSettings::Get(Identifys::DeviceIdKey, std::string());
  if (!device.empty()) return device.starts_with(kExperienced);
  constexpr size_t kLongest = 50;  // the services know no longer ids than 100
  StoredSettings::Set(Identifys::DeviceIdKey,
                      std::string(kExperienced) + (name.size() > kLongest ? "" : name) + NewIdentifier());
  StoredSettings::Save();
  return true;
}

[[noreturn]] static void Become(std::vector<std::string> client) {
  std::vector<char*> words;
  for (std::string& word : client) words.push_back(word.data());
  words.push_back(nullptr);
  // Memory in large pages: the client is at its main page in two thirds of the time, and shows new planes sooner.
  setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", false);
  execvp(words[0], words.data());
  throw Error(client[0] + " can't be started: " + std::strerror(errno));
}

static void Play(std::string folder, std::vector<std::string> client) {
  if (std::ranges::count(client, "--help") > 0) {
    std::fputs(kOptions, stdout);
    std::fflush(stdout);
    Become({client[0], "--help"});
  }

  const bool isNew = !Take(client, "--new-player", 1).empty(), isQuiet = !Take(client, "--quiet", 1).empty();
  const bool isWalk = std::ranges::count(client, "--lua") > 0;
  const bool isExperienced = !Take(client, "--experienced", 1).empty();
  const auto player = Take(client, "--player", 2);
  const std::string name = !player.empty() ? player[1] : isExperienced ? "experienced" : "me";
  if (name.empty() || name.find_first_of("/.") != name.npos)
    throw ArgumentError("No player can be called \"" + name + "\".");
  const bool isAtHome = !Take(client, "--at-home", 1).empty();
  const bool isForgotten = isNew && (player.empty() || isWalk);  // without a name nobody could play this player again
  if (isAtHome) folder = isForgotten || isWalk ? folder + "/scripts" : HomeOfWorld(folder);
  if (isForgotten) {
    fs::create_directories(folder);
    folder += "/new-player.XXXXXX";
    if (!mkdtemp(folder.data())) throw FileError("The folder \"" + folder + "\" can't be made.");
  } else if (isNew) {  // players of older versions have begun in this folder
    folder += "/newcomers";
  }

  const Services services{.Folder = folder,
                          .Newcomers = isNew || (isAtHome && !isWalk),
                          .Forgotten = isForgotten,
                          .Quiet = isQuiet,
                          .Walk = isWalk};
  services.Join();
  const std::string files = folder + "/players/" + name;
  if (isExperienced && !BeginExperienced(files, player.empty() ? "" : name) && services.Newcomers)
    std::fprintf(stderr, "%s began as a newcomer and goes on as one. With another name a player begins experienced.\n",
                 name.c_str());
  const std::vector<std::string> options{"--settings",        services.Settings(), "--pace",
                                         services.PaceFile(), "--writable",        files,
                                         "--cache",           files + "/cache"};
  client.insert(client.begin() + 1, options.begin(), options.end());
  Become(client);
}

int main(int count, char** words) {
  umask(S_IRWXG | S_IRWXO);  // logins and what players write are for this user only
  if (count < 4) {
    std::fputs(kUsage, stderr);
    return 2;
  }
  try {
    Folders::Shipped = words[2];  // the folder with the key that enciphers calls
    Play(words[1], {words + 3, words + count});
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
  }
  return 1;
}
