#pragma once
#include <map>

#include "ui/binding/LoopItemWrapper.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What a level of the season pass gives in one of its two rows.
class HelmetRewardCell : public Context {
 public:
  enum CellState { Closed = 0, Waits = 1, Received = 2 };

  std::string reward, rewardId;  // with its amount, and without
  Property<std::string> Icon;
  Property<glm::vec3> IconEuler, IconScale;
  /// 0 when there is no reward.
  Property<int> Amt;
  Property<bool> Selected;
  /// A `CellState`.
  Property<int> State;

  void Fill(const std::string& reward);
  /// A reward that was just received looks as before until its tick is played.
  void Refresh(bool open, bool received, bool ticked);
};

/// A level of the season pass: the upper row is for everybody, the lower one for those with a ticket.
class HelmetRewardContext : public ItemContext {
 public:
  Property<int> Lev;
  Ref<HelmetRewardCell> Silver = New<HelmetRewardCell>(), Gold = New<HelmetRewardCell>();

  void OnTapSilverReceive();
  void OnTapGoldReceive();
  void OnTapSilverIcon();
  void OnTapGoldIcon();
};

/// The rewards of the season pass. One of them is shown large.
class Helmet_RewardPage : public AbstractPage {
 public:
  /// The stored setting that is 1 while the player has yet to see how the golden row opens.
  static constexpr const char* UnlockKey = "PlayUnlockAni";

  // ---- the player's level
  Property<int> HelmetLevel, Season;
  Property<bool> IsMax;
  Property<std::string> ProgressStr, LeftTime;
  Property<float> LevProgress;

  // ---- the reward that is shown large
  Property<std::string> RewardIcon, RewardName, RewardDes;
  Property<glm::vec3> RewardIconEuler, RewardIconScale;
  Property<int> RewardAmt;
  Property<bool> CanView;  // whether it can be shown on its plane
  /// Whether it is the season's best coat, which has a banner.
  Property<bool> ShowCoatAd;
  Property<std::string> RewardAd;

  // ---- the lock of the golden row
  /// Whether the player can take the golden rewards, too.
  Property<bool> GoldUnlock;
  Property<bool> GoldLockVis, GoldUnlockVis;

  Collection<HelmetRewardContext> RewardList;
  Property<bool> CanReceiveAll;
  /// What was just received, by level: the bits of `GoldenHelmetProfile::Row`.
  std::map<int, int> newReceiveDic;

  Ref<ScrollView> scroll;
  Ref<LoopItemWrapper> loopItemWrapper;
  /// Seconds for the lock to open, and to stay on the screen afterwards.
  float unlockTime = 0.6f, shownTime = 1.5f;

  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void OnUserProfileUpdate();
  void RefreshPerSec();

  /// Shows how the golden row opens, if the player hasn't seen that yet.
  void OnPlayUnlockAni(bool unlock, bool immediatelyShow);
  /// Shows that in any case, for developers who change it.
  void OnTapTest();
  /// Plays the ticks of the rewards that were just received.
  void OnPlayTickAni();
  void RefreshSelectedReward(const Ref<HelmetRewardContext>& column, bool isSilver);

  // ---- what the controls do
  void OnTapReceiveAll();
  void OnTapGoldLock();
  void OnTapGetPoint();
  void OnTapBuyLevel();
  void OnTapAdvance();
  void OnTapViewReward();

 private:
  void RefreshLevel();
  void RefreshSeason();
  void ShowReward(const HelmetRewardCell& cell, bool isBest);
  void MakeList();
  void RefreshList(bool ticked);
  Routine OpenLock();

  int helmetLevel = 0;  // the last level for which the player was congratulated
  int look = 1;         // the season's `look`
  Ref<HelmetRewardContext> selected;
  bool selectedIsSilver = false;
  std::string shownId;  // the id of the large reward
};

}  // namespace TarnGUI
