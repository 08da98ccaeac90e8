#include "local/Home.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdio>

#include "engine/asset/Folders.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"
#include "local/Services.h"

namespace fs = std::filesystem;

/// The files that make up a world: its players and talks, their clients' files, and updates for them. All else in its
/// folder is needed for one run only.
static std::vector<fs::path> PartsOf(const fs::path& folder) {
  std::vector<fs::path> parts;
  for (const auto& file : fs::directory_iterator(folder)) {
    const std::string name = file.path().filename();
    if (name.starts_with("players") || name == "updates") parts.push_back(file);
  }
  return parts;
}

/// The copy becomes the world in one step, once all of it is on the disk.
static void Move(const fs::path& from, const fs::path& to) {
  const fs::path arriving = to.string() + ".new";
  fs::remove_all(arriving);  // left by a start that was killed
  try {
    fs::create_directory(arriving);
    for (const fs::path& part : PartsOf(from)) {
      fs::copy(part, arriving / part.filename(), fs::copy_options::recursive | fs::copy_options::copy_symlinks);
    }
    const int folder = open(to.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool isWritten = syncfs(folder) == 0;
    close(folder);
    if (!isWritten) throw FileError(std::strerror(errno));
    fs::rename(arriving, to);
  } catch (...) {
    std::error_code ignored;
    fs::remove_all(arriving, ignored);
    throw;
  }
  fs::remove(from / "players.json");  // without it the rest is no world
  for (const fs::path& part : PartsOf(from)) fs::remove_all(part);
}

/// Releases the lock, however the move ends.
struct HeldLock {
  const int File;
  ~HeldLock() { close(File); }
};

std::string HomeOfWorld(const std::string& build) {
  const std::string home = Folders::Writable, world = home + "/world", old = build + "/players.json";
  try {
    fs::create_directories(home);
    CloseToOthers(home);
    const HeldLock turn{Lock(home + "/world.lock", LOCK_EX)};  // two clients may start at once
    if (fs::exists(old)) {
      const HeldLock services{Lock(build + "/services.lock", LOCK_EX | LOCK_NB)};
      if (services.File < 0) {
        throw Error("an older version still plays there. Close it first, and wait until its battle has ended.");
      }
      if (fs::exists(world) && !fs::is_empty(world)) {
        std::printf("Another world lies in \"%s\", and stays there. To play in it, first move \"%s\" away.\n",
                    build.c_str(), world.c_str());
      } else {
        Move(build, world);
        std::printf("The game's players have moved from \"%s\" to \"%s\".\n", build.c_str(), world.c_str());
      }
      std::fflush(stdout);  // the client takes the place of this program
    }
    fs::create_directories(world);
  } catch (const std::exception& error) {
    const std::string place = fs::exists(old) ? ", to which the one in \"" + build + "\" should move" : "";
    const bool isDisk = dynamic_cast<const fs::filesystem_error*>(&error);
    throw Error("The game's world can't lie in \"" + world + "\"" + place + ": " + error.what() +
                (isDisk ? ". Is its disk full, or closed to you?" : ""));
  }
  return world;
}
