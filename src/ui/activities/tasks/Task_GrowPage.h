#pragma once
#include "config/tasks/GrowUpCfgData.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A milestone in the chain.
class GrowContext : public ItemContext {
 public:
  Property<int> Level;
  Property<std::string> Icon, BubbleIcon;
  /// Whether this milestone opens functions.
  Property<bool> BubbleVisible;
  Property<std::string> UnlockTip;
  // The line to the next one.
  Property<bool> LineVisible, NextOpen;
  Property<bool> Received;
  GrowUpPointStatus state = GrowUpPointStatus::Lock;

  void Refresh();
};

/// The milestones on a player's way up. One of them is selected, and shown with all details.
class Task_GrowPage : public AbstractPage {
 public:
  Property<int> Level;
  Property<bool> HasFuncUnlock;
  Property<std::string> UnlockTip;  // the functions that it opens, one a line
  Property<int> GoldLimit;          // how much gold battles can give in a day
  Property<int> RewardGold;
  Property<bool> HasRewardSecond;
  Property<int> RewardSecondVal;
  Property<int> SelectedIndex;
  /// A `GrowUpPointStatus`.
  Property<int> State;
  Collection<GrowContext> GrowList;
  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void GrowList_OnItemSelect(const Ref<ItemContext>& row);
  void OnUserProfileUpdate();
  void OnTapReceive();

 private:
  void Select(int index);
  /// Fills a few rows each frame, then selects the first milestone whose reward waits, or else the last one reached.
  Routine InitMileStone();
};

}  // namespace TarnGUI
