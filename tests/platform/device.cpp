#include <doctest/doctest.h>

#include <thread>

#include "engine/asset/StoredFile.h"
#include "engine/net/Threads.h"
#include "platform/Android.h"
#include "platform/GameplayVideoRecorder.h"
#include "platform/sdk/DesktopDevice.h"
#include "platform/sdk/Gallery.h"
#include "platform/sdk/Recorder.h"
#include "tests/Becomes.h"
#include "tests/core/Fixtures.h"

namespace {

/// Answers each dialog at once, on a thread of its own.
struct Phone : DesktopDevice {
  void ShowDialog(const std::string&, const std::string&, const std::string&, const std::string&, bool,
                  std::function<void(int)> answer) override {
    std::thread([&] { answer(Android::ButtonNegative); }).join();
  }
  Value Preference(const std::string& key) const override { return key == "lives" ? Value("3") : Value(); }
};

}  // namespace

TEST_CASE("the system's dialogs answer on the main thread") {
  const auto before = std::exchange(Device::Inst(), New<Phone>());
  int button = 0;
  Android::ShowDialog("Title", "Message", "Yes", "No", false, [&](int tapped) { button = tapped; });
  CHECK(button == 0);
  DeliverPosted();
  CHECK(button == Android::ButtonNegative);
  CHECK(AndroidPrefs::GetInt("lives", 1) == 3);
  CHECK(AndroidPrefs::GetInt("coins", 1) == 1);
  Device::Inst() = before;
}

TEST_CASE("the video that was just recorded comes into the gallery, under a name that is free") {
  const OwnFolder folder;
  OpenEmptyScene();
  const auto cache = std::exchange(Folders::Cache, Folders::Writable + "/cache");
  SceneObject::Create("recorder")->Add<GameplayVideoRecorder>();
  Frame::Step();

  const auto record = [&](const std::string& file, const char* content, int age) {
    const std::string path = Folders::Cache + "/sessions/" + file;
    ReplaceFile(path, content);
    std::filesystem::last_write_time(path, std::filesystem::file_time_type::clock::now() - std::chrono::hours(age));
  };
  record("b/new.mp4", "new", 1);
  record("a/old.mp4", "old", 9);
  const std::string album = Folders::Writable + "/gallery/DCIM/Camera/RecVideo";
  ReplaceFile(album + "1.mp4", "somebody's own");
  Recorder::Inst()->Stopped();
  REQUIRE(Becomes([&] { return std::filesystem::exists(album + "2.mp4") && ReadFile(album + "2.mp4") == "new"; }));
  CHECK(ReadFile(album + "1.mp4") == "somebody's own");
  Folders::Cache = cache;
}
