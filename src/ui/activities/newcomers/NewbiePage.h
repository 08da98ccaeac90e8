#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/activities/hub/DailyActiveItem.h"
#include "ui/activities/tasks/Task_DailyPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// One of the seven days.
class HappyBtn : public CommonTabBtnContext {
 public:
  int mIndex = 0;  // from 1 on
  /// Whether the day has yet to come.
  Property<bool> BtnMask;
};

/// A task of a day. `mIndex` is its `combineId`.
class NewPlayerHappyItem : public DailyActiveItem {
 public:
  int mPage = 0;  // the page where it can be done
  Property<std::string> MissionName;

  void Click() override;
};

/// A box that opens when the player has done enough tasks.
class HappyBottomItem : public ScoreBoxContext {
 public:
  std::string mRewards;

  void Click() override;
};

/// The event of a player's first seven days: each brings seven tasks, and boxes wait for those who do many.
class NewbiePage : public AbstractPage {
 public:
  Collection<HappyBtn> LeftBtnList;
  Collection<NewPlayerHappyItem> ItemList;
  Collection<HappyBottomItem> BottomItemList;
  Property<std::string> Info;
  Property<float> PrograssNum;
  Property<std::string> PrograssText;
  /// How long the event still lasts.
  Property<std::string> TimeInfo;

  Ref<ScrollView> mScroll;
  Ref<Box> scoreProgressRect;
  float scoreBoxWidth = 140;

  void OnCreate() override;
  void OnBringIn() override;
  void OnNewPeriod() override;
  void OnDismiss() override;
  void BtnList_Click(const Ref<ItemContext>& item);
  void RefreshItems();
  void RefreshTimeInfo();

  // ---- its steps
  /// Shows the tasks of a day.
  void RefreshItem(int day);
  void RefreshBottomItem();
  void RefreshMark();

 private:
  void RefreshDays();

  int _day = 1;  // the day that is shown
};

}  // namespace TarnGUI
