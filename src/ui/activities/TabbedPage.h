#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// A full screen whose tabs are pages of their own, with the player's diamonds and gold above.
class TabbedPage : public AbstractPage {
 public:
  /// The number of the tab that is shown. The next opening begins with it.
  Property<int> ActiveIndex;
  Collection<ResContext> ResList;
  Collection<CommonTabBtnContext> BtnList;

  void OnCreate() override;
  /// The parameter "Index" is the number of the tab to show.
  void OnRefresh() override;
  void OnBringIn() override;
  virtual void OnTapReturn() = 0;
  void BtnList_OnItemSelect(const Ref<ItemContext>& row);
  /// Shows the tab with this number, or the nearest one if there is none.
  void SelectTab(int number);
  /// Called when the player's money or his rewards have changed.
  virtual void Refresh();

 protected:
  struct Tab {
    const char* Text;
    const char* Page;
    bool (*HasMark)() = nullptr;
  };
  TabbedPage(std::vector<Tab> tabs, int firstIndex) : _tabs(std::move(tabs)), _firstIndex(firstIndex) {}

 private:
  const std::vector<Tab> _tabs;
  const int _firstIndex;
};

}  // namespace TarnGUI
