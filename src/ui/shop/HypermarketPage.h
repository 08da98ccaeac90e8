#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class HyperMarketModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  /// Opens one of the tabs for gifts: 1 planes, 2 coats, 3 coins.
  virtual void OnTapGiveBtn(const List& param);
};

/// The shop.
class HypermarketPage : public ModelPage<HyperMarketModel> {
 public:
  void OnCreate() override;
  void OnBringIn() override;
  virtual void RedircetToSubPage(int index);
};

}  // namespace TarnGUI
