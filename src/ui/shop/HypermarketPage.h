#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

class HyperMarketModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<int> SelectedIndex;
  /// The page of the last tab: see `OnTapGiveBtn`.
  Property<int> SubIndex;
  Collection<CommonTabBtnContext> BtnList;
  /// All kinds of money; each tab shows some.
  Collection<ResContext> ResList;

  // The pages that the player came from.
  std::string fromPopPage, fromBasePage, fromBaseTabPage;

  virtual void OnTapReturn();
  /// Opens one of the pages for gifts: 1 planes, 2 coats, 3 coins.
  virtual void OnTapGiveBtn(const List& param);
};

/// The shop: tabs at the side, each a page of its own. Parameters: "Index", the tab, and where to return to.
class HypermarketPage : public ModelPage<HyperMarketModel> {
 public:
  /// The list of tabs.
  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

  virtual void RedircetToSubPage(int pageIndex);
  /// The button of a tab, by its id like "Give"; none when there is no such tab.
  Ref<CommonTabBtnContext> GetTabBtn(const std::string& btnId) const;
  void SetShopBtn();
  void BtnOnClick(Ref<ItemContext> item);
  /// Refreshes the red dots of all tabs.
  void RefreshMark();
  void RefreshResList();
  void RefreshEconomy();

 private:
  void InitResList();

  Ref<CommonTabBtnContext> mLastBtn;
};

}  // namespace TarnGUI
