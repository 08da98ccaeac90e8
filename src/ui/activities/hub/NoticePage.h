#pragma once
#include "ui/activities/hub/DailyActiveBtn.h"
#include "ui/activities/tasks/Task_DailyPage.h"
#include "ui/pages/AbstractPage.h"

class BulletinCfgItem;

namespace TarnGUI {

/// The notices to all players. One counts as read when the player opens it; with a reward, when he takes that.
class NoticePage : public AbstractPage {
 public:
  Collection<DailyActiveBtn> BtnList;
  Property<std::string> NoticeTitle, Info;
  /// What the notice has besides its text: 0 nothing, 1 a reward, 2 a page in the browser.
  Property<int> IsActive;
  /// The reward is taken.
  Property<bool> IsChecked;
  Collection<RewardContext> ItemList;

  void OnCreate() override;
  void OnBringIn() override;
  void BtnList_OnItemSelect(const Ref<ItemContext>& item);
  /// Refreshes the list.
  void Refresh();
  /// Shows the selected notice.
  void RefreshContent();
  void RefreshMark();

  void OnTapGet();
  void OnTapDownLoad();

 private:
  Ref<BulletinCfgItem> Chosen() const;

  int mCurrentId = 0;
};

}  // namespace TarnGUI
