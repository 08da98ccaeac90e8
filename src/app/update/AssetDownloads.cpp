// The part of AppUpdateMgr that downloads and installs what servers offer.
#include "app/update/AppUpdateMgr.h"
#include "app/update/BinaryPatch.h"
#include "app/update/ContentTrial.h"
#include "app/update/Installation.h"
#include "app/update/UDownloader.h"
#include "app/update/ZipUtils.h"
#include "core/content/ABManager.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/StoredFile.h"
#include "engine/net/Threads.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"

namespace fs = std::filesystem;

namespace GameFramework {

/// Where a download lies. A key that is a path already stays as it is.
static std::string CachePath(const std::string& key) { return key.starts_with('/') ? key : Folders::Cache + "/" + key; }

void AppUpdateMgr::PreProcessDownloadList(std::vector<AssetUpdate>& downloadList, int64_t& downloadSize) {
  for (AssetUpdate& file : downloadList) {
    if (!EqualsAnyCase(FileHashUtils::MD5File(CachePath(file.Key)), file.Md5)) continue;
    file.Url.clear();
    downloadSize -= file.Size;
  }
}

Routine AppUpdateMgr::DownloadAssets() {
  const auto files = std::exchange(_downloadList, {});
  if (files.empty()) co_return;
  DeleteAssetsUpdateCheckPostDataKey();
  _transfers.clear();
  _totalDownloadCount = 0;
  _givenUp.clear();
  _cantWrite = false;
  for (const AssetUpdate& file : files) {
    if (file.Url.empty()) continue;
    _totalDownloadCount++;
    _transfers[file.Url] = {.Md5 = file.Md5, .Total = file.Size};
    DownloadAsset(file.Url, file.Key);
  }
  co_await ExecDownload();
  if (!_givenUp.empty()) {
    if (_cantWrite) {  // on a full disk the player's settings need the room
      std::error_code ignored;
      for (const AssetUpdate& file : files) fs::remove(CachePath(file.Key), ignored);
    }
    co_await UpdateFailed(_givenUp);
    co_return;
  }
  OnDownloadCompleted();
  co_await Install(files);
}

Routine AppUpdateMgr::ExecDownload() {
  while (_totalDownloadCount > 0 && _givenUp.empty()) {
    // Over a copy: a downloader that fails is replaced in the list.
    for (const auto& downloader : std::vector(_downloaders)) downloader->Update();
    co_await NextFrame;
  }
  for (const auto& attempt : std::exchange(_attempts, {})) attempt->Stop();
  _downloaders.clear();
}

void AppUpdateMgr::DownloadAsset(const std::string& url, const std::string& path) {
  Show("DownloadAsset : " + url + "\n" + path);
  const auto downloader = New<UDownloader>();
  downloader->OnDownloadCompleted += {this, &AppUpdateMgr::DownloadCompleted};
  downloader->OnDownloadProgress += {this, &AppUpdateMgr::DownloadProgress};
  downloader->OnDownloadFailed += {this, &AppUpdateMgr::DownloadFailed};
  if (const auto transfer = _transfers.find(url); transfer != _transfers.end()) {
    downloader->MostBytes = transfer->second.Total;
  }
  downloader->DownloadAsync(url, CachePath(path), false);
  _downloaders.push_back(downloader);
}

void AppUpdateMgr::ReDownloadAsset(const std::string& url, const std::string& path) {
  // The old downloader is found by its file: servers may have several files at one address.
  std::erase_if(_downloaders, [&](const auto& downloader) { return downloader->SavePath() == CachePath(path); });
  DownloadAsset(url, path);
}

void AppUpdateMgr::DownloadCompleted(std::string url, std::string savePath, float) {
  // Its last bytes, or all of a small file, have come since the last notice.
  const Transfer& transfer = _transfers[url];
  DownloadProgress(url, transfer.Total, transfer.Total, transfer.Speed);
  _attempts.push_back(Run(Verify(url, savePath)));
}

Routine AppUpdateMgr::Verify(std::string url, std::string savePath) {
  const auto md5 = std::make_shared<std::string>();
  std::string reason = "file corrupted ";
  try {
    co_await Beside(1, [md5, savePath](int) { *md5 = FileHashUtils::MD5File(savePath); });
    if (EqualsAnyCase(*md5, _transfers[url].Md5)) {
      _totalDownloadCount--;
      co_return;
    }
    fs::remove(savePath);
  } catch (const std::exception& error) {
    reason = error.what();
  }
  co_await TryAgain(url, savePath, reason, true);
}

void AppUpdateMgr::DownloadFailed(std::string url, std::string savePath, std::string reason) {
  const auto downloader = std::ranges::find(_downloaders, savePath, [](const auto& one) { return one->SavePath(); });
  if ((*downloader)->CantWrite()) {
    _givenUp = reason;
    _cantWrite = true;
  } else {
    _attempts.push_back(Run(TryAgain(url, savePath, reason, (*downloader)->ReceivedBytes() == 0)));
  }
}

/// Downloads a file again, after a pause that grows with the attempts in vain. An attempt that has brought a part of
/// the file is not in vain: on a bad network a big file may need many.
Routine AppUpdateMgr::TryAgain(std::string url, std::string savePath, std::string reason, bool wasted) {
  constexpr int kMost = 8;
  Log::Error(reason + "\n" + url + "\n" + savePath);
  int& failures = _transfers[url].Failures;
  failures += wasted;
  if (failures == kMost) {
    _givenUp = reason;
    co_return;
  }
  co_await RealSeconds(std::min(std::exp2(static_cast<float>(failures - 1)), 20.f));
  ReDownloadAsset(url, savePath);
}

void AppUpdateMgr::DownloadProgress(std::string url, int64_t receiveSize, int64_t totalSize, float speed) {
  Transfer& transfer = _transfers[url];
  // By what is left: a transfer that goes on with a file counts from 0 again.
  transfer.Received = std::max<int64_t>(transfer.Total - (totalSize - receiveSize), 0);
  transfer.Speed = speed;
  OnDownloadProgress(static_cast<float>(ReceiveSize()) / static_cast<float>(std::max<int64_t>(TotalSize(), 1)),
                     UDownloader::GetShownSize(static_cast<float>(ReceiveSize())),
                     UDownloader::GetShownSize(static_cast<float>(TotalSize())),
                     UDownloader::GetShownSize(DownloadSpeed()) + "/s");
}

template <class T, class Map, class Member>
static T Sum(const Map& transfers, Member member) {
  T sum = 0;
  for (const auto& [url, transfer] : transfers) sum += transfer.*member;
  return sum;
}
int64_t AppUpdateMgr::TotalSize() const { return Sum<int64_t>(_transfers, &Transfer::Total); }
int64_t AppUpdateMgr::ReceiveSize() const { return Sum<int64_t>(_transfers, &Transfer::Received); }
float AppUpdateMgr::DownloadSpeed() const { return Sum<float>(_transfers, &Transfer::Speed); }

// ---------------------------------------------------------------- installation

static std::string StagingFolder() { return CachePath("Output"); }

static void PatchFile(const AssetUpdate& file) {
  const std::string oldFile = Installation::PathOf(file.Key), newFile = StagingFolder() + "/" + file.Key;
  const std::string patch = CachePath(file.Key);
  ApplyPatch(oldFile, newFile, patch);
  const std::string made = FileHashUtils::SHA1File(newFile);
  if (EqualsAnyCase(made, file.NewSha1)) return;
  throw FileError(
      Format("pathed result dont match the orginal, patchedSha1 : {0}, newSha1 : {1}, oldSha1 : {2}, sourceSha1: {3}",
             made, file.NewSha1, FileHashUtils::SHA1File(oldFile), FileHashUtils::SHA1File(patch)));
}

/// Gives the keys of the files that don't fit their patches.
Routine AppUpdateMgr::Patch(std::vector<AssetUpdate> files, std::shared_ptr<std::vector<std::string>> failed) {
  std::erase_if(files, [](const AssetUpdate& file) { return !file.Patch; });
  const auto lock = std::make_shared<std::mutex>();
  co_await Beside(static_cast<int>(files.size()), [=](int i) {
    try {
      PatchFile(files[i]);
    } catch (const std::exception& error) {
      Log::Exception(error);
      const std::lock_guard guard(*lock);
      failed->push_back(files[i].Key);
    }
    fs::remove(CachePath(files[i].Key));
  });
}

/// What is staged has to fit to the rest: each bundle is the very one that the manifest means. And packs can be
/// unpacked, or each later start would fail at them.
static void CheckStaged(const std::string& staged) {
  const auto find = [&](const std::string& path) {
    const std::string file = staged + "/" + Installation::KeyOf(path);
    return fs::exists(file) ? file : Folders::Writable + "/" + path;
  };
  const std::string platform = Folders::Platform + "/";
  AssetBundleManifest manifest;
  manifest.FromJson(ReadFile(find(platform + Folders::Platform)));
  if (manifest.Builds.empty()) throw FormatError("The new content is empty.");
  for (const auto& bundle : manifest.Builds) {
    const std::string digest = FileHashUtils::SHA1File(find(platform + bundle.AssetBundleName));
    if (!EqualsAnyCase(digest, bundle.Sha1))
      throw FormatError("\"" + bundle.AssetBundleName + "\" is not the one that the manifest means.");
  }
  for (const char* pack : Installation::Packs) {
    const std::string file = staged + "/" + pack, tried = staged + "/unpacked";
    if (!fs::exists(file)) continue;
    try {
      ZipUtils::DecomparessFile(file, tried);
    } catch (const std::exception& error) {
      Log::Exception(error);
      throw FormatError("\"" + std::string(pack) + "\" can't be unpacked.");
    }
    fs::remove_all(tried);
  }
}

Routine AppUpdateMgr::Install(std::vector<AssetUpdate> files) {
  fs::remove_all(StagingFolder());
  fs::create_directories(StagingFolder());
  // Patches come first: should one fail, the other downloads still lie where the next check finds them.
  const auto failed = std::make_shared<std::vector<std::string>>();
  co_await Patch(files, failed);
  if (!failed->empty()) {
    Log::Error("Diff Patch Has Some Failed CheckAssetUpdate Again");
    fs::remove_all(StagingFolder());  // the disk may be full
    // The server is no longer told of these files, and sends them whole.
    const size_t known = _unpatchable.size();
    _unpatchable.insert(failed->begin(), failed->end());
    if (_unpatchable.size() > known) {
      co_await CheckAssetUpdate();
    } else {
      co_await UpdateFailed("The patches don't fit.");
    }
    co_return;
  }

  const bool packs = std::ranges::any_of(files, [](const auto& file) { return file.Key.starts_with("Compressed"); });
  if (packs) DeleteStreamingAssetsUncompressedKey();
  std::string reason;
  try {
    co_await Beside(1, [files](int) {
      for (const AssetUpdate& file : files) {
        if (!file.Patch) fs::rename(CachePath(file.Key), StagingFolder() + "/" + file.Key);
      }
      CheckStaged(StagingFolder());
    });
    ContentTrial::Begin();  // first: if the client is killed now, the next start installs it
    co_await Beside(1, [](int) {
      Installation::Begin(StagingFolder());
      Installation::Finish();
    });
  } catch (const std::exception& error) {
    reason = error.what();
  }
  if (!reason.empty()) {
    // The next check finds the whole downloads in the cache folder.
    std::error_code gone;
    for (const AssetUpdate& file : files) {
      if (!file.Patch) fs::rename(StagingFolder() + "/" + file.Key, CachePath(file.Key), gone);
    }
    fs::remove_all(StagingFolder(), gone);
    co_await UpdateFailed(reason);
    co_return;
  }
  _unpatchable.clear();
  ContentTrial::GoOn();  // the new content may end the client as soon as it is loaded
  co_await UncompressAssets();
  OnProcessAssetCompleted();
  co_await ABManager::Unload();
  co_await LoadAssetbundle();
}

}  // namespace GameFramework
