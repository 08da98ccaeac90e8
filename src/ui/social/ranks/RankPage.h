#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// The three rankings: players of all time, players and teams of this season. With the parameter "useLastBtn", whatever
/// its value, it begins with the second one; otherwise with the one that was shown last.
class RankPage : public AbstractPage {
 public:
  Property<int> ActiveIndex;  // from 1
  Collection<CommonTabBtnContext> BtnList;
  Collection<ResContext> ResList;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapReturn();

  void BtnList_OnItemSelect(Ref<ItemContext> item);
  void Refresh();

 private:
  Ref<CommonTabBtnContext> lastSelectedBtn;
};

}  // namespace TarnGUI
