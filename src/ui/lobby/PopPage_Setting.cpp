#include "ui/lobby/PopPage_Setting.h"

#include "app/Utils.h"
#include "app/console/CLIDebug.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "core/Identifys.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Scene.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "platform/Android.h"
#include "platform/GameAnalysis.h"
#include "platform/SocialManager.h"
#include "platform/Utility.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using CLI::CLIDebug, GameFramework::GameConfig, GameFramework::Platform, UIMark::MarkManager;

namespace TarnGUI {

void PopPage_Setting::OnCreate() {
  RefreshPage();
  IsShowLangugeBtn = CfgDataCollection::Get<AppCfgData>()->EnableLanguageSetting;
}

void PopPage_Setting::OnBringIn() {
  Messenger::AddListener("UpdateSettingPage", WhileOpen(&PopPage_Setting::RefreshPage));
  const auto& languages = LanguageManager::SupportedLanguages;
  const auto language =
      std::ranges::find(languages, LanguageManager::CurrentLanguage, &LanguageManager::SupportedLanguage::Language);
  LanguageSetting = language == languages.end() ? "" : language->DisplayName;

  const auto settings = ProfileMgr::LocalSettings();
  PictrueGroup = settings->PictrueQuality;
  FPSGroup = settings->FPSQuality;
  Title = LanguageManager::GetValue("Setting");
  IsMusicOpen = settings->MusicOn;
  IsSoundOpen = settings->SoundOn;
  FPSGroup.OnChange += WhileOpen(&PopPage_Setting::ConfirmFunc);

  tapMusicCnt = tapSoundCnt = 0;
  KeyPosMarkVisible = !MarkManager::IsCustomKeyPosChecked();
  InstructionMarkVisible = !MarkManager::IsCustomCommandChecked();
}

void PopPage_Setting::OnDismiss() { StoreChoices(); }

void PopPage_Setting::OnTapClose() { PageMgr::HideAllPopPage(); }

// ---------------------------------------------------------------- sound

void PopPage_Setting::OnTapSound() {
  const auto settings = ProfileMgr::LocalSettings();
  settings->SoundOn = !settings->SoundOn;
  IsSoundOpen = settings->SoundOn;
  tapMusicCnt = 0;
  tapSoundCnt++;
}

void PopPage_Setting::OnTapMusic() {
  const auto settings = ProfileMgr::LocalSettings();
  settings->MusicOn = !settings->MusicOn;
  IsMusicOpen = settings->MusicOn;
  constexpr int kTaps = 5;
  if (tapSoundCnt == kTaps && ++tapMusicCnt == kTaps) SwitchConsole();
}

void PopPage_Setting::SwitchConsole() {
  Tarn::SGData::Put("#SettingDebug", true, Tarn::DataScope::Scene);
  const bool wasOn = StoredSettings::Get(CLIDebug::IsIntranetDebugKey, 0) == 1;
  CLIDebug::SetIntranetDebug(!wasOn);
  if (const auto console = FindFirst<CLIDebug>()) wasOn ? console->Uninit() : console->InitIntranetDebug();
  Android::ShowToast(wasOn ? "内网调试已关闭" : "内网调试已打开");
  Hide();
}

// ---------------------------------------------------------------- picture

void PopPage_Setting::ConfirmFunc(bool forceChange) {
  if (forceChange || FPSGroup != 1) return;
  ConfirmPage::Show(
      "Tip", "SwitchFPSMsg", "Cancel", [page = Ref(this)] { page->FPSGroup = 0; }, "Ok", nullptr, false, false);
}

void PopPage_Setting::StoreChoices() {
  const auto settings = ProfileMgr::LocalSettings();
  settings->PictrueQuality = PictrueGroup;
  settings->FPSQuality = FPSGroup;
  StoredSettings::Save();  // the game may not end properly
}

// ---------------------------------------------------------------- language and battles

void PopPage_Setting::OnTapLanguage() { PageMgr::ShowPopPage("PopPage_LanguageSetting"); }

/// Removes a red dot when the player opens what it points to.
static void TakeOff(Property<bool>& mark, const char* id) {
  if (!mark) return;
  MarkManager::CheckSetting(id);
  mark = false;
}

void PopPage_Setting::OnTapKeyPosition() {
  if (PageMgr::ShowPopPage("KeyPositionSettingPage")) Hide();
  TakeOff(KeyPosMarkVisible, "keyPos");
}
void PopPage_Setting::OnTapInstructions() {
  PageMgr::ShowPopPage("PopPage_Instructions");
  TakeOff(InstructionMarkVisible, "command");
}

void PopPage_Setting::OnTapTutorial() {
  if (RealtimeHelper::IsInGroup()) return TipsMar::Create("AlreadyInGroupRoom");
  ConfirmPage::Show("Tip", "EnterTutorialConfirmMsg", "Cancel", nullptr, "Ok",
                    {this, &PopPage_Setting::ReplayTutorial});
}

void PopPage_Setting::ReplayTutorial() {
  // The player may have joined a group since he was asked.
  if (RealtimeHelper::IsInGroup()) return TipsMar::Create("AlreadyInGroupRoom");
  if (!Common::Utility::InternetReachabe()) return PageHepler::ShowDisconnectPage();
  RealtimeClient::Disconnect();
  TutorialMgr::LearnHowToFight();
  GA::GameAnalysis::GA_TapTutorial();
}

// ---------------------------------------------------------------- the account

void PopPage_Setting::RefreshPage() {
  const Platform platform = GameConfig::Platform();
  const bool isOfficial = platform == Platform::Official;
  // A player who has an account of his own needs no binding.
  const bool isGuest = StoredSettings::Get("SignType", std::string()) == "Guest";
  AccountVisible = isOfficial ? isGuest : platform != Platform::China;
  if (AccountVisible) LikeDevice = LanguageManager::GetValue(isOfficial ? "BindingAccount" : "Account");
}

void PopPage_Setting::OnTapLinkDevice() {
  const Platform platform = GameConfig::Platform();
  if (platform == Platform::China) return;
  StoreChoices();  // the player may get another account there
  PageMgr::ShowPopPage(platform == Platform::Official ? "PopPage_AccountBinding" : "PopPage_DeviceLink");
}

void PopPage_Setting::OnTapBackLoad() {
  StoreChoices();  // before the account changes
  Identifys::SetUserId(std::nullopt);
  if (GameConfig::ChannelId() == "160136") SocialManager::Logout();
  Tarn::Utils::LoadToLevel1();
}

}  // namespace TarnGUI
