#include "ui/lobby/LevelUpPage.h"

#include "activities/GoldenHelmetProfile.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/SGData.h"
#include "core/content/GameConfig.h"
#include "engine/net/Threads.h"
#include "engine/text/Text.h"
#include "platform/Android.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "server/regions/ServerConfig.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/activities/pass/Helmet_RewardPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/WebPage.h"

namespace TarnGUI {

void LevelUpPage::OnBringIn() {
  IsLevelUp = Param["isLevelUp"].As<bool>();
  const int level = Param.GetInt("level");
  if (!IsLevelUp) {
    const int score = ProfileMgr::Get<GoldenHelmetProfile>()->GetCurrentScore();
    GoldenHelmetLevel = level != 0 ? level : CfgDataCollection::Get<GoldenHelmetCfgData>()->GetLevel(score);
    return;
  }
  Level = level != 0 ? level : UserProfile::Inst()->Level;
  // Tells the main page to look for what opens at this level. That may only happen after the next start.
  Tarn::SGData::Put("@LevelUp", true, Tarn::DataScope::Game);
  ProfileMgr::LocalUserProfile()->SetUntoldLevel(Level);
}

void LevelUpPage::OnFinishBringIn() {
  UnitsAudioHelper::PlayeUIClip(IsLevelUp ? "PlayeraLevelUp" : "GoldHelmetLevelUp");
}

void LevelUpPage::OnDismiss() { Param.Clear(); }  // the next show may leave the level out
void LevelUpPage::OnFinishDismiss() { IsLevelUp ? CheckRatePage() : GoldHelUnlockAni(); }
void LevelUpPage::OnTapQuit() { Hide(); }

void LevelUpPage::GoldHelUnlockAni() {
  if (const auto rewards = FindOpenPage<Helmet_RewardPage>()) rewards->OnPlayUnlockAni(rewards->GoldUnlock, true);
}

// ---------------------------------------------------------------- the player's opinion

void LevelUpPage::CheckRatePage() {
  if (Level >= 5 && (Level - 5) % 3 == 0) ShowRatePage();
}

void LevelUpPage::ShowRatePage() {
  const auto answer = [](int button) {
    Log::Info(Format("Android ShowDialog : {0}", button));
    constexpr int kNegative = -2;
    if (button == kNegative) PostToMain([] { ShowWebPage(ServerConfig::RateUrl()); });
  };
  Android::ShowDialog(LocalizeUtils::GetRateTitle(GameFramework::GameConfig::ChannelId()),
                      LanguageManager::GetValue("RateHint"), LanguageManager::GetValue("RateLater"),
                      LanguageManager::GetValue("RateReview"), false, answer);
}

}  // namespace TarnGUI
