#include "app/scenes/Level1.h"

#include "app/Utils.h"
#include "app/scenes/Level0.h"
#include "app/scenes/TempData.h"
#include "app/update/AppUpdateMgr.h"
#include "app/update/ContentTrial.h"
#include "app/update/Utils.h"
#include "battle/presentation/audio/BGMController.h"
#include "core/Guarded.h"
#include "core/HashCodeMgr.h"
#include "core/Identifys.h"
#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Random.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/AV.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "platform/GameAnalysis.h"
#include "platform/RoleDataManager.h"
#include "platform/SocialAccountChecker.h"
#include "platform/SocialManager.h"
#include "server/calls/AccountCalls.h"
#include "server/calls/Client.h"
#include "server/calls/Credential.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "server/regions/ServerConfig.h"
#include "server/regions/ServerMgr.h"
#include "text/FilterWordManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/AccountQuestionPage.h"
#include "ui/pages/LoadingPage.h"
#include "ui/pages/PageMgr.h"

using GameFramework::AppUpdateMgr, GameFramework::ContentTrial, GameFramework::GameConfig, GameFramework::Platform;
using TarnGUI::ConfirmPage;

void Level1::Awake() {
  Tarn::TimeEx::ResumeTime();
  FilterWordManager::Init();
  Messenger::AddListener("RequestGivenUp", this, &Level1::OnRequestGivenUp);
}

void Level1::Start() { Run(Level0::OrGiveUp(Authenticate())); }

void Level1::OnDestroy() {
  if (Scenes::Find("Level2").Valid && BGMController::Exist()) BGMController::Inst()->PlayMainMenuMusic();
}

// ---------------------------------------------------------------- the account

Routine Level1::Authenticate() {
  const bool isKnown = !Identifys::UserId().empty();
  switch (GameConfig::Platform()) {
    case Platform::Official:
      if (isKnown) break;
      WaitAt(PageMgr::ShowPopPage("PopPage_AccountLogin"));
      co_return;  // the page goes on with the next step
    case Platform::China:
      ContentTrial::Wait();
      SocialManager::Authenticate({this, &Level1::OnAuthenticated});
      co_return;
    default:
      if (!isKnown) Identifys::SetUserId(Identifys::DeviceId());
  }
  AccountLoginSuccess();
}

/// Opens a page on which it is up to the player how the login goes on.
void Level1::WaitAt(const Ref<TarnGUI::AbstractPage>& page) const {
  if (!page) throw Error("There is no page to log in.");
  const bool isOpen = ServerMgr::Inst()->GetServerState(Tarn::Utils::GetSelectRegion()) == ServerState::Fluent;
  isOpen && !_hasTried ? ContentTrial::WaitForLogin() : ContentTrial::Wait();
}

void Level1::OnAuthenticated(bool success, std::string userId) {
  if (!success) {
    return ConfirmPage::Show("Tip", "LoginFailed", "Retry", Action<>(this, &Level1::Start), false, false);
  }
  Identifys::SetUserId(userId);
  AccountLoginSuccess();
}

void Level1::AccountLoginSuccess() { Run(Level0::OrGiveUp(SelectServer())); }

Routine Level1::SelectServer() {
  // Versions before 5.1.0 had other buttons in battles. 0.1.0 is none of them: this version called itself so at first.
  const std::string& old = AppUpdateMgr::OldVersion;
  const bool hasOldButtons = !old.empty() && old != "0.1.0" && GameFramework::Utils::BeforVersion(old, "5.1.0");
  if (hasOldButtons) ProfileMgr::LocalSettings()->VersionUpgrade();
  // The servers may take some seconds to say whether they are open.
  ShowLoadingPage(TempData::Inst()->Get("LoadingTip").Text());
  _loadingPage->SetLoadingProgress(0.9f, 1, 0.02f, "Loading");
  co_await ServerMgr::Inst()->ShowSelectServer({this, &Level1::OnServerSelected});
  WaitAt(PageMgr::GetPage("SelectServerPage", nullptr, false));
}

void Level1::OnServerSelected() {
  const Platform platform = GameConfig::Platform();
  Login(platform == Platform::Amazon || platform == Platform::AppStore || platform == Platform::GooglePlay);
}

// ---------------------------------------------------------------- the game server

void Level1::Login(bool needCheckScoialAccount) {
  if (ServerConfig::Url().empty()) return Level0::GiveUp();  // no attempt could succeed
  _hasTried = true;
  ContentTrial::Wait();
  ShowLoadingPage(TempData::Inst()->Pop("LoadingTip").Text());
  _loadingPage->SetLoadingProgress(0, 0.7f, Random::Range(0.2f, 0.5f), "Loading");

  ResetLocalData();
  _needCheckSocialAccount = needCheckScoialAccount;
  Client::Request({"Login", {}}, {this, &Level1::OnLogin});
}

void Level1::ShowLoadingPage(const std::string& tip) {
  _loadingPage = PageMgr::ShowBasePage("LoginPage", {}, nullptr, LoadingPagePrefab).As<TarnGUI::LoadingPage>();
  _loadingPage->LoadingTip = tip;
}

void Level1::OnRequestGivenUp(std::string method) {
  if (method == "Login") AccountLoginSuccess();  // another region may be open
}

void Level1::ResetLocalData() {
  ProfileMgr::Reset();
  ProfileMgr::LocalSettings()->Reload();
  HashCodeMgr::Reset();
}

void Level1::OnLogin(JsonRPCParam, JsonRPCResult result) {
  if (!result.Success()) {
    return ConfirmPage::Show(
        "Warning", LocalizeUtils::GetRequestResult(result.Code(), result.ErrorMsg()), "OK", [] { Frame::Quit(); },
        false, false);
  }
  if (!result.Has("Tickets")) Log::Warning("The login brings no \"Tickets\": rooms and messages can't be reached.");
  ContentTrial::GoOn();
  Run(Level0::OrGiveUp(_needCheckSocialAccount ? CheckSocialAccount() : LoginSuccess()));
}

Routine Level1::CheckSocialAccount() {
  const std::string account = SocialManager::GetUserId();
  if (SocialManager::Authed() && account != UserProfile::Inst()->SocialUserId()) {
    const JsonRPCResult result = co_await RequestOfAccount("CheckAccount", {account});
    const Value other = Credential::Open(result["SwitchBindingData"]);
    if (result.Success() && other.IsDictionary()) {
      co_await OfferSwitch(other.Entries());
      co_return;
    }
  }
  co_await LoginSuccess();
}

/// Another player of this game is bound to the same account.
Routine Level1::OfferSwitch(Dictionary account) {
  const auto change = std::make_shared<bool>(false);
  SocialAccountChecker::AskForSwitch(account, nullptr, [change] { *change = true; });
  // A player who closes the dialog without an answer stays who he is.
  co_await Until([] { return !PageMgr::IsPageActice("AccountQuestionPage"); });
  if (*change) {
    Identifys::SetUserId(account["UserId"].Text());
    Login(false);
  } else {
    SocialManager::Logout();
    co_await LoginSuccess();
  }
}

// ---------------------------------------------------------------- the other services

/// Each step by itself: whatever fails, the player gets on.
Routine Level1::LoginSuccess() {
  Log::Info(Format("LoginSuccess : {0}", UserProfile::Inst()->id));
  Guarded("What the device knows of the player", [] { ProfileMgr::LocalUserProfile()->ImportLocalUserData(); });
  Guarded("The store", [] { RoleDataManager::SubmitUserData(); });
  Guarded("Online battles", [&] { LoadRealtimePlugin(); });
  Guarded("The last room", [] { GameRoomMgr::Inst()->Reset(); });
  Guarded("The analysis", [] { GA::GameAnalysis::Login(); });
  try {
    co_await LoadAVPrefab();
  } catch (...) {
    Log::CurrentException("Messages");
  }
  bool failed = false;
  try {
    co_await CheckUnfinishedBattle();
  } catch (...) {
    Log::CurrentException("An unfinished battle");
    failed = true;
  }
  if (failed) Next();
}

void Level1::LoadRealtimePlugin() {
  if (!FindFirst<RealtimePlugin>()) Instantiate(RealtimePrefab);
  RealtimePlugin::SetAuth();
}

Routine Level1::LoadAVPrefab() {
  if (!FindFirst<AV>()) {
    if (!AVPrefab) co_return;
    Instantiate(AVPrefab)->Name = "AV";
  }
  const float most = Loader::SettingsOrDefaults<AVParams>("AVParams")->ConnectTimeout;
  AV::CreatClient(UserProfile::Inst()->id);
  for (float waited = 0; !AV::Connected() && waited < most; waited += Clock::UnscaledFrame()) co_await NextFrame;
  if (!AV::Connected()) Log::Warning("Connect To AV Timeout");
}

Routine Level1::CheckUnfinishedBattle() {
  std::string address, room;
  int port = 0;
  if (RealtimePlugin::HasUnfinishedBattle(address, port, room)) {
    RealtimeClient::SetCustomProperty("CurrentScene", Scenes::Active()->Name);
    // Once the player is back in his room, that leads into the battle.
    if (co_await RealtimeClient::ConnectToRealtimeAndRejoinRoomAsync(address, port, room, false)) co_return;
    RealtimePlugin::ClearLastRealtimeRoom();
    RealtimeClient::Disconnect();
  }
  Next();
}

/// The next scene has a loading page of its own: it shows the same tip, and its bar goes on from where this one's ends.
Routine Level1::PassOnLoading() {
  while (true) {
    TempData::Inst()->Put("LoadingTip", _loadingPage->LoadingTip.Value);
    TempData::Inst()->Put("LoadingProgress", _loadingPage->LoadingProgress.Value);
    co_await NextFrame;
  }
}

void Level1::Next() {
  if (TutorialMgr::HasToLearn(TutorialStage::LearnFight)) {
    _loadingPage->SetLoadingProgress(-1, 1, 0.2f, "Loading");
    Run(PassOnLoading());
    return TutorialMgr::LearnHowToFight();
  }
  Scenes::LoadAsync("Level2", SceneMode::Additive);
}
