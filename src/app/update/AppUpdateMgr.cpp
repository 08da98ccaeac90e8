#include "app/update/AppUpdateMgr.h"

#include "app/update/AppUpdateSettings.h"
#include "app/update/ContentTrial.h"
#include "app/update/Installation.h"
#include "app/update/UDownloader.h"
#include "core/Identifys.h"
#include "core/content/ABManager.h"
#include "core/content/About.h"
#include "core/content/AssetBundleManifest.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Network.h"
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

// ---------------------------------------------------------------- what servers offer

const AppUpdateSettings& AppUpdateMgr::Settings() {
  if (!_appUpdateSettings && SettingsLoader) _appUpdateSettings = SettingsLoader("AppUpdateSettings");
  if (!_appUpdateSettings) throw NullReference("_appUpdateSettings not Loaded");
  return *_appUpdateSettings;
}

Ref<WebRequest> AppUpdateMgr::Post(const std::string& check, const std::string& url, const std::string& body) {
  const AppUpdateSettings& settings = Settings();
  const auto request = Common::Utility::PostJson(settings.Address(url), body);
  request->Timeout = static_cast<float>(settings.Timeout);
  Show(check + " " + request->Url + "\n" + body);
  return request->Send();
}

Ref<WebRequest> AppUpdateMgr::Post(const std::string& check, const std::string& url, Dictionary body) {
  return Post(check, url, Json::Write(std::move(body)));
}

/// What the server has answered; empty when the request has failed.
std::string AppUpdateMgr::Answer(const std::string& check, const WebRequest& request) {
  const bool failed = !request.ErrorText.empty();
  const std::string& text = failed ? request.ErrorText : request.Bytes;
  if (ShowLog) Log::Write(failed ? LogType::Error : LogType::Log, check + "\n" + text);
  return failed ? "" : text;
}

/// The digests of all that is installed, by key. Not those that the manifest tells: what has been damaged since is sent
/// again.
Routine AppUpdateMgr::FindInstalledFiles(std::shared_ptr<Dictionary> fileMaps) {
  const auto found = std::make_shared<std::map<std::string, std::string>>();
  co_await Beside(1, [found](int) {
    const std::string root = Folders::Writable + "/", platform = root + Folders::Platform;
    for (const char* pack : Installation::Packs) {
      if (fs::is_regular_file(root + pack)) (*found)[pack] = Installation::DigestOf(root + pack);
    }
    if (!fs::is_directory(platform)) return;
    for (const auto& file : fs::recursive_directory_iterator(platform)) {
      if (!file.is_regular_file() || file.path().filename().string().starts_with(".")) continue;
      const std::string key = Installation::KeyOf(file.path().string().substr(root.size()));
      (*found)[key] = Installation::DigestOf(file.path());
    }
  });
  for (const auto& [key, digest] : *found) {
    if (!_unpatchable.contains(key)) fileMaps->Add(key, digest);
  }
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
                             {"deviceId", Identifys::Anonymous(Identifys::DeviceId())},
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
                                  {"deviceId", Identifys::Anonymous(Identifys::DeviceId())},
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
                             {"deviceId", Identifys::Anonymous(Identifys::DeviceId())}});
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
  // Servers must not lead the browser to files of this machine, or to other programs on it.
  OnAppVersionUpdate(Network::IsWeb(url) ? url : "");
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
    if (!Network::IsWeb(file.Url) || file.Md5.empty() || file.Size < 0 || (file.Patch && file.NewSha1.empty())) {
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
    if (!offer->Files.empty()) offer->Size = members["totalSize"].As<int64_t>();
  } catch (const std::exception& error) {
    // Part of an update would be worse than none.
    Log::Exception(error);
    co_return;
  }
  if (offer->Files.empty()) co_return;
  const auto isRefused = [](const auto& file) { return ContentTrial::Refuses(file.Patch ? file.NewSha1 : file.Md5); };
  if (std::ranges::any_of(offer->Files, isRefused)) {
    Log::Warning("The server's update is left out: it has not worked before.");
    co_return;
  }
  co_await Beside(1, [offer](int) { PreProcessDownloadList(offer->Files, offer->Size); });

  // With nothing left to load, the player has agreed in an earlier launch.
  if (offer->Size > 0) {
    DecidToDownloadAssetUpdate = false;
    OnAssetUpdate(UDownloader::GetShownSize(static_cast<float>(offer->Size)));
    co_await Until([this] { return DecidToDownloadAssetUpdate; });
  }
  _downloadList = offer->Files;
}

Routine AppUpdateMgr::UpdateFailed(std::string reason) {
  Log::Error("The content stays as it is: " + reason);
  if (OnAssetUpdateFailed.Empty()) co_return;
  const auto answered = std::make_shared<bool>(false);
  OnAssetUpdateFailed(reason, [answered] { *answered = true; });
  co_await Until([answered] { return *answered; });
}

}  // namespace GameFramework
