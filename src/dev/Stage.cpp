/*
 * Brings up one page of the interface without the usual way through the program. Stage starts Open
 * as a task, which loads the scene "Stage" and the content when they are not there yet, then
 * either shows the page as a popup or hands over to OpenHangar for the main page. Both ways empty
 * the page cache first and make sure that there is a player. They share the object "Back" under
 * the canvas: the hangar hides it, and the popup way sets it anew each time.
 */
#include "dev/Stage.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "core/content/Loader.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/type/Error.h"
#include "engine/ui/graphics/RawImage.h"
#include "server/calls/KeyConstants.h"
#include "server/calls/RPCResultProcesser.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/PageCache.h"
#include "ui/pages/PageMgr.h"

using GameFramework::ABManager;

static Routine InstallContent() {
  namespace fs = std::filesystem;
  const std::string content = "/" + Folders::Platform;
  // Without overwriting, the copy would throw as soon as a file is there from an earlier run.
  fs::copy(Folders::Shipped + content, Folders::Writable + content,
           fs::copy_options::recursive | fs::copy_options::overwrite_existing);
  // The key is set before the first bundle is loaded.
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  ABManager::Initialize();
  co_await ABManager::LoadAllAssetbundles();
}
TaskHandle OpenContent() { return Task::Run(InstallContent()); }

static constexpr int kSamplePlayer = 1207;
/// Logs in a player to look at, with what the game server would tell of him.
static void LogInSamplePlayer(const Dictionary& known) {
  const double now = Tarn::TimeManager::Inst()->ServerTimestamp();
  constexpr double kDay = 86400;
  JsonRPCResult reply(Json::Parse(R"({"UserAlias": "Albatross", "UserAvatar": "10011003", "Exp": 26800,
      "Gold": 186500, "Diamond": 2480, "VSPoint": 1260, "OwnerPlanes": "[101, 102, 201]", "MissileGr": "{\"23\": 48}",
      "TutorialStage": "{\"BuyPlane\": 1, \"Rename\": 1, \"PlaySuvive\": 1, \"BuyMissile\": 1, \"BuyEngine\": 1, \"T1\": 1, \"T2\": 1}"})")
                          .Entries());
  reply.Set("id", kSamplePlayer);
  // Counted from the server's clock in seconds, so this lies 6 * 86400 = 518400 seconds ahead of
  // it.
  reply.Set("Vip", now + 6 * kDay);
  reply.Set("Premiums", "{\"1\": \"86400@" + std::to_string(std::llround(now)) + "\"}");
  // Comes last so that the caller's values win: with Gold = 5 the 186500 from above is replaced,
  // and all fields the caller leaves out keep their sample value.
  for (const auto& [key, value] : known) reply.Set(key, value);
  RPCResultProcesser::ImportUserData(reply);
}

/// The hangar's scene opens the main page by itself.
static Routine OpenHangar(Value known) {
  LogInSamplePlayer(known.Entries());
  PageCache::InstAC()->Unload();
  FindObject("Canvas")->Find("Back")->SetActive(false);
  // A scene that is loaded already would not open the page again, so it is shown directly.
  if (Scenes::Find("Level2").Loaded) {
    PageMgr::ShowBasePage("MainPage");
    co_return;
  }
  const auto camera = FindObject("UICamera")->Get<Camera>();  // from now on only for the notes above the pages
  // Clearing depth alone keeps the colours of what was drawn before this camera.
  camera->Clear = ClearMode::Depth;
  camera->Depth = 10;
  co_await Scenes::LoadAsync("Level2", SceneMode::Additive);
}

// Takes copies, since the routine goes on in later frames, when the references given to Stage may
// no longer be valid.
static Routine Open(std::string page, Value param) {
  if (!Scenes::Find("Stage").Loaded) co_await Scenes::LoadAsync("Stage");
  if (!ABManager::Loaded) {
    // Awaited, so that language and audio settings are loaded only after the bundles.
    co_await InstallContent();
    LanguageManager::Inst()->LoadLanguage();
    UnitsAudioHelper::LoadAudioConfigData();
  }

  if (page == "MainPage") co_return co_await OpenHangar(param);

  // Pages keep what their player has seen, so there has to be one.
  if (const auto player = UserProfile::Inst(); player->id == 0) player->id = kSamplePlayer;
  PageCache::InstAC()->Unload();
  const auto opened = PageMgr::ShowPopPage(page, param.Entries());
  if (!opened) throw ArgumentError("There is no page \"" + page + "\".");
  // Pages that hide what lies behind them have this picture themselves.
  const auto back = FindObject("Canvas")->Find("Back");
  back->Get<RawImage>()->Texture = Loader::TextureLoader("Back");
  back->SetActive(!opened->Owner().Find("Back"));
  // Also ends when the page is closed before it has fully opened; otherwise the task would wait
  // forever.
  co_await Until([opened] { return !opened->Shown || opened->IsOpen(); });  // it takes no taps before
}

TaskHandle Stage(const std::string& page, const Value& param) { return Task::Run(Open(page, param)); }
