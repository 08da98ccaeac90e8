// The part of AppUpdateMgr that installs and loads the content that came with the program.
#include "app/update/AppUpdateMgr.h"
#include "app/update/ContentTrial.h"
#include "app/update/Installation.h"
#include "app/update/ZipUtils.h"
#include "core/content/ABManager.h"
#include "core/content/StreamingAssetsManifest.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Threads.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

namespace GameFramework {

// The build of the shipped content that was copied last: developers change it without a new version of the program.
static constexpr const char* kShippedBuild = "StreamingAssetsBuild";
static std::string ShippedBuild() {
  return FileHashUtils::MD5File(Folders::Shipped + "/" + Folders::Platform + "/" + Folders::Platform);
}

static std::vector<std::string> ShippedPaths() {
  const auto manifest = Resources::Load<StreamingAssetsManifest>("StreamingAssetsManifest");
  return manifest ? manifest->Paths : std::vector<std::string>();
}

Routine AppUpdateMgr::SyncAssetManifest() {
  bool whole = ContentTrial::Start() && StoredSettings::Get(StreamingAssetsSyncedKey, 0) != 0 &&
               StoredSettings::Get(kShippedBuild, ShippedBuild()) == ShippedBuild();
  if (whole) {
    try {
      const auto mended = std::make_shared<bool>(false);
      co_await Beside(1, [](int) { Installation::Finish(); });
      if (CheckAssetIntegrity()) co_await Beside(1, [mended](int) { *mended = Installation::Mend(); });
      whole = *mended;
    } catch (const std::exception& error) {
      Log::Exception(error, "The installed content can't be used");
      whole = false;
    }
  }
  if (!whole) co_await CopyShippedAssets();
  co_await UncompressAssets();
  co_await LoadAssetbundle();
}

bool AppUpdateMgr::CheckAssetIntegrity() {
  const auto isThere = [](const std::string& path) { return fs::is_regular_file(Folders::Writable + "/" + path); };
  const bool whole = std::ranges::all_of(ShippedPaths(), isThere);
  if (!whole) Log::Warning("资源不完整,重新同步");
  return whole;
}

void AppUpdateMgr::ClearPersistentDataPath() {
  fs::remove_all(Folders::Writable + "/CompressedAssets");  // the disk may have made a folder of it
  fs::remove_all(Folders::Writable + "/" + Folders::Platform);
}

Routine AppUpdateMgr::CopyShippedAssets() {
  Show("SyncAssetManifest");
  // Saved first, so that a copy that is cut short is made anew.
  StoredSettings::Set(StreamingAssetsSyncedKey, 0);
  StoredSettings::Save();
  bool copied = true;
  try {
    const auto paths = ShippedPaths();
    co_await Beside(1, [paths](int) {
      Installation::Forget();
      ClearPersistentDataPath();
      for (const std::string& path : paths) {
        const fs::path target = Folders::Writable + "/" + path;
        fs::create_directories(target.parent_path());
        fs::remove_all(target);
        fs::copy_file(Folders::Shipped + "/" + path, target);
      }
    });
  } catch (const std::exception& error) {
    Log::Exception(error, "The shipped content can't be copied");
    copied = false;
  }
  if (!copied) {
    co_await SyncFailed();
    co_return;
  }
  ContentTrial::End();
  StoredSettings::Delete(StreamingAssetsUncompressedKey);
  StoredSettings::Delete(AssetsUpdateCheckPostDataKey);
  StoredSettings::Set(StreamingAssetsSyncedKey, 1);
  StoredSettings::Set(kShippedBuild, ShippedBuild());
  StoredSettings::Save();
}

/// During an update nobody listens to the event: the game goes on with what there is.
Routine AppUpdateMgr::SyncFailed() {
  if (OnSyncAssetFailed.Empty()) co_return;
  OnSyncAssetFailed();
  co_await Until([] { return false; });
}

/// Archives of the content alone: other folders below the writable one may have downloads under way.
static std::vector<std::string> InstalledPacks() {
  std::vector<std::string> packs;
  const auto add = [&](const fs::directory_entry& file) {
    if (file.is_regular_file() && file.path().filename().string().starts_with("Compressed"))
      packs.push_back(file.path());
  };
  std::error_code noFolder;
  std::ranges::for_each(fs::directory_iterator(Folders::Writable, noFolder), add);
  std::ranges::for_each(fs::recursive_directory_iterator(Folders::Writable + "/" + Folders::Platform, noFolder), add);
  return packs;
}

static void Unpack(const std::string& pack) {
  const std::string folder = pack.ends_with("Textures") ? std::string("/") + Installation::Textures : "";
  try {
    AsInstaller([&] { ZipUtils::DecomparessFile(pack, Folders::Writable + folder); });
  } catch (const std::exception&) {
    fs::remove(pack);  // or each later start would fail at it
    throw;
  }
}

Routine AppUpdateMgr::UncompressAssets() {
  if (StoredSettings::Get(StreamingAssetsUncompressedKey, 0) != 0) co_return;
  Show("UncompressAssets");
  const auto packs = InstalledPacks();
  bool unpacked = true;
  try {
    co_await Beside(static_cast<int>(packs.size()), [packs](int i) { Unpack(packs[i]); });
  } catch (const std::exception& error) {
    Log::Exception(error);
    unpacked = CheckAssetIntegrity();  // a pack that came with an update comes again with the next
  }
  if (!unpacked) {
    // The next start copies the packs again.
    StoredSettings::Set(StreamingAssetsSyncedKey, 0);
    StoredSettings::Save();
    co_await SyncFailed();
    co_return;
  }
  StoredSettings::Set(StreamingAssetsUncompressedKey, 1);
  StoredSettings::Save();
}

static Routine LoadBundles() {
  try {
    ABManager::Initialize();
  } catch (const std::exception& error) {
    Log::Exception(error, "The manifest of the bundles");
  }
  co_await ABManager::LoadAllAssetbundles();
}

bool AppUpdateMgr::IsUsable() const { return ABManager::IsWhole() && (!IsComplete || IsComplete()); }

Routine AppUpdateMgr::LoadAssetbundle() {
  static bool copiedAgain = false;
  Show("LoadAssetbundle");
  co_await LoadBundles();
  if (!IsUsable() && !std::exchange(copiedAgain, true)) {  // once a start
    ContentTrial::Refuse();
    co_await ABManager::Unload();
    co_await CopyShippedAssets();
    co_await UncompressAssets();
    co_await LoadBundles();
  }
  if (!IsUsable() && !OnContentDamaged.Empty()) {
    OnContentDamaged();
    co_await Until([] { return false; });
  }
  OnAllBundleLoaded();
}

}  // namespace GameFramework
