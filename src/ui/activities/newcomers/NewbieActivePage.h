#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/activities/hub/DailyActiveBtn.h"
#include "ui/activities/hub/DailyActiveItem.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A level of the fund, or a number of victories in the team carnival. `mIndex` is its number in their profiles.
class GrowUpItem : public DailyActiveItem {
 public:
  bool IsGrowFund = false;

  void Click() override;
};

/// A plane that can be earned with medals.
class PlaneCardItem : public ItemContext {
 public:
  int mCarId = 0;  // the id of the task
  int mReward = 0;
  Property<std::string> PlaneName, TargetNum, ImageChange, UnfinishText;
  /// A `RewardTaskState`.
  Property<int> ItemState;

  /// Takes the plane, or shows it.
  void Click() override;
};

/// What new players find in their first days: the fund, planes for medals, and the team carnival.
class NewbieActivePage : public AbstractPage {
 public:
  Collection<DailyActiveBtn> LeftBtnList;
  Collection<GrowUpItem> GrowUpItemList;
  Collection<PlaneCardItem> PlaneCardList;
  Property<std::string> ActivityTime, ActivityInfo;
  /// Whether the list of rewards is shown, not that of planes.
  Property<bool> IsGrowUpShow;
  /// Only for the fund: what the player has paid, and whether he can pay more.
  Property<bool> IsGrowFound;
  Property<std::string> ChargeMoney;
  Property<bool> CanCharge;  // false when later payments don't count for the fund any more

  Ref<ScrollView> mScrollRect;

  void OnCreate() override;
  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnDismiss() override;
  void Update() override;
  void SetLeftBtnGroup();
  void BtnClick(const Ref<ItemContext>& item);
  void RefreshPage();
  void RefreshMark();
  void ChargeBtn();

 private:
  void ShowFund();
  void ShowMedals();
  void ShowCarnival();
  Routine AutoMove(int index);

  int _chosen = 0;  // the `actId` of the selected button
};

}  // namespace TarnGUI
