#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/type/Func.h"

class UDownloader;
class WebRequest;

namespace GameFramework {

class AppUpdateSettings;

/// A file that the server has in another version than the client.
struct AssetUpdate {
  std::string Key;  // see `Installation`
  std::string Url;  // none when it has been downloaded already
  std::string Md5;  // of the download
  int64_t Size = 0;
  bool Patch = false;   // the download is what differs from the installed file
  std::string NewSha1;  // of the result, for patches
};

/// Installs the content, keeps it up to date and loads it. It shows nothing itself: the boot scene listens to its
/// events, and awaits `SyncAssetManifest` and then `CheckVersionAndAssetUpdate`. Its methods stand in three files:
/// ShippedContent.cpp and AssetDownloads.cpp have those for the content itself.
class AppUpdateMgr : public Component {
 public:
  // The names in the stored settings.
  static constexpr const char* VersionCodeKey = "VersionCode";
  static constexpr const char* AboutKey = "About";
  static constexpr const char* StreamingAssetsSyncedKey = "StreamingAssetsSynced";
  static constexpr const char* StreamingAssetsUncompressedKey = "StreamingAssetsUncompressed";
  static constexpr const char* AssetsUpdateCheckPostDataKey = "AssetsUpdateCheckPostData";

  // ---- known once it is awake
  /// Whether this version of the program runs for the first time.
  static bool IsFirstLaunchApp;
  /// The version that ran before, on a first launch; else empty and -1.
  static std::string OldVersion;
  static int OldVersionCode;

  // ---- content that came with the program
  /// Copies it when that is due, unpacks it, and loads all bundles.
  Routine SyncAssetManifest();
  /// The content can't be installed: the disk is full, for instance. A listener has to end the program; the task waits.
  static Event<> OnSyncAssetFailed;
  Routine UncompressAssets();
  Routine LoadAssetbundle();
  Event<> OnAllBundleLoaded;
  /// The content can't be used, even after the shipped one was copied again. The task waits; without a listener it goes
  /// on.
  Event<> OnContentDamaged;
  /// Whether the game can be played with the bundles that are loaded: an update may be whole, and yet lack some.
  /// Without this function any will do.
  Func<bool()> IsComplete;
  /// Every shipped file is there.
  static bool CheckAssetIntegrity();
  static void ClearPersistentDataPath();

  // ---- what servers offer
  /// Asks for a new version of the program and for new content, and installs the content when the player agrees.
  /// Whatever fails on the way, the game goes on with the content that it has.
  Routine CheckVersionAndAssetUpdate();
  /// The same for the content only.
  Routine CheckAssetUpdate();
  Routine CheckVersionUpdate();
  Routine CheckAppState();
  /// With the address of the new program, empty when it is none that may be opened. The task goes no further.
  Event<std::string> OnAppVersionUpdate;
  /// With the reason. The task goes no further.
  Event<std::string> OnAppUnavailable;
  /// With the size of the download: "12.34MB". It begins when a listener sets `DecidToDownloadAssetUpdate`.
  Event<std::string> OnAssetUpdate;
  bool DecidToDownloadAssetUpdate = false;
  /// The content stays as it is, for this reason. A listener calls the action to go on.
  Event<std::string, Action<>> OnAssetUpdateFailed;

  /// Finds the settings, which lie in a bundle.
  Func<Ref<AppUpdateSettings>(std::string)> SettingsLoader;
  /// Throws NullReference when there are none.
  const AppUpdateSettings& Settings();

  // ---- downloads
  /// Downloads and installs what was agreed to last, then loads all bundles anew.
  Routine DownloadAssets();
  Event<float, std::string, std::string, std::string> OnDownloadProgress;  // 0..1, received, total, speed
  Event<> OnDownloadCompleted;
  /// The new files are in place; the old bundles are still loaded.
  Event<> OnProcessAssetCompleted;
  int64_t TotalSize() const;
  int64_t ReceiveSize() const;
  float DownloadSpeed() const;

  /// For files that an earlier launch has downloaded whole: clears the address, and takes the size off the sum.
  static void PreProcessDownloadList(std::vector<AssetUpdate>& downloadList, int64_t& downloadSize);
  /// Gives up when a file fails too often.
  Routine ExecDownload();
  void DownloadAsset(const std::string& url, const std::string& path);
  void ReDownloadAsset(const std::string& url, const std::string& path);

  static void DeleteStreamingAssetsSyncedKey();
  static void DeleteStreamingAssetsUncompressedKey();
  static void DeleteAssetsUpdateCheckPostDataKey();

  bool ShowLog = false;

  void Awake() override;
  void OnDestroy() override;

 private:
  struct Transfer {
    std::string Md5;
    int64_t Total = 0;
    int64_t Received = 0;
    float Speed = 0;
    int Failures = 0;  // attempts that brought nothing
  };

  bool IsUsable() const;
  Routine CopyShippedAssets();
  Routine SyncFailed();

  Routine AskForUpdates();
  Routine FindInstalledFiles(std::shared_ptr<Dictionary> fileMaps);
  Ref<WebRequest> Post(const std::string& check, const std::string& url, Dictionary body);
  Ref<WebRequest> Post(const std::string& check, const std::string& url, const std::string& body);
  std::string Answer(const std::string& check, const WebRequest& request);
  Routine DemandUpgrade(std::string reply);
  Routine OfferAssets(std::string reply);

  void DownloadCompleted(std::string url, std::string savePath, float time);
  void DownloadProgress(std::string url, int64_t receiveSize, int64_t totalSize, float speed);
  void DownloadFailed(std::string url, std::string savePath, std::string reason);
  Routine Verify(std::string url, std::string savePath);
  Routine TryAgain(std::string url, std::string savePath, std::string reason, bool wasted);
  Routine Install(std::vector<AssetUpdate> files);
  Routine Patch(std::vector<AssetUpdate> files, std::shared_ptr<std::vector<std::string>> failed);
  Routine UpdateFailed(std::string reason);
  void Show(const std::string& text) const;

  Ref<AppUpdateSettings> _appUpdateSettings;
  std::vector<AssetUpdate> _downloadList;
  std::vector<Ref<UDownloader>> _downloaders;
  std::map<std::string, Transfer> _transfers;  // by URL
  std::vector<TaskHandle> _attempts;           // that come after a pause, and files being checked
  int _totalDownloadCount = 0;                 // not yet arrived whole
  std::string _givenUp;                        // why the downloads were given up
  bool _cantWrite = false;                     // the reason is that a file can't be written
  std::set<std::string> _unpatchable;          // keys of files that the server has to send whole
};

}  // namespace GameFramework
