#include "app/update/AppUpdateMgr.h"

#include "app/content/ABManager.h"
#include "app/content/About.h"
#include "app/content/AssetBundleManifest.h"
#include "app/content/GameConfig.h"
#include "app/content/StreamingAssetsManifest.h"
#include "app/update/AppUpdateSettings.h"
#include "app/update/BinaryPatch.h"
#include "app/update/Installation.h"
#include "app/update/UDownloader.h"
#include "app/update/ZipUtils.h"
#include "core/Identifys.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Threads.h"
#include "engine/net/WebRequest.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "platform/Utility.h"

namespace fs = std::filesystem;

namespace GameFramework {

bool AppUpdateMgr::IsFirstLaunchApp = false;
std::string AppUpdateMgr::OldVersion;
int AppUpdateMgr::OldVersionCode = -1;
Event<> AppUpdateMgr::OnSyncAssetFailed;

// The build of the shipped content that was copied last: developers change it without a new version of the program.
static constexpr const char* kShippedBuild = "StreamingAssetsBuild";

/// Runs `work` for the numbers below `count`, beside the main thread and each other. The first error arrives here, when
/// all are done.
static Routine Beside(int count, std::function<void(int)> work) {
  struct Jobs {
    std::function<void(int)> Work;
    std::atomic<int> Next = 0;
    std::mutex Lock;
    std::exception_ptr Failure;
  };
  const auto jobs = std::make_shared<Jobs>();
  jobs->Work = std::move(work);
  const auto run = [jobs, count] {
    for (int i; (i = jobs->Next++) < count;) {
      try {
        jobs->Work(i);
      } catch (...) {
        const std::lock_guard guard(jobs->Lock);
        if (!jobs->Failure) jobs->Failure = std::current_exception();
      }
    }
  };
  std::vector<std::shared_future<void>> threads;
  const int cores = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
  for (int i = 0; i < std::min(count, cores); i++) threads.push_back(StartWorker("content", run));
  co_await Until([threads] {
    return std::ranges::all_of(threads, [](const auto& ended) {
      return ended.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
  });
  if (jobs->Failure) std::rethrow_exception(jobs->Failure);
}

static void DeleteKey(const char* key) {
  StoredSettings::Delete(key);
  StoredSettings::Save();
}
void AppUpdateMgr::DeleteStreamingAssetsSyncedKey() { DeleteKey(StreamingAssetsSyncedKey); }
void AppUpdateMgr::DeleteStreamingAssetsUncompressedKey() { DeleteKey(StreamingAssetsUncompressedKey); }
void AppUpdateMgr::DeleteAssetsUpdateCheckPostDataKey() { DeleteKey(AssetsUpdateCheckPostDataKey); }

void AppUpdateMgr::Show(const std::string& text) const {
  if (ShowLog) Log::Info(text);
}

void AppUpdateMgr::Awake() {
  const auto about = Resources::Load<About>("About");
  if (about && about->VersionCode != StoredSettings::Get(VersionCodeKey, 0)) {
    IsFirstLaunchApp = true;
    StoredSettings::Set(StreamingAssetsSyncedKey, 0);
    StoredSettings::Set(StreamingAssetsUncompressedKey, 0);
    StoredSettings::Set(VersionCodeKey, about->VersionCode);

    if (StoredSettings::Has(AboutKey)) {  // "5.0.3(503)"
      const std::string old = StoredSettings::Get(AboutKey, "");
      const size_t from = old.find_first_not_of("()", 5), to = old.find_last_not_of("()");
      const auto code = from < old.size() ? ParseNumber<int>(old.substr(from, to + 1 - from)) : std::nullopt;
      if (!code) Log::Error("The version that ran before can't be read: \"" + old + "\"");
      OldVersion = code ? old.substr(0, 5) : "";
      OldVersionCode = code.value_or(-1);
    }
    StoredSettings::Set(AboutKey, GameConfig::Version() + "(" + std::to_string(about->VersionCode) + ")");
    StoredSettings::Delete(AssetsUpdateCheckPostDataKey);
    StoredSettings::Save();
  }
  Log::Info(Format("IsFirstLaunchApp : {0}", IsFirstLaunchApp));
}

void AppUpdateMgr::OnDestroy() { _downloaders.clear(); }

// ---------------------------------------------------------------- content that came with the program

static std::string ShippedBuild() {
  return FileHashUtils::MD5File(Folders::Shipped + "/" + Folders::Platform + "/" + Folders::Platform);
}

static std::vector<std::string> ShippedPaths() {
  const auto manifest = Resources::Load<StreamingAssetsManifest>("StreamingAssetsManifest");
  return manifest ? manifest->Paths : std::vector<std::string>();
}

// ---- content that was updated proves itself

static constexpr const char *kUpdated = "ContentUpdated", *kStarts = "ContentStarts", *kRefused = "ContentRefused";

static std::string InstalledManifest() { return Folders::Writable + "/" + Folders::Platform + "/" + Folders::Platform; }

/// Its files may all be whole, and yet lead nowhere. After some starts that have not reached the hangar the shipped
/// content comes back, and the same update is not taken again.
static bool MayWork() {
  constexpr int kMost = 3;
  if (!StoredSettings::Get(kUpdated, 0)) return true;
  const int starts = StoredSettings::Get(kStarts, 0) + 1;
  StoredSettings::Set(kStarts, starts);
  if (starts > kMost) StoredSettings::Set(kRefused, FileHashUtils::SHA1File(InstalledManifest()));
  StoredSettings::Save();
  if (starts > kMost) Log::Error("The updated content has never led to the hangar: the shipped one comes back.");
  return starts <= kMost;
}
void AppUpdateMgr::ContentWorks() {
  if (StoredSettings::Get(kStarts, 0) == 0) return;
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
}

/// What is staged has to fit to the rest: the manifest lists all that the program came with, and each bundle is the
/// very one that it means.
static void CheckStaged(const std::string& staged) {
  const auto find = [&](const std::string& path) {
    const std::string file = staged + "/" + Installation::KeyOf(path);
    return fs::exists(file) ? file : Folders::Writable + "/" + path;
  };
  const std::string platform = Folders::Platform + "/", file = find(platform + Folders::Platform);
  if (FileHashUtils::SHA1File(file) == StoredSettings::Get(kRefused, ""))
    throw FormatError("It has not worked before.");
  AssetBundleManifest manifest;
  manifest.FromJson(ReadFile(file));
  if (manifest.Builds.empty()) throw FormatError("The new content is empty.");
  for (const auto& bundle : manifest.Builds) {
    const std::string digest = FileHashUtils::SHA1File(find(platform + bundle.AssetBundleName));
    if (digest != bundle.Sha1)
      throw FormatError("\"" + bundle.AssetBundleName + "\" is not the one that the manifest means.");
  }
}

Routine AppUpdateMgr::SyncAssetManifest() {
  bool whole = MayWork() && StoredSettings::Get(StreamingAssetsSyncedKey, 0) != 0 &&
               StoredSettings::Get(kShippedBuild, ShippedBuild()) == ShippedBuild();
  if (whole) {
    try {
      co_await Beside(1, [](int) { Installation::Finish(); });
    } catch (const std::exception& error) {
      Log::Exception(error, "An update that was begun can't be installed");
      whole = false;
    }
  }
  if (!whole || !CheckAssetIntegrity()) co_await CopyShippedAssets();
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
  fs::remove(Folders::Writable + "/CompressedAssets");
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
        fs::copy_file(Folders::Shipped + "/" + path, target, fs::copy_options::overwrite_existing);
      }
    });
  } catch (const std::exception& error) {
    Log::Exception(error, "The shipped content can't be copied");
    copied = false;
  }
  if (!copied) co_await SyncFailed();

  for (const char* key : {StreamingAssetsUncompressedKey, AssetsUpdateCheckPostDataKey, kUpdated, kStarts}) {
    StoredSettings::Delete(key);
  }
  StoredSettings::Set(StreamingAssetsSyncedKey, 1);
  StoredSettings::Set(kShippedBuild, ShippedBuild());
  StoredSettings::Save();
}

Routine AppUpdateMgr::SyncFailed() {
  OnSyncAssetFailed();
  co_await Until([] { return false; });
}

Routine AppUpdateMgr::UncompressAssets() {
  if (StoredSettings::Get(StreamingAssetsUncompressedKey, 0) != 0) co_return;
  Show("UncompressAssets");
  std::vector<std::string> packs;
  std::error_code noFolder;
  for (const auto& file : fs::recursive_directory_iterator(Folders::Writable, noFolder)) {
    if (file.is_regular_file() && file.path().filename().string().starts_with("Compressed")) {
      packs.push_back(file.path());
    }
  }
  bool unpacked = true;
  try {
    co_await Beside(static_cast<int>(packs.size()), [packs](int i) {
      const bool textures = packs[i].ends_with("Textures");
      ZipUtils::DecomparessFile(packs[i], Folders::Writable + (textures ? "/Textures" : ""));
    });
  } catch (const std::exception& error) {
    Log::Exception(error);
    unpacked = false;
  }
  if (!unpacked) {
    // The next start copies the packs again.
    StoredSettings::Set(StreamingAssetsSyncedKey, 0);
    StoredSettings::Save();
    // During an update nobody listens: the game goes on with what there is.
    if (!OnSyncAssetFailed.Empty()) co_await SyncFailed();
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

Routine AppUpdateMgr::LoadAssetbundle() {
  static bool copiedAgain = false;
  Show("LoadAssetbundle");
  co_await LoadBundles();
  if (!ABManager::IsWhole() && !std::exchange(copiedAgain, true)) {  // once a start
    co_await ABManager::Unload();
    co_await CopyShippedAssets();
    co_await UncompressAssets();
    co_await LoadBundles();
  }
  if (!ABManager::IsWhole() && !OnContentDamaged.Empty()) {
    OnContentDamaged();
    co_await Until([] { return false; });
  }
  OnAllBundleLoaded();
}

// ---------------------------------------------------------------- what servers offer

const AppUpdateSettings& AppUpdateMgr::Settings() {
  if (!_appUpdateSettings && SettingsLoader) _appUpdateSettings = SettingsLoader("AppUpdateSettings");
  if (!_appUpdateSettings) throw NullReference("_appUpdateSettings not Loaded");
  return *_appUpdateSettings;
}

Ref<WebRequest> AppUpdateMgr::Post(const std::string& check, const std::string& url, const std::string& body) {
  const AppUpdateSettings& settings = Settings();
  const auto request = Common::Utility::PostJson(settings.Address(url), body);
  if (!WebRequest::IsSafe(request->Url)) throw ArgumentError("\"" + request->Url + "\" is no https address.");
  request->Timeout = static_cast<float>(settings.Timeout);
  Show(check + " " + request->Url + "\n" + body);
  return request->Send();
}

Ref<WebRequest> AppUpdateMgr::Post(const std::string& check, const std::string& url, Dictionary body) {
  return Post(check, url, Json::Write(std::move(body)));
}

/// Empty when there is none.
std::string AppUpdateMgr::Answer(const std::string& check, const WebRequest& request) {
  const bool failed = !request.ErrorText.empty();
  const std::string& text = failed ? request.ErrorText : request.Bytes;
  if (ShowLog) Log::Write(failed ? LogType::Error : LogType::Log, check + "\n" + text);
  return failed ? "" : text;
}

using Digests = std::map<std::string, std::string>;  // by key

/// Those of the bundles, as the installed manifest tells them; none when it can't be read.
static Digests ListedFiles() {
  Digests listed;
  try {
    AssetBundleManifest manifest;
    manifest.FromJson(ReadFile(Folders::Writable + "/" + Folders::Platform + "/" + Folders::Platform));
    for (const auto& bundle : manifest.Builds) {
      listed[Installation::KeyOf(Folders::Platform + "/" + bundle.AssetBundleName)] = bundle.Sha1;
    }
  } catch (const std::exception& error) {
    Log::Exception(error, "The manifest of the bundles");
  }
  return listed;
}

/// The digests of all that is installed, by key. Of bundles it is the manifest's, which saves reading them.
Routine AppUpdateMgr::FindInstalledFiles(std::shared_ptr<Dictionary> fileMaps) {
  const auto found = std::make_shared<Digests>();
  co_await Beside(1, [found, unlike = _unlikeManifest](int) {
    const std::string root = Folders::Writable + "/", platform = root + Folders::Platform;
    for (const char* pack : {"CompressedAssets", "CompressedTextures"}) {
      if (fs::exists(root + pack)) (*found)[pack] = FileHashUtils::SHA1File(root + pack);
    }
    if (!fs::exists(platform)) return;

    const Digests listed = ListedFiles();
    for (const auto& file : fs::recursive_directory_iterator(platform)) {
      if (!file.is_regular_file() || file.path().filename().string().starts_with(".")) continue;
      const std::string key = Installation::KeyOf(file.path().string().substr(root.size()));
      const auto known = listed.find(key);
      const bool trusted = known != listed.end() && !unlike.contains(key);
      (*found)[key] = trusted ? known->second : FileHashUtils::SHA1File(file.path());
    }
  });
  for (const auto& [key, digest] : *found) fileMaps->Add(key, digest);
}

static int ContentVersion() {
  return ABManager::AssetBundleManifest ? ABManager::AssetBundleManifest->VersionCode : std::numeric_limits<int>::max();
}

Routine AppUpdateMgr::CheckVersionAndAssetUpdate() {
  std::string reason;
  try {
    co_await AskForUpdates();
  } catch (const std::exception& error) {
    reason = error.what();
  }
  if (!reason.empty()) co_await UpdateFailed(reason);
}

Routine AppUpdateMgr::AskForUpdates() {
  constexpr const char* kCheck = "CheckVersionAndAssetUpdate";
  const auto fileMaps = std::make_shared<Dictionary>();
  co_await FindInstalledFiles(fileMaps);
  const auto request = Post(kCheck, Settings().VersionAndAssetUpdate,
                            {{"app", GameConfig::GameSymbol()},
                             {"channel", GameConfig::ChannelId()},
                             {"platform", GameConfig::Platform()},
                             {"deviceId", Identifys::DeviceId()},
                             {"version", GameConfig::Version()},
                             {"versionCode", ContentVersion()},
                             {"OS", Common::Utility::GetPlatformName()},
                             {"fileMaps", fileMaps}});
  co_await request;
  const std::string reply = Answer(kCheck, *request);
  co_await DemandUpgrade(reply);
  co_await OfferAssets(reply);
  co_await DownloadAssets();
}

Routine AppUpdateMgr::CheckAssetUpdate() {
  constexpr const char* kCheck = "CheckAssetUpdate";
  std::string body = StoredSettings::Get(AssetsUpdateCheckPostDataKey, "");
  if (body.empty()) {
    const auto fileMaps = std::make_shared<Dictionary>();
    co_await FindInstalledFiles(fileMaps);
    body = Json::Write(Dictionary{{"app", GameConfig::GameSymbol()},
                                  {"version", GameConfig::Version()},
                                  {"deviceId", Identifys::DeviceId()},
                                  {"platform", Common::Utility::GetPlatformName()},
                                  {"OS", Common::Utility::GetPlatformName()},
                                  {"channel", GameConfig::ChannelId()},
                                  {"versionCode", ContentVersion()},
                                  {"fileMaps", fileMaps}});
    StoredSettings::Set(AssetsUpdateCheckPostDataKey, body);
    StoredSettings::Save();
  }
  const auto request = Post(kCheck, Settings().AssetUpdate, body);
  co_await request;
  co_await OfferAssets(Answer(kCheck, *request));
  co_await DownloadAssets();
}

Routine AppUpdateMgr::CheckVersionUpdate() {
  constexpr const char* kCheck = "CheckVersionUpdate";
  const auto request = Post(kCheck, Settings().VersionUpdate,
                            {{"version", GameConfig::Version()},
                             {"channel", GameConfig::ChannelId()},
                             {"platform", GameConfig::Platform()},
                             {"app", GameConfig::GameSymbol()},
                             {"deviceId", Identifys::DeviceId()}});
  co_await request;
  co_await DemandUpgrade(Answer(kCheck, *request));
}

Routine AppUpdateMgr::CheckAppState() {
  constexpr const char* kCheck = "CheckAppState";
  const auto request =
      Post(kCheck, Settings().AppState, {{"region", GameConfig::Region()}, {"app", GameConfig::GameSymbol()}});
  co_await request;
  const Value state = Json::Parse(Answer(kCheck, *request));
  if (state["Available"].To(true)) co_return;
  OnAppUnavailable(state["Reason"].Text());
  co_await Until([] { return false; });
}

Routine AppUpdateMgr::DemandUpgrade(std::string reply) {
  const Value info = Json::Parse(reply);
  if (!info["Upgrade"].To(false)) co_return;
  const std::string url = info["Url"].Text();
  // Servers don't lead the browser to files of this machine, or to other programs on it.
  const bool isWebPage = url.starts_with("https://") || url.starts_with("http://");
  OnAppVersionUpdate(isWebPage ? url : "");
  co_await Until([] { return false; });
}

static std::vector<AssetUpdate> ReadDownloadList(const Value& list) {
  std::vector<AssetUpdate> files;
  for (const auto& [key, entry] : list.Entries()) {
    if (!Installation::IsKey(key.Text)) {
      Log::Error("The server's file \"" + key.Text + "\" is left out: it would lie outside of the content.");
      continue;
    }
    const auto* size = entry["size"].Peek<int64_t>();
    files.push_back({key.Text, entry["url"].Text(), entry["md5"].Text(), size ? *size : -1, entry["patch"].To(false),
                     entry["newSha1"].Text()});
    const AssetUpdate& file = files.back();
    if (!WebRequest::IsSafe(file.Url) || file.Md5.empty() || file.Size < 0 || (file.Patch && file.NewSha1.empty())) {
      throw FormatError("The server's entry for \"" + file.Key + "\" can't be used.");
    }
  }
  return files;
}

Routine AppUpdateMgr::OfferAssets(std::string reply) {
  struct Offer {
    std::vector<AssetUpdate> Files;
    int64_t Size = 0;
  };
  const auto offer = std::make_shared<Offer>();
  try {
    const Value members = Json::Parse(reply);
    offer->Files = ReadDownloadList(members["downloadList"]);
    offer->Size = members["totalSize"].To<int64_t>(0);
  } catch (const std::exception& error) {
    // Part of an update would be worse than none.
    Log::Exception(error);
    co_return;
  }
  if (offer->Files.empty()) co_return;
  co_await Beside(1, [offer](int) { PreProcessDownloadList(offer->Files, offer->Size); });

  // With nothing left to load, the player has agreed in an earlier launch.
  if (offer->Size > 0) {
    DecidToDownloadAssetUpdate = false;
    OnAssetUpdate(UDownloader::GetShownSize(static_cast<float>(offer->Size)));
    co_await Until([this] { return DecidToDownloadAssetUpdate; });
  }
  _downloadList = offer->Files;
}

// ---------------------------------------------------------------- downloads

/// A path stays as it is.
static std::string CachePath(const std::string& key) { return key.starts_with('/') ? key : Folders::Cache + "/" + key; }

static bool SameDigest(const std::string& a, const std::string& b) {
  const auto toUpper = [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c; };
  return std::ranges::equal(a, b, {}, toUpper, toUpper);
}

void AppUpdateMgr::PreProcessDownloadList(std::vector<AssetUpdate>& downloadList, int64_t& downloadSize) {
  for (AssetUpdate& file : downloadList) {
    if (!SameDigest(FileHashUtils::MD5File(CachePath(file.Key)), file.Md5)) continue;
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
  for (const AssetUpdate& file : files) {
    if (file.Url.empty()) continue;
    _totalDownloadCount++;
    _transfers[file.Url] = {.Md5 = file.Md5, .Total = file.Size};
    DownloadAsset(file.Url, file.Key);
  }
  co_await ExecDownload();
  if (!_givenUp.empty()) {
    co_await UpdateFailed(_givenUp);
    co_return;
  }
  OnDownloadCompleted();
  co_await Install(files);
}

Routine AppUpdateMgr::ExecDownload() {
  while (_totalDownloadCount > 0 && _givenUp.empty()) {
    // A copy: who fails is replaced in the list.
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
  // By its file: servers may have several files at one address.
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
    if (SameDigest(*md5, _transfers[url].Md5)) {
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
  } else {
    _attempts.push_back(Run(TryAgain(url, savePath, reason, (*downloader)->ReceivedBytes() == 0)));
  }
}

/// After a pause that grows with the attempts in vain. One that has brought a part of the file is none of them: on a
/// bad network a big file may need many.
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
  if (SameDigest(made, file.NewSha1)) return;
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

Routine AppUpdateMgr::Install(std::vector<AssetUpdate> files) {
  fs::remove_all(StagingFolder());
  fs::create_directories(StagingFolder());
  // Patches come first: should one fail, the other downloads still lie where the next check finds them.
  const auto failed = std::make_shared<std::vector<std::string>>();
  co_await Patch(files, failed);
  if (!failed->empty()) {
    Log::Error("Diff Patch Has Some Failed CheckAssetUpdate Again");
    // From now on the server is told what these files really are, and sends them whole.
    const size_t known = _unlikeManifest.size();
    _unlikeManifest.insert(failed->begin(), failed->end());
    if (_unlikeManifest.size() > known) {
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
      Installation::Begin(StagingFolder());
      Installation::Finish();
    });
  } catch (const std::exception& error) {
    reason = error.what();
  }
  if (!reason.empty()) {
    // The next check finds there what is whole.
    std::error_code gone;
    for (const AssetUpdate& file : files) {
      if (!file.Patch) fs::rename(StagingFolder() + "/" + file.Key, CachePath(file.Key), gone);
    }
    co_await UpdateFailed(reason);
    co_return;
  }
  _unlikeManifest.clear();
  StoredSettings::Set(kUpdated, 1);
  StoredSettings::Set(kStarts, 0);
  StoredSettings::Save();
  co_await UncompressAssets();
  OnProcessAssetCompleted();
  co_await ABManager::Unload();
  co_await LoadAssetbundle();
}

Routine AppUpdateMgr::UpdateFailed(std::string reason) {
  Log::Error("The content stays as it is: " + reason);
  if (OnAssetUpdateFailed.Empty()) co_return;
  const auto answered = std::make_shared<bool>(false);
  OnAssetUpdateFailed(reason, [answered] { *answered = true; });
  co_await Until([answered] { return *answered; });
}

}  // namespace GameFramework
