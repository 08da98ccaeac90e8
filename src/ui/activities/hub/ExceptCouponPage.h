#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/activities/hub/DailyActiveItem.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The tasks of one activity. It is a part of the hub, which says which activity that is.
class ExceptCouponPage : public AbstractPage {
 public:
  Collection<DailyActiveItem> ItemList;
  Property<std::string> ActivityTime, ActiveInfoText;

  Ref<ScrollView> rect;

  void OnBringIn() override;
  void OnDismiss() override;
  /// Shows an activity, and scrolls to the first reward that waits.
  void RefreshPage(ActivityType type);
  void AfterGetRefresh();
  /// Some gifts come and go while the page is open. The list stays where the player has scrolled it.
  void CheckHours();

 private:
  /// False when the activity has no list, or isn't running.
  bool Fill();
  /// The next row of the list. `index` is its number in the activity's profile.
  Ref<DailyActiveItem> AddItem(int index, const std::string& info);

  void ShowTasks();
  void ShowLoginDays();
  void ShowPeriods();
  void ShowShare();
  void ShowVouchers();
  Routine MoveToReward(int position);

  ActivityType mActivityType{};
  int _count = 0;  // how many rows are filled
};

}  // namespace TarnGUI
