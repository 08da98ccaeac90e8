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
  /// Another day or period has begun, or ended.
  void CheckStale();
  void RefreshMark();
  void Update() override;

  // ---- its steps
  /// Whether there is anything new to show.
  bool TryRefreshStaleData();
  /// Since it was last asked.
  bool IsSwitchToNewDay();
  /// Looks what runs.
  void SetBtnInfo();
  /// Shows that, and the first of it.
  void SetBtn();

 private:
  std::vector<ActivityInfo> _allActivityList;
  std::string _today;
};

}  // namespace TarnGUI
