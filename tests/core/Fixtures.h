#pragma once
#include <unistd.h>

#include <filesystem>
#include <string>
#include <vector>

#include "engine/asset/Folders.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "engine/type/Log.h"

/// Settings and files of the test's own, instead of the player's.
class OwnFolder {
 public:
  OwnFolder() { std::filesystem::create_directory(Folders::Writable); }
  ~OwnFolder() { std::filesystem::remove_all(std::exchange(Folders::Writable, _usual)); }

 private:
  const std::string _usual =
      std::exchange(Folders::Writable, std::filesystem::temp_directory_path() / ("core-" + std::to_string(getpid())));
};

/// Replaces whatever is there by an empty scene.
inline void OpenEmptyScene() {
  Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
  Scenes::Load("Empty");
  Frame::Step(0);
}
