#include "tests/ContentFolder.h"

#include <unistd.h>

#include <fstream>

#include "core/content/ABManager.h"
#include "engine/object/Frame.h"
#include "tools/pack/Packer.h"

namespace fs = std::filesystem;

ContentFolder::ContentFolder() : root(fs::temp_directory_path() / ("content" + std::to_string(getpid()))) {
  Write("keys.json", R"({"AssetBundle": "TestKey"})");
  Write("resources/Text.txt", "");
}

ContentFolder::~ContentFolder() {
  GameFramework::ABManager::Unload();
  fs::remove_all(root);
}

void ContentFolder::Write(const std::string& path, std::string_view text) const {
  const fs::path file = root / "content" / path;
  fs::create_directories(file.parent_path());
  std::ofstream(file, std::ios::binary) << text;
}

std::vector<std::string> ContentFolder::Pack() const {
  return PackContent(root / "content", root / "shipped", "Android");
}

std::string ContentFolder::Shipped(const std::string& path) const {
  std::ifstream file(root / "shipped" / path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

void ContentFolder::Load() const {
  using GameFramework::ABManager;
  Folders::Writable = root / "shipped";
  ABManager::InitializeEncryption("TestKey");
  ABManager::Initialize("Android");
  const auto task = Task::Run(ABManager::LoadAllAssetbundles());
  for (int i = 0; i < 100 && !task->Done; i++) Frame::Step();
}
