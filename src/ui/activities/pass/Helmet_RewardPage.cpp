#include "ui/activities/pass/Helmet_RewardPage.h"

#include "activities/GoldenHelmetProfile.h"
#include "battle/presentation/effects/small/ParticleControllerUtil.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/StoredSettings.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/activities/pass/GoldenHelmetPage.h"
#include "ui/lobby/LevelUpPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/RewardPreview.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

static const GoldenHelmetCfgData& Rewards() { return *CfgDataCollection::Get<GoldenHelmetCfgData>(); }

// ---------------------------------------------------------------- a level

void HelmetRewardCell::Fill(const std::string& text) {
  if (reward == text) return;
  reward = text;
  const auto rewards = ChestRewardResponseItem::Parse(reward);
  const auto item = rewards.empty() ? ChestRewardResponseItem() : rewards.front();
  rewardId = item.resId;
  Amt = item.amount;
  if (rewards.empty()) return;
  glm::vec3 euler(0), scale(1);
  Icon = UIDataUtils::GetRewardIcon(rewardId, euler, scale, 0, true);
  IconEuler = euler;
  IconScale = scale;
}

void HelmetRewardCell::Refresh(bool open, bool received, bool ticked) {
  const bool waitsForTick = received && !ticked && State == Waits;
  if (Amt > 0 && !waitsForTick) State = !open ? Closed : received ? Received : Waits;
}

void HelmetRewardContext::OnTapSilverReceive() {
  if (Silver->State == HelmetRewardCell::Waits) ProfileMgr::Get<GoldenHelmetProfile>()->ReceivePlatinumReward(Lev);
}
void HelmetRewardContext::OnTapGoldReceive() {
  if (Gold->State == HelmetRewardCell::Waits) ProfileMgr::Get<GoldenHelmetProfile>()->ReceiveGoldenReward(Lev);
}

static void Select(HelmetRewardContext& column, bool isSilver) {
  if (const auto page = FindOpenPage<Helmet_RewardPage>()) page->RefreshSelectedReward(&column, isSilver);
}
void HelmetRewardContext::OnTapSilverIcon() { Select(*this, true); }
void HelmetRewardContext::OnTapGoldIcon() { Select(*this, false); }

// ---------------------------------------------------------------- the page

void Helmet_RewardPage::OnBringIn() {
  if (RewardList.Count() == 0) MakeList();
  OnNewPeriod();
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Helmet_RewardPage::OnUserProfileUpdate));
  ProfileMgr::Get<GoldenHelmetProfile>()->TryRefreshSeason();
}

void Helmet_RewardPage::OnNewPeriod() {
  RefreshSeason();
  RefreshLevel();
  helmetLevel = HelmetLevel;
  OnPlayUnlockAni(ProfileMgr::Get<GoldenHelmetProfile>()->GetTicket() > 0, true);
  RefreshList(true);
  if (selected) return RefreshSelectedReward(selected, selectedIsSilver);
  if (const auto last = RewardList.GetItem(RewardList.Count() - 1)) ShowReward(*last->Gold, true);
}

void Helmet_RewardPage::OnFinishBringIn() {
  const auto columns = RewardList.Items();
  const auto first = std::ranges::find_if(columns, [](const auto& column) {
    return column->Silver->State == HelmetRewardCell::Waits || column->Gold->State == HelmetRewardCell::Waits;
  });
  const int index = first == columns.end() ? HelmetLevel.Value : static_cast<int>(first - columns.begin());
  if (!scroll || !loopItemWrapper) return;
  const glm::vec2 step = loopItemWrapper->ItemSize + loopItemWrapper->Spacing;
  ScrollRectExtend::MoveTargetToViewportInLoopList(scroll, index, step, glm::vec2(0), 0.5f);
}

void Helmet_RewardPage::OnDismiss() {
  StopAllTasks();
  GoldUnlockVis = false;
}

void Helmet_RewardPage::OnUserProfileUpdate() {
  RefreshLevel();
  const bool isLevelUp = helmetLevel < HelmetLevel;
  const auto levelUp = FindOpenPage<LevelUpPage>();
  const bool isCovered = isLevelUp || (levelUp && !levelUp->IsLevelUp);  // by the news of a new pass level
  OnPlayUnlockAni(ProfileMgr::Get<GoldenHelmetProfile>()->GetTicket() > 0, !isCovered);
  if (isLevelUp) PageMgr::ShowPopPage("LevelUpPage", PageParam::Hash("isLevelUp", false, "level", HelmetLevel.Value));
  helmetLevel = HelmetLevel;
  RefreshList(false);
}

void Helmet_RewardPage::RefreshLevel() {
  const int score = ProfileMgr::Get<GoldenHelmetProfile>()->GetCurrentScore(), level = Rewards().GetLevel(score);
  HelmetLevel = level;
  IsMax = level >= Rewards().MaxLevel();
  ProgressStr = IsMax ? LanguageManager::GetValue("Max")
                      : LocalNumbers::Format("{0}/{1}", score - Rewards().GetMinScore(level),
                                             Rewards().GetLevelUpNeedScore(level));
  LevProgress = IsMax ? 1 : Rewards().CalcLevelProgress(score);
}

void Helmet_RewardPage::RefreshSeason() {
  const auto running = Rewards().GetSeasonAtGivenTime(Tarn::TimeManager::Inst()->ServerTimestamp());
  const int lastId = ProfileMgr::Get<GoldenHelmetProfile>()->GetSeasonId();
  const auto season = running ? running : Rewards().GetSeason(lastId);
  Season = season ? season->number : lastId;
  look = season ? season->look : 1;
  CallWhileOpen(&Helmet_RewardPage::RefreshPerSec, 1, 1);
  RefreshPerSec();
}
/// Between two seasons the player can still collect what he has earned.
void Helmet_RewardPage::RefreshPerSec() {
  const double now = Tarn::TimeManager::Inst()->ServerTimestamp();
  const auto season = Rewards().GetSeasonAtGivenTime(now), next = Rewards().GetNextSeason(now);
  LeftTime = season || !next ? GoldenHelmetPage::LeftText(season ? season->closeTimestamp - now : 0)
                             : GoldenHelmetPage::LeftText(next->startTimestamp - now, "TimeToCollect");
}

// ---------------------------------------------------------------- the levels

void Helmet_RewardPage::MakeList() {
  for (int level = 1; level <= Rewards().MaxLevel(); level++) {
    const auto column = UIBindingHelper::GetItem(level - 1, RewardList);
    column->Lev = level;
  }
  if (loopItemWrapper) loopItemWrapper->SetMaxIndex(RewardList.Count());
}

void Helmet_RewardPage::RefreshList(bool ticked) {
  const auto profile = ProfileMgr::Get<GoldenHelmetProfile>();
  bool waits = false;
  for (const auto& column : RewardList.Items()) {
    const int level = column->Lev;
    const bool isReached = level <= HelmetLevel, hasGold = isReached && GoldUnlock;
    const bool hasSilver = profile->IsReceivedPlatinumReward(level), hasGolden = profile->IsReceivedGoldenReward(level);
    column->Silver->Fill(profile->RewardOf(level, GoldenHelmetProfile::Platinum));
    // If the player already had the reward and has just got coins for it, those are still shown.
    if (ticked || !hasGolden) column->Gold->Fill(profile->RewardOf(level, GoldenHelmetProfile::Golden));
    column->Silver->Refresh(isReached, hasSilver, ticked);
    column->Gold->Refresh(hasGold, hasGolden, ticked);
    waits |= (isReached && !hasSilver) || (hasGold && !hasGolden);
  }
  CanReceiveAll = waits && GoldUnlock;
}

void Helmet_RewardPage::OnPlayTickAni() {
  for (const auto& [level, rows] : std::exchange(newReceiveDic, {})) {
    const auto column = RewardList.GetItem(level - 1);
    if (!column) continue;
    if (rows & GoldenHelmetProfile::Platinum) column->Silver->Refresh(true, true, true);
    if (rows & GoldenHelmetProfile::Golden) column->Gold->Refresh(true, true, true);
  }
}

// ---------------------------------------------------------------- the lock

void Helmet_RewardPage::OnPlayUnlockAni(bool unlock, bool immediatelyShow) {
  GoldUnlock = unlock;
  const bool isNew = unlock && StoredSettings::Get(UnlockKey, 0) == 1;
  if (isNew && !immediatelyShow) return;  // the lock stays until the player can see it open
  GoldLockVis = !unlock;
  if (!isNew) return;
  StoredSettings::Set(UnlockKey, 0);
  Run(OpenLock());
}

void Helmet_RewardPage::OnTapTest() { Run(OpenLock()); }

Routine Helmet_RewardPage::OpenLock() {
  const TouchCover cover;
  GoldUnlockVis = true;
  ParticleControllerUtil::Play("UnlockParticle", 0);
  co_await RealSeconds(unlockTime + shownTime);
  GoldUnlockVis = false;
  ParticleControllerUtil::Play("GoldHelmetParticle", 0);
}

// ---------------------------------------------------------------- the large reward

static bool IsCoat(const std::string& rewardId) { return rewardId.starts_with("TZ_"); }

/// The season's best coat has a picture of its own.
void Helmet_RewardPage::ShowReward(const HelmetRewardCell& cell, bool isBest) {
  shownId = cell.rewardId;
  CanView = IsCoat(shownId);
  ShowCoatAd = CanView && isBest;
  glm::vec3 euler(0), scale(1);
  RewardIcon =
      ShowCoatAd ? UIDataUtils::GetHelmetCoatAdImage(look) : UIDataUtils::GetRewardIcon(shownId, euler, scale, 1, true);
  RewardAd = UIDataUtils::GetHelmetCoatAdIcon(look);
  RewardIconEuler = euler;
  RewardIconScale = scale;
  RewardAmt = cell.Amt;
  RewardName = LocalizeUtils::GetRewardName(shownId);
  RewardDes = LocalizeUtils::GetRewardDes(shownId);
}

void Helmet_RewardPage::RefreshSelectedReward(const Ref<HelmetRewardContext>& column, bool isSilver) {
  if (selected) selected->Silver->Selected = selected->Gold->Selected = false;
  selected = column;
  selectedIsSilver = isSilver;
  const auto& cell = isSilver ? column->Silver : column->Gold;
  cell->Selected = true;
  ShowReward(*cell, column->Lev == Rewards().MaxLevel());
}

// ---------------------------------------------------------------- what the controls do

/// Tells the player when there is no season.
static bool SeasonRuns() {
  if (!GoldenHelmetPage::helmetExpire) return true;
  TipsMar::Create(LanguageManager::GetValue("EventClosed_Tip1"));
  return false;
}

void Helmet_RewardPage::OnTapReceiveAll() {
  if (!CanReceiveAll) return;
  CanReceiveAll = false;
  ProfileMgr::Get<GoldenHelmetProfile>()->ReceiveAllLevelReward();
}
void Helmet_RewardPage::OnTapGoldLock() { TipsMar::Create(LanguageManager::GetValue("GoldVersionLockTip")); }
void Helmet_RewardPage::OnTapGetPoint() {
  const auto parent = ParentPage.Get().As<GoldenHelmetPage>();
  if (SeasonRuns() && parent && parent->Shown) parent->SelectTab(1);
}
void Helmet_RewardPage::OnTapBuyLevel() {
  if (SeasonRuns()) PageMgr::ShowPopPage("PopPage_BuyHelmetLevel");
}
void Helmet_RewardPage::OnTapAdvance() {
  const auto parent = ParentPage.Get().As<GoldenHelmetPage>();
  if (SeasonRuns() && parent && parent->Shown) parent->ShowAdvancePage();
}
void Helmet_RewardPage::OnTapViewReward() {
  if (CanView) RewardPreview::ShowCloseUp(shownId, {"GoldenHelmetPage", "Helmet_RewardPage", ""});
}

}  // namespace TarnGUI
