#include "app/scenes/Level0.h"

#include "app/lua/LuaEnvManager.h"
#include "app/scenes/TempData.h"
#include "app/update/AppUpdateMgr.h"
#include "app/update/AppUpdateSettings.h"
#include "app/update/ContentTrial.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "core/Guarded.h"
#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "engine/asset/Resources.h"
#include "engine/net/Network.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "platform/ObbManager.h"
#include "platform/sdk/Channel.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/KeyConstants.h"
#include "server/calls/RPCResultProcesser.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/LoadingPage.h"
#include "ui/pages/PageCache.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

using namespace GameFramework;
using TarnGUI::ConfirmPage, TarnGUI::LoadingPage, TarnGUI::PageHepler;

/// Some pages are built in, for as long as there is no content, or none that is whole.
static Ref<SceneObject> LoadPage(const std::string& name) {
  const auto page = ABManager::Loaded ? Loader::UIPrefabLoader(name) : nullptr;
  return page ? page : Resources::Load<SceneObject>(name);
}

void Level0::Awake() {
  GameConfig::ChannelId() = Channel::Inst()->ChannelId();
  Log::Info("GameConfig.ChannelId : " + GameConfig::ChannelId());
  AsyncJsonRPC::ResultProcesser.push_back(&RPCResultProcesser::Process);
  ABManager::UseCache = true;
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  PageMgr::PageLoader = &LoadPage;
  AppUpdateMgr->IsComplete = &Loader::IsComplete;

  AppUpdateMgr->OnContentDamaged += {this, &Level0::OnContentDamaged};
  AppUpdateMgr->OnAppUnavailable += {this, &Level0::OnAppUnavailable};
  AppUpdateMgr->OnAppVersionUpdate += {this, &Level0::OnAppVersionUpdate};
  AppUpdateMgr->OnAssetUpdate += {this, &Level0::OnAssetUpdate};
  AppUpdateMgr->OnAssetUpdateFailed += {this, &Level0::OnAssetUpdateFailed};
  AppUpdateMgr->OnDownloadProgress += {this, &Level0::OnDownloadProgress};
  AppUpdateMgr->OnDownloadCompleted += {this, &Level0::OnDownloadCompleted};
  AppUpdateMgr->OnProcessAssetCompleted += {this, &Level0::OnProcessAssetCompleted};
  AppUpdateMgr->OnAllBundleLoaded += {this, &Level0::OnAllBundleLoaded};
}

void Level0::Start() { Run(OrGiveUp(Boot())); }

Routine Level0::Boot() {
  ShowLoadingPage();
  _loadingPage->SetLoadingProgress(0, 0.4f, 0.2f, "PrepareAssets");
  co_await ObbManager::DownloadOBB();

  const Action<> failed{this, &Level0::OnSyncAssetFailed};
  AppUpdateMgr::OnSyncAssetFailed += failed;
  co_await AppUpdateMgr->SyncAssetManifest();
  AppUpdateMgr::OnSyncAssetFailed -= failed;

  ContentTrial::Wait();
  co_await WaitForNetwork();
  _loadingPage->SetLoadingProgress(-1, 0.7f, 0.1f, "UpdateAssets");
  co_await AppUpdateMgr->CheckVersionAndAssetUpdate();
  ContentTrial::GoOn();

  // The login goes on with the same tip.
  TempData::Inst()->Put("LoadingTip", _loadingPage->LoadingTip.Value);
  co_await _loadingPage->WaitForFilled(1, 0.5f);
  Scenes::LoadAsync("Level1");
}

void Level0::ShowLoadingPage() {
  _loadingPage = PageMgr::ShowBasePage("LoginPage", {}, nullptr, LoadingPagePrefab).As<LoadingPage>();
}

Routine Level0::WaitForNetwork() {
  while (!Network::Reachable(AppUpdateMgr->Settings().BaseUrl)) {
    if (!PageMgr::IsPageActice("ConfirmPage")) {
      Log::Warning("InternetNotReachabe");
      PageHepler::ShowDisconnectPage();
    }
    co_await NextFrame;
  }
  ConfirmPage::TakeBack("ConnectFailed");
}

// ---------------------------------------------------------------- what the update manager tells

static void ShowLastWord(const char* message) {
  ConfirmPage::Show(
      "Error", message, "Ok", [] { Frame::Quit(); }, false, false);
}
void Level0::GiveUp() {
  ContentTrial::Fail();
  ShowLastWord("StartFailed");
}
Routine Level0::OrGiveUp(Routine step) {
  try {
    co_await std::move(step);
  } catch (...) {
    Log::CurrentException("The start");
    GiveUp();
  }
}
void Level0::OnSyncAssetFailed() { ShowLastWord("DiskSpaceIsFullOrNoAccess"); }
void Level0::OnContentDamaged() { ShowLastWord("ContentDamaged"); }

void Level0::OnAppUnavailable(std::string) { _loadingPage->StopLoadProgress(); }

void Level0::OnAppVersionUpdate(std::string url) {
  _loadingPage->StopLoadProgress();
  const auto upgrade = [this, url] {
    OpenInBrowser(url);
    OnAppVersionUpdate(url);  // there is no other way on
  };
  ConfirmPage::Show("VersionUpgradeTitle", "VersionUpgradeMsg", "Ok", upgrade, false, false);
}

void Level0::OnAssetUpdate(std::string size) {
  _loadingPage->StopLoadProgress();
  ConfirmPage::Show(
      "AssetUpdateTitle", LanguageManager::GetValue("AssetUpdateMsg", size), "Cancel", [] { Frame::Quit(); }, "Update",
      [manager = AppUpdateMgr] { manager->DecidToDownloadAssetUpdate = true; }, false, false);
}

void Level0::OnAssetUpdateFailed(std::string reason, Action<> goOn) {
  _loadingPage->StopLoadProgress();
  ConfirmPage::Show("AssetUpdateTitle", LanguageManager::GetValue("AssetUpdateFailedMsg", reason), "Ok", goOn, false,
                    false);
}

void Level0::OnDownloadProgress(float progress, std::string received, std::string total, std::string speed) {
  _loadingPage->SetDownloadProgress(progress, LanguageManager::GetValue("DownloadAssets", received, total, speed));
}
void Level0::OnDownloadCompleted() { _loadingPage->SetLoadingProgress(0, 1, 0.3f, "AnalyzeAssets"); }

void Level0::OnProcessAssetCompleted() {
  const float progress = _loadingPage->LoadingProgress;
  const std::string tip = _loadingPage->LoadingTip;
  PageCache::InstAC()->Unload();
  LuaEnvManager::Unload();
  // The loading page has closed with all others. The player goes on watching its bar.
  ShowLoadingPage();
  _loadingPage->LoadingTip = tip;
  _loadingPage->SetLoadingProgress(progress, 1, 0.3f, "AnalyzeAssets");
}

void Level0::OnAllBundleLoaded() {
  LuaEnvManager::Inst()->LoadMainSctipt();
  Guarded("The texts", [] { LanguageManager::Inst()->LoadLanguage(); });
  Guarded("The sounds", [] { UnitsAudioHelper::LoadAudioConfigData(); });
  AppUpdateMgr->SettingsLoader = &Loader::AppUpdateSettingsLoader;
}
