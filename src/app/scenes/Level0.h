#pragma once
#include "engine/object/SceneObject.h"

namespace GameFramework {
class AppUpdateMgr;
}
namespace TarnGUI {
class LoadingPage;
}

/// Starts the client: installs and loads the content, brings it up to date, and opens the login.
class Level0 : public Component {
 public:
  Ref<SceneObject> LoadingPagePrefab;
  Ref<GameFramework::AppUpdateMgr> AppUpdateMgr;

  void Awake() override;
  void Start() override;

  /// Runs a step on the way to the hangar. If it throws, the player would only see a loading bar that stands still: so
  /// it calls `GiveUp` then.
  static Routine OrGiveUp(Routine step);
  /// A dialog says that the start leads nowhere, and ends the client.
  static void GiveUp();

 private:
  Routine Boot();
  Routine WaitForNetwork();
  void ShowLoadingPage();

  // ---- what the update manager tells
  void OnSyncAssetFailed();
  void OnContentDamaged();
  void OnAppUnavailable(std::string reason);
  void OnAppVersionUpdate(std::string url);
  void OnAssetUpdate(std::string size);
  void OnAssetUpdateFailed(std::string reason, Action<> goOn);
  void OnDownloadProgress(float progress, std::string received, std::string total, std::string speed);
  void OnDownloadCompleted();
  void OnProcessAssetCompleted();
  void OnAllBundleLoaded();

  Ref<TarnGUI::LoadingPage> _loadingPage;
};
