#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/activities/hub/ActivityInfo.h"
#include "ui/activities/hub/DailyActiveBtn.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The hub of the activities: a tab for each one that runs now, beside what there is to do.
class DailyActivePage : public AbstractPage {
 public:
  Collection<DailyActiveBtn> BtnList;

  Ref<ScrollView> rect;

  void OnCreate() override;
  void OnBringIn() override;
  void BtnList_OnItemSelect(const Ref<ItemContext>& item);
  /// Called every few seconds: refreshes the tabs when another day or period has begun, or ended.
  void CheckStale();
  void RefreshMark();
  void Update() override;

  // ---- its steps
  /// Finds out what runs now. False when nothing has changed.
  bool TryRefreshStaleData();
  /// Whether another day has begun since the last call.
  bool IsSwitchToNewDay();
  /// Reads all activities anew.
  void SetBtnInfo();
  /// Shows the tabs of what runs, and opens the first one.
  void SetBtn();

 private:
  std::vector<ActivityInfo> _allActivityList;
  std::string _today;
};

}  // namespace TarnGUI
