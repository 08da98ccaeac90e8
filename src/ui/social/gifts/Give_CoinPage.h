#pragma once
#include "engine/ui/controls/Slider.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A pack of friendship coins, for real money.
class GiveCoinContext : public ItemContext {
 public:
  std::string primaryKey, productId;
  Property<std::string> ItemName, Icon, Price;
  Property<int> Amount;
  /// Whether the first purchase of this pack gives more: `FirstBonus`.
  Property<bool> FirstChargeActive;
  Property<int> FirstBonus;

  void Click() override;
};

/// The shop's tab of friendship coins: buys them (1), or sells them for diamonds (2).
class Give_CoinPage : public AbstractPage {
 public:
  Property<int> ActiveIndex;
  Collection<GiveCoinContext> CoinList;
  // ---- selling
  Property<int> CurrentNum;  // that the player has
  Property<float> SalePercent;
  Property<int> GotDiamond;
  /// "7/20"
  Property<std::string> SaleNumStr;
  Property<Color> AddBtnColor, ReduceBtnColor;
  Ref<Slider> slider;

  void OnCreate() override;
  void OnBringIn() override;

  void OnTapBuy();
  void OnTapSale();
  void OnTapAdd();
  void OnTapReduce();
  void OnTapOk();
  void OnSliderValueChange(float percent);

  /// How many coins the player would sell: at least 1, and no more than he has.
  int SaleAmt() const;
  void SetSaleAmt(int amount);

  // ---- its steps
  void Refresh();
  /// `freshPercent` moves the slider to the amount.
  void RefreshSaleData(bool freshPercent);

 private:
  void ShowPacks();

  int saleAmt = 1;
};

}  // namespace TarnGUI
