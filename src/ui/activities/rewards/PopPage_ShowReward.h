#pragma once
#include "engine/object/Ease.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "ui/pages/AbstractPage.h"
#include "ui/shop/LuckyRewardContext.h"

namespace TarnGUI {

/// One thing that the player has got.
class GotRewardContext : public ItemContext {
 public:
  Ref<LuckyRewardContext> Target = New<LuckyRewardContext>();
  Property<int> Amt;
  Property<bool> Active;
  /// Whether this reward has appeared. Rewards do so one after the other.
  Property<bool> ShowContent;
  // A reward that the player already had becomes this many lucky coins.
  Property<bool> IsConver;
  Property<int> ConvertNum;

  /// Tells what the reward is while a finger stays on it. A short tap is for the page.
  void OnLongPress(const List& param);
  void OnTap();

 private:
  int _bubble = 0;  // the delayed call that will show the bubble
};

/// Shows what the player has got. Every claim of rewards ends with it.
///   PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
/// "rewardList" are `ChestRewardResponseItem`s. They appear one by one, unless "needAnim" is false. What the player
/// already had is marked: planes by "Convert", coats and frames by their `extra`; both need "detail", the source. Over
/// a lucky chest the page waits until that is open, unless "hasPlane" is true.
class PopPage_ShowReward : public NewsPage {
 public:
  Property<bool> Active;
  Property<glm::vec2> BgSize, ViewSize;
  Collection<GotRewardContext> RewardList;

  // ---- parts of the template. If one is missing, what needs it does nothing
  Ref<Graphic> mask;
  Ref<ScrollView> scroll;
  Ref<CanvasGroup> cg;

  // Panels for up to 5, 10, 15 and more rewards.
  glm::vec2 size_1{1600, 240}, size_2{1600, 400}, size_3{1600, 570}, size_4{1600, 760};
  float waitTime = 0.2f;  // after the chest has opened
  float fadeInTime_mask = 0.2f, fadeInTime_scroll = 0.25f;
  Ease fadeInEase_scroll = Ease::Linear;
  float startScale_scroll = 1.5f;
  Ease scaleEase_scroll = Ease::Linear;
  float rewardAppearInterval = 0.2f;

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnFinishDismiss() override;
  /// The first tap shows all rewards that have yet to appear.
  void OnTapClose() override;

 private:
  using Rewards = std::vector<ChestRewardResponseItem>;

  void RefreshViewSize(int count);
  void LoadRewards(const Rewards& rewards);
  void ShowConverted(GotRewardContext& row, const std::string& resId, const std::string& source);
  Routine PlayAnim();
  Routine CheckIsChestAnimOver();

  bool fromLucky = false;    // the page lies over that of the lucky chests
  bool showInQueue = false;  // rewards appear one by one
  bool isTweening = false;   // some have yet to appear
};

}  // namespace TarnGUI
