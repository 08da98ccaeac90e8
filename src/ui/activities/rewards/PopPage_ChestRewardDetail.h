#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/shop/LuckyRewardContext.h"

namespace TarnGUI {

/// Lists all that a lucky chest ("id") can give, planes first.
class PopPage_ChestRewardDetail : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<LuckyRewardContext> RewardList;
  Ref<ScrollView> scroll;

  void OnBringIn() override;
  void OnDismiss() override;

 private:
  /// Fills a few rows in each frame.
  Routine MakeList(int chestId);
};

/// A plane in the strip of the page of the lucky chests.
class RewardPlaneContext : public ItemContext {
 public:
  int planeId = 0;
  Property<std::string> BgIcon, PlaneIcon, PlaneName, CatIcon;
  Property<float> PlanePower;
};

}  // namespace TarnGUI
