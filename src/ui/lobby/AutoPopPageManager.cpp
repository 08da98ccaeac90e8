#include "ui/lobby/AutoPopPageManager.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/settings/AppCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/SGData.h"
#include "core/time/TimeManager.h"
#include "hangar/tutorials/HangarGuider.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/SocialAccountChecker.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/PageMgr.h"

namespace Tarn {

constexpr const char *kSeasonPage = "PopPage_HelmetOpen", *kOfferPage = "FirstPayPage";
/// In the order in which they open.
constexpr const char* kPages[] = {kSeasonPage, kOfferPage, "DailySignPage", "DailyFilexiblePage"};

// ---------------------------------------------------------------- which pages are due

static std::string FlagOf(const std::string& pageName) { return "AutoPop_" + pageName; }
void AutoPopPageManager::SetFlag(const std::string& key, int value) {
  if (!std::ranges::count(kPages, key, &FlagOf)) return;  // only the flags of these pages can be set
  ProfileMgr::Prefs().SetInt(key, value);
  if (key == FlagOf(kSeasonPage)) SetHelmetOpenShown();
}

constexpr const char* kLastSeason = "CurrentHelmet";
void AutoPopPageManager::SetHelmetOpenShown() {
  ProfileMgr::Prefs().SetInt(kLastSeason, ProfileMgr::Get<GoldenHelmetProfile>()->GetSeasonId());
}
bool AutoPopPageManager::InActiveGoldenHelmetSeason() {
  const double now = TimeManager::Inst()->ServerTimestamp();
  return CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonAtGivenTime(now) != nullptr;
}
bool AutoPopPageManager::NeedShowHelmetOpen() {
  const int season = ProfileMgr::Get<GoldenHelmetProfile>()->GetSeasonId();
  return InActiveGoldenHelmetSeason() && season > 0 && season != ProfileMgr::Prefs().GetInt(kLastSeason);
}

constexpr const char* kLastShowTime = "AutoPop_LastShowTime";
std::string AutoPopPageManager::LastShowTime() { return ProfileMgr::Prefs().GetString(kLastShowTime); }
bool AutoPopPageManager::IsNewerDay() {
  const std::string today = TimeManager::Inst()->ClientTrustyNowTime().ToString("MM/dd/yyyy");
  return !LastShowTime().starts_with(today);
}
void AutoPopPageManager::Init() {
  if (IsNewerDay()) ResetState();
}
void AutoPopPageManager::ResetState() {
  for (const std::string page : kPages) {
    if (page != kOfferPage && (page != kSeasonPage || NeedShowHelmetOpen())) SetFlag(FlagOf(page), 0);
  }
  ProfileMgr::Prefs().SetString(kLastShowTime,
                                TimeManager::Inst()->ClientTrustyNowTime().ToString("MM/dd/yyyy hh:mm:ss"));
  curShowPageIndex = -1;
}

void AutoPopPageManager::PopPageVisMgr(const std::string& pageName, int value, bool force) {
  if (force || IsNewerDay()) SetFlag(FlagOf(pageName), value);
}

// ---------------------------------------------------------------- opening them

void AutoPopPageManager::AutoPop() {
  if (TutorialMgr::IsWork()) return;
  Init();
  StopAllTasks();
  Run(Show());
}

bool AutoPopPageManager::AnyPopPageOn() {
  return std::ranges::any_of(PageMgr::UIParent()->Children(), [](const Ref<SceneObject>& object) {
    const auto page = object->Get<TarnGUI::AbstractPage>();
    return page && page->Shown && page->PageType == PageType::PopPage;
  });
}
/// These pages must not open while the player is on his way to another one.
bool AutoPopPageManager::CanShowNext() {
  const auto page = Get<TarnGUI::MainPage>();
  return (!page || page->Stays()) && !TutorialMgr::IsWork() && !AnyPopPageOn();
}
Routine AutoPopPageManager::Rest() {
  do co_await Seconds(0.3f);
  while (!CanShowNext());
}

bool AutoPopPageManager::IsDue(const std::string& pageName) {
  return ProfileMgr::Prefs().GetInt(FlagOf(pageName)) == 0 && (pageName != kSeasonPage || InActiveGoldenHelmetSeason());
}
void AutoPopPageManager::ShowPage(const std::string& pageName) {
  if (!IsDue(pageName)) return;
  PageMgr::ShowPopPage(pageName);
  SetFlag(FlagOf(pageName), 1);
}

void AutoPopPageManager::SkipOpened() {
  for (const char* page : kPages) {
    if (PageMgr::IsPageActice(page) && IsDue(page)) SetFlag(FlagOf(page), 1);
  }
}

Routine AutoPopPageManager::Show() {
  co_await CheckUnlockWorldChat();
  if (TutorialMgr::HasToLearn(TutorialStage::T1)) {  // new players are first led to a battle
    co_await Rest();
    GuideTapFightButtonIfNeed();
    for (; TutorialMgr::HasToLearn(TutorialStage::T1); co_await Seconds(0.3f)) SkipOpened();
    co_return;
  }
  while (curShowPageIndex + 1 < std::ssize(kPages)) {
    co_await Seconds(0.3f);
    SkipOpened();
    if (CanShowNext()) ShowPage(kPages[++curShowPageIndex]);
  }
  co_await Seconds(0.2f);
  co_await Until([] { return !PageMgr::IsPageActice(*std::rbegin(kPages)); });
  curShowPageIndex = -1;
  if (!TutorialMgr::IsWork()) OnComplete();
}
void AutoPopPageManager::OnComplete() { SocialAccountChecker::CheckAccount(); }

// ---------------------------------------------------------------- leading new players on

Routine AutoPopPageManager::CheckUnlockWorldChat() {
  if (!CfgDataCollection::Get<AppCfgData>()->OpenExtraGuide) co_return;
  const bool levelUp = SGData::GetBool("@LevelUp", false, DataScope::Game);
  co_await NextFrame;
  if (!levelUp || UserProfile::Inst()->Level != CfgDataCollection::Get<MiscCfgData>()->WorldChatLimitLev) co_return;
  co_await Rest();
  TutorialMgr::StartWork(TutorialStage::F7);
}

void AutoPopPageManager::GuideTapFightButtonIfNeed() {
  if (TutorialMgr::IsWork() || !TutorialMgr::HasToLearn(TutorialStage::T1)) return;
  if (!HangarGuider::Inst()->UiCtrl->HasFreeFinger("FF001")) TutorialMgr::StartWork(TutorialStage::T1);
}

}  // namespace Tarn
