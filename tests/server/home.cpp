#include "local/Home.h"

#include <doctest/doctest.h>
#include <sys/stat.h>

#include <fstream>
#include <thread>

#include "engine/asset/Folders.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"

namespace fs = std::filesystem;

/// Where a file of this world lies now, and what it says: "build: me" when it is whole there.
static std::string PlaceOf(const fs::path& build, const fs::path& home) {
  std::string places;
  for (const auto& [name, folder] : {std::pair("build: ", build), {"home: ", home / "world"}}) {
    if (!fs::exists(folder / "players.json")) continue;
    places += name + ReadFile(folder / "players.json") + ReadFile(folder / "players/me/settings.json") + " ";
  }
  return places;
}

TEST_CASE("a world that lies in the build moves home once, and stays whole") {
  const fs::path folder = fs::temp_directory_path() / "home", build = folder / "build", home = folder / "data/game";
  const FolderPath before = Folders::Writable;
  Folders::Writable = home.string();
  const auto play = [&](const char* player) {
    ReplaceFile(build / "players.json", player);
    ReplaceFile(build / "players/me/settings.json", player);
    std::ofstream(build / "client") << "a program";
  };
  play("Eve");

  // Something can't be copied.
  mkfifo((build / "players/me/odd").c_str(), 0600);
  CHECK_THROWS_AS(HomeOfWorld(build), Error);
  CHECK(PlaceOf(build, home) == "build: EveEve ");
  fs::remove(build / "players/me/odd");

  // The last start was killed, and now there are two at once.
  ReplaceFile(home / "world.new/players.json", "half");
  {
    const std::jthread other([&] { HomeOfWorld(build); });
    CHECK(HomeOfWorld(build) == home / "world");
  }
  CHECK(PlaceOf(build, home) == "home: EveEve ");
  CHECK(fs::exists(build / "client"));
  CHECK_FALSE(fs::exists(build / "players"));

  // The world of another build doesn't take its place.
  play("Bob");
  HomeOfWorld(build);
  CHECK(PlaceOf(build, home) == "build: BobBob home: EveEve ");

  Folders::Writable = before;
  fs::remove_all(folder);
}
