/*
 * Checks that settings and secrets survive restarts, damaged files and failed writing, and that
 * start-up options are read by name. Each storage test makes a TestFolder, which points
 * Folders::Writable at a folder of its own and collects log messages. Values are set and saved,
 * then Restart moves the files to a new path, so that the next Get has to read them from disk
 * instead of from memory.
 */
#include <doctest/doctest.h>
#include <sys/resource.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/asset/Folders.h"
#include "engine/asset/Options.h"
#include "engine/asset/SecretStore.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Frame.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "tests/Heard.h"

namespace fs = std::filesystem;

namespace {

/// A writable folder of the test's own.
class TestFolder {
 public:
  // Makes only the base; the folder "0" inside it is left for the first save to create.
  TestFolder() { fs::create_directory(_base); }
  ~TestFolder() {
    // Folders::Writable is shared by the program, so the tests that follow need the usual one
    // back.
    Folders::Writable = _usual;
    fs::remove_all(_base);
  }

  /// What another run of the program finds: the same files. They are read anew since the folder is another one.
  void Restart() {
    const std::string before = Folders::Writable;
    Folders::Writable = _base / std::to_string(++_runs);
    fs::rename(before, Folders::Writable);
  }

  Heard Log;

 private:
  // Has to stand before _usual, whose initializer already uses it: in one step that keeps the old
  // path and puts the new one in its place.
  const fs::path _base = fs::temp_directory_path() / ("settings-test-" + std::to_string(getpid()));
  const std::string _usual = std::exchange(Folders::Writable, _base / "0");
  int _runs = 0;
};

std::string Content(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator(stream), {}};
}

}  // namespace

TEST_CASE("settings keep their type and outlast the program") {
  TestFolder folder;
  StoredSettings::Set("lives", 3);
  StoredSettings::Set("volume", 0.1f);
  StoredSettings::Set("whole", 2.0f);
  StoredSettings::Set("name", "Ä \"1\"\n");
  StoredSettings::Set("empty", "");
  // This is not a number, for which JSON has no form. Nothing reads it back, but the log must stay
  // empty to the end.
  StoredSettings::Set("impossible", 0.f / 0.f);
  // Setting a name again with another type replaces the text, so asking for a text below gives the
  // default.
  StoredSettings::Set("lives now", "three");
  StoredSettings::Set("lives now", 3);
  StoredSettings::Set("gone", 1);
  StoredSettings::Delete("gone");
  // Pausing saves the settings. The 4 set afterwards never reaches the disk, which is why 3 is
  // read after the restart.
  Frame::Pause(true);
  StoredSettings::Set("lives", 4);
  folder.Restart();

  CHECK(StoredSettings::Get("lives", 0) == 3);
  CHECK(StoredSettings::Get("volume", 0.f) == 0.1f);
  CHECK(StoredSettings::Get("whole", 0.f) == 2.0f);
  CHECK(StoredSettings::Get("name", "") == "Ä \"1\"\n");
  CHECK(StoredSettings::Get("empty", "default") == "");
  CHECK(StoredSettings::Has("empty"));
  CHECK_FALSE(StoredSettings::Has("gone"));
  // Another type reads as the default.
  CHECK(StoredSettings::Get("lives", "text") == "text");
  CHECK(StoredSettings::Get("lives", 0.5f) == 0.5f);
  CHECK(StoredSettings::Get("whole", 7) == 7);
  CHECK(StoredSettings::Get("name", 7) == 7);
  CHECK(StoredSettings::Get("lives now", "none") == "none");

  fs::remove_all(Folders::Writable);
  // Nothing was changed since reading, yet the files are gone, so Save has to write everything
  // anew and create the folder too.
  CHECK(StoredSettings::Save());
  folder.Restart();
  CHECK(StoredSettings::Get("lives", 0) == 3);
  CHECK(folder.Log.Texts.empty());
}

TEST_CASE("a settings file that is cut short gives way to the one before") {
  for (const double part : {0.0, 0.5, 0.99}) {
    CAPTURE(part);
    TestFolder folder;
    StoredSettings::Set("level", 1);
    // Saving twice leaves 2 in the file and 1 in the copy of the one before, so reading 1 below
    // proves that the copy was used.
    StoredSettings::Save();
    StoredSettings::Set("level", 2);
    StoredSettings::Save();
    folder.Restart();
    const std::string file = Folders::Writable + "/settings.json";
    fs::resize_file(file, static_cast<size_t>(part * fs::file_size(file)));

    CHECK(StoredSettings::Get("level", 0) == 1);
    REQUIRE(folder.Log.Texts.size() == 1);
    CHECK(folder.Log.Texts[0].find(file) != std::string::npos);
    // The good copy survives a second power loss.
    folder.Restart();
    CHECK(StoredSettings::Get("level", 0) == 1);
    StoredSettings::Set("level", 3);
    StoredSettings::Save();
    folder.Restart();
    CHECK(StoredSettings::Get("level", 0) == 3);
    // Still the one message from the first reading: the later starts found no damage.
    CHECK(folder.Log.Texts.size() == 1);
  }
}

TEST_CASE("one changed bit makes nobody somebody else") {
  // Tries one byte of the file per round, each in a fresh folder. The length is known only once
  // the file is written, so the loop ends from inside.
  for (size_t place = 0;; place++) {
    TestFolder folder;
    for (const char* name : {"old", "han", "leia"}) {
      StoredSettings::Set("UserId", name);
      StoredSettings::Save();
    }
    const std::string file = Folders::Writable + "/settings.json";
    std::string bytes = ReadFile(file);
    if (place == bytes.size()) break;
    bytes[place] ^= 1;
    std::ofstream(file, std::ios::binary) << bytes;
    folder.Restart();
    const std::string user = StoredSettings::Get("UserId", "nobody");
    CAPTURE(bytes);
    // The file says leia and its copy han. A flipped bit could turn "leia" into "meia", which must
    // be noticed and lead to han. "old" was saved too long ago to be in either.
    CHECK((user == "leia" || user == "han"));
  }
  // A file without a checksum is an older one, or edited.
  TestFolder folder;
  ReplaceFile(Folders::Writable + "/settings.json", R"({"Texts": {"UserId": "luke"}})");
  folder.Restart();
  CHECK(StoredSettings::Get("UserId", "nobody") == "luke");
}

TEST_CASE("a file that is replaced is there at every moment") {
  TestFolder folder;
  const std::string file = Folders::Writable + "/players.json";
  ReplaceFile(file, "first");
  std::atomic<bool> ended = false;
  // Only the other thread changes this, and it is read after join, so it needs no atomic; ended is
  // used by both at once and does.
  int missing = 0;
  std::thread other([&] {
    while (!ended) missing += !fs::exists(file);
  });
  for (int i = 0; i < 100; i++) ReplaceFile(file, std::to_string(i));
  ended = true;
  other.join();
  CHECK(missing == 0);
  CHECK(ReadFile(file) == "99");
  // The copy holds what the file had before the last replacement.
  CHECK(ReadFile(file + ".old") == "98");
}

TEST_CASE("nobody fills the settings without end") {
  TestFolder folder;
  StoredSettings::Set("level", 1);
  // That would be 100 MB. More than 80 refusals leave at most 19 of these values, which fits the
  // limit of 20 MB checked below. Small changes to names that are already there must still go
  // through.
  for (int i = 0; i < 100; i++) StoredSettings::Set("note " + std::to_string(i), std::string(1'000'000, 'x'));
  CHECK(folder.Log.Texts.size() > 80);
  StoredSettings::Set("note 1", "short");
  StoredSettings::Set("level", 2);
  CHECK(StoredSettings::Save());
  CHECK(fs::file_size(Folders::Writable + "/settings.json") < 20'000'000);
  folder.Restart();
  CHECK(StoredSettings::Get("level", 0) == 2);
  CHECK(StoredSettings::Get("note 1", "") == "short");
}

TEST_CASE("settings that can't be written are reported and kept") {
  TestFolder folder;
  StoredSettings::Set("level", 1);
  // The folder doesn't exist before the first save, so a plain file can take its place and keep it
  // from being created.
  std::ofstream(Folders::Writable) << "a file where the folder should be";
  CHECK_FALSE(StoredSettings::Save());
  CHECK(folder.Log.Texts.size() == 1);
  fs::remove(Folders::Writable);
  CHECK(StoredSettings::Save());

  // As on a full disk, the first part still fits.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual;
  getrlimit(RLIMIT_FSIZE, &usual);
  // Lowers only the soft limit. The hard one stays, since a process without privileges could not
  // raise it again.
  const rlimit small{1000, usual.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  StoredSettings::Set("name", std::string(2000, 'x'));
  CHECK_FALSE(StoredSettings::Save());
  // The limit holds for the whole process, so it is lifted before anything else is written.
  setrlimit(RLIMIT_FSIZE, &usual);
  CHECK(folder.Log.Texts.back().ends_with("File too large"));
}

TEST_CASE("secrets can be read by nobody else") {
  TestFolder folder;
  SecretStore::Set("password", "correct horse");
  CHECK(SecretStore::Save());
  folder.Restart();
  CHECK(SecretStore::Get("password") == "correct horse");
  CHECK(SecretStore::Get("token", "none") == "none");

  for (const auto& file : fs::directory_iterator(Folders::Writable)) {
    CAPTURE(file.path());
    CHECK(Content(file).find("horse") == std::string::npos);
    // This goes for every file in the folder, the key included.
    CHECK(file.status().permissions() == (fs::perms::owner_read | fs::perms::owner_write));
  }

  // A damaged file gives way to its copy, which never has what was deleted.
  SecretStore::Set("token", "staple");
  SecretStore::Delete("password");
  // One save has to bring the copy up to date as well: after the file is damaged, the copy gives
  // the new token and no longer has the password.
  SecretStore::Save();
  folder.Restart();
  std::string bytes = Content(Folders::Writable + "/secrets");
  // The damage is done after Restart but before the first Get, which is when the files are read.
  bytes.back() ^= 1;
  std::ofstream(Folders::Writable + "/secrets", std::ios::binary) << bytes;
  CHECK(SecretStore::Get("token") == "staple");
  CHECK_FALSE(SecretStore::Has("password"));
  CHECK(folder.Log.Texts.size() == 1);

  // Without its key nothing is left, but the store goes on.
  fs::remove(Folders::Writable + "/secrets.key");
  folder.Restart();
  CHECK(SecretStore::Get("password") == "");
  SecretStore::Set("password", "new");
  CHECK(SecretStore::Save());
  folder.Restart();
  CHECK(SecretStore::Get("password") == "new");
}

TEST_CASE("start-up options are fields by name") {
  const auto read = [](std::vector<std::string> words) {
    std::vector<char*> pointers;
    // Read takes pointers as main gets them. They point into words, which lives until the call has
    // returned.
    for (std::string& word : words) pointers.push_back(word.data());
    return Options::Read(pointers);
  };
  // A switch like --headless may stand without a value, while --network takes one here. Platform
  // isn't given and shows its default.
  const Options options = read({"--writable", "/a b", "--headless", "--seconds", "2.5", "--network", "false"});
  CHECK(options.Writable == "/a b");
  CHECK(options.Headless);
  CHECK(options.Seconds == 2.5);
  CHECK(options.Network == false);
  CHECK(options.Platform == "Windows");
  // An unknown name, a name without its value, and a value that is no bool.
  for (const auto& wrong : {std::vector<std::string>{"--writeable", "/a"}, {"--writable"}, {"--network", "maybe"}}) {
    CAPTURE(wrong[0]);
    CHECK_THROWS_AS(read(wrong), ArgumentError);
  }
}
