#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/activities/hub/DailyActiveItem.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What there is to do in an activity: a part of the hub, which says in which one.
class ExceptCouponPage : public AbstractPage {
 public:
  Collection<DailyActiveItem> ItemList;
  Property<std::string> ActivityTime, ActiveInfoText;

  Ref<ScrollView> rect;

  void OnBringIn() override;
  void OnDismiss() override;
  /// Begins at the first reward that waits.
  void RefreshPage(ActivityType type);
  void AfterGetRefresh();
  /// Some gifts come and go while the player looks. The list stays where he has scrolled it.
  void CheckHours();

 private:
  /// False when there is nothing to fill in.
  bool Fill();
  /// The next row of the list. `index` is how the activity's profile knows it.
  Ref<DailyActiveItem> AddItem(int index, const std::string& info);

  void ShowTasks();
  void ShowLoginDays();
  void ShowPeriods();
  void ShowShare();
  void ShowVouchers();
  Routine MoveToReward(int position);

  ActivityType mActivityType{};
  int _count = 0;  // of the rows that are filled
};

}  // namespace TarnGUI
