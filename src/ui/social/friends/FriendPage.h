#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// The player's friends, and players who might become friends: five tabs, each a page of its own. The parameter "id" is
/// the tab to begin with.
class FriendPage : public AbstractPage {
 public:
  /// "12/50"
  Property<std::string> MyFriendCnt;
  Property<int> SelectedIndex;
  Collection<CommonTabBtnContext> BtnList;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnTapReturn();

  void BtnList_OnItemSelect(Ref<ItemContext> item);
  void RefreshMyFriendCount();
  void RefreshMark();

  // ---- its steps
  void InitBtnList();

 private:
  void SelectTab(int index);

  Ref<CommonTabBtnContext> lastSelectedBtn;
};

}  // namespace TarnGUI
