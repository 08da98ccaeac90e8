#include "app/scenes/Level3.h"

#include "app/scenes/AppSettings.h"
#include "app/scenes/TempData.h"
#include "battle/presentation/audio/BGMController.h"
#include "config/modes/GameModeHelper.h"
#include "core/Guarded.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/asset/Resources.h"
#include "engine/object/Clock.h"
#include "engine/object/Scene.h"
#include "engine/tween/Tween.h"
#include "engine/type/Memory.h"
#include "engine/ui/controls/Selection.h"
#include "messaging/AV.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/LoadingPage.h"
#include "ui/pages/PageMgr.h"

void Level3::Start() {
  Selection::Clear();
  KillAllTweens();
  Tarn::TimeEx::ResumeTime();
  BGMController::Inst()->FadeOut();
  ProfileMgr::LocalUserProfile()->Save();  // the client might end during the battle

  if (NextLevel == "Level4") Run(ToBattle());
  if (NextLevel == "Level2") Run(ToHangar());
  if (NextLevel == "JCPD") Run(ToAirport());
}

/// The player sees for half a second where he goes. Meanwhile the scenes are made, which takes about as long.
Routine Level3::ShowPage(std::vector<std::string> next) {
  const double end = Clock::Real() + 0.5;
  for (const std::string& scene : next) {
    co_await NextFrame;  // the page is drawn first
    Resources::PrepareScene(scene);
  }
  co_await RealSeconds(static_cast<float>(end - Clock::Real()));
}

Routine Level3::ToBattle() {
  if (AV::LogoutWhenBattle()) AV::Logout();
  AppSettings::LockRotateScreen();

  const GameMode mode = GameRoomMgr::Inst()->GameMode;
  const std::vector<std::string> next{"Level4", EnumName(GameRoomMgr::Inst()->TerrainName)};
  if (GameModeHelper::IsOnlineMode(mode) && !GameModeHelper::IsFreeMode(mode)) {
    PageMgr::ShowBasePage("BattlefieldLoadingPage");
    co_await ShowPage(next);
    Scenes::Load("Level4", SceneMode::Additive);
    BGMController::Inst()->PlayInGameMusic();
    co_return;
  }
  GameRoomMgr::Inst()->LoadingScnenDisplyEnd = false;
  const auto loading = PageMgr::ShowBasePage("LoadingPage", {}, nullptr, LoadingPagePrefab).As<TarnGUI::LoadingPage>();
  // A newcomer comes from another loading page: he has just begun to read its tip, and its bar was on the way.
  loading->LoadingTip = TempData::Inst()->Pop("LoadingTip").Text();
  loading->LoadingProgress = TempData::Inst()->Pop("LoadingProgress").To(0.f);
  co_await ShowPage(next);
  Scenes::Load("Level4", SceneMode::Additive);
  // The bar has moved on slowly by itself. Once the landscape is loaded, nothing else is waited for.
  co_await Until([] { return Scenes::Find(EnumName(GameRoomMgr::Inst()->TerrainName)).Loaded; });
  loading->SetSpeed(1, 0.1f);
  constexpr float kFull = 0.999f;  // pages don't show a step that nobody could see, so the last one may be missing
  co_await Until([loading] { return loading->LoadingProgress >= kFull; });
  GameRoomMgr::Inst()->LoadingScnenDisplyEnd = true;
  BGMController::Inst()->PlayInGameMusic();
}

Routine Level3::ToHangar() {
  Messenger::ClearListener("ApplyDamage");
  AppSettings::AutoRotateScreen();
  // A player who comes back from the airfield, or in another language, still has his group.
  const auto group = RealtimePlugin::Group;
  if (!group || group->MatchSuccess) Guarded("The end of the room", [] { RealtimeClient::Disconnect(); });
  PageMgr::ShowBasePage("LoadingPage", {}, nullptr, LoadingPagePrefab);
  ReturnFreedMemory();  // of the battle
  co_await ShowPage({"Level2"});
  Scenes::Load("Level2", SceneMode::Additive);
  BGMController::Inst()->PlayMainMenuMusic();
}

Routine Level3::ToAirport() {
  PageMgr::ShowBasePage("LoadingPage", {}, nullptr, LoadingPagePrefab);
  co_await ShowPage({"JCPD"});
  Scenes::Load("JCPD", SceneMode::Additive);
  BGMController::Inst()->PlayAirportMusic();
}
