/*
 * Installs the files as one enciphered bundle with its manifest, in a folder under the writable
 * one, and steps frames until the ABManager has loaded them. The destructor unloads the bundles
 * before it deletes that folder.
 */
#include "tests/bench/InstalledTables.h"

#include "core/content/ABManager.h"
#include "engine/asset/Des.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Frame.h"

using GameFramework::ABManager;

InstalledTables::InstalledTables(const std::vector<Archive::Content>& files) : _folder(Folders::Writable + "/tables") {
  const std::string bundle = "encrypted/configfile";
  AssetBundleManifest manifest;
  manifest.Builds.push_back({bundle, {}, "", ""});
  ReplaceFile(_folder / "Android/encrypted/configfile", Des::Encipher(Archive::Make(files, bundle), "key"));
  ReplaceFile(_folder / "Android/Android", manifest.ToJson());
  Folders::Writable = _folder;
  // It has to be the key that enciphered the bundle above.
  ABManager::InitializeEncryption("key");
  ABManager::Initialize("Android");
  const auto task = Task::Run(ABManager::LoadAllAssetbundles());
  while (!task->Done) Frame::Step();
}

InstalledTables::~InstalledTables() {
  ABManager::Unload();
  std::filesystem::remove_all(_folder);
}
