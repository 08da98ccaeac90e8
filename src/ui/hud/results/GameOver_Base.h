#pragma once
#include "config/CostType.h"
#include "engine/ui/layout/Box.h"
#include "ui/hud/results/GameOverRewardItemAnimation.h"
#include "ui/pages/AbstractPage.h"

enum class GameMode;

namespace TarnGUI {

/// A reward on a result page.
class GameOverRewardItemContext : public ItemContext {
 public:
  Property<std::string> RewardIcon, RewardAmount, RewardName;
  /// How much of the reward came from boosts.
  Property<std::string> RewardExtraTip;
  Property<glm::vec3> IconScale;
};

/// The base of pages that show how a battle ended and what it gave. There is one for each kind of mode: its `OnCreate`
/// fills the page from `BattleStatusMgr`. Its buttons lead back, or into the next battle.
class GameOver_Base : public AbstractPage {
 public:
  static const Color WinColor, LoseColor, DrawColor;

  Property<std::string> Title, SubTitle;
  Property<Color> TitleColor;
  /// The plane that the player flew last, as he has painted it.
  Property<std::string> PlanePicture;
  Property<bool> IsVictory;
  /// Whether there is a scoreboard to open, and whether it is open.
  Property<bool> ResultBtnVisible{true}, ShowGameData;
  Collection<GameOverRewardItemContext> RewardList;
  /// Shown in place of rewards when there are none.
  Property<std::string> RewardTip;
  /// How much gold battles have given today, of what they may give; `RewardShare` is the same from 0 to 1.
  Property<std::string> RewardLimit;
  Property<float> RewardShare;
  Property<bool> IsLimite;
  /// A button without a text is hidden.
  Property<std::string> Btn1Label, Btn2Label;

  /// Covers the right of the screen. The battle's picture moves into what is left.
  Ref<Box> panel;

  /// False while the rewards come in, one after the other.
  bool IsAnimationFinished = true;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void LateUpdate() override;

  // ---- the buttons. They do nothing until all pages that follow a battle have been shown
  virtual void OnTapBtn1();
  virtual void OnTapBtn2();
  void OnTapResult();
  /// Shows all rewards at once.
  void FinishAnimation();

  /// Shows what the battle gave, in the rows from `rewardCnt` on. With `needTimeGap` the page opens first.
  void RefreshReward(int rewardCnt, bool needTimeGap);
  static bool HideDailyMaxGold(GameMode mode);
  /// Brings in `count` rows, one after the other.
  Routine PlayRewardAnim(int count, bool needTimeGap);

 protected:
  /// A number of the battle's result; 0 if it isn't there.
  static int Result(const char* key);
  // ---- a row for each reward; `extra` is how much of it came from boosts
  void ShowExp(int index, int exp, int extra);
  void ShowCost(int index, CostType cost, const std::string& amount, int extra, float scale);
  /// Shows currencies, whose names are also the keys of the result. Gives the next free row.
  int ShowCosts(int index, const std::vector<CostType>& costs, float scale);

  static constexpr float bigScale = 2, smallScale = 0.8f;  // of icons

 private:
  void ShowReward(int index, const std::string& icon, const std::string& name, const std::string& amount, int extra,
                  float scale);
  void CollectItems();
  /// Puts the battle's picture where it belongs. Called each frame, since the window may change its shape.
  void MovePicture() const;

  float _pictureWay = 0;  // from the screen's middle to the middle of what the panel leaves free: 0 to 1
  std::vector<Ref<GameOverRewardItemAnimation>> AnimItems;
};

}  // namespace TarnGUI
