#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/shop/LuckyRewardContext.h"

namespace TarnGUI {

/// Something that lucky coins buy.
class LuckyExchangeContext : public ItemContext {
 public:
  int id = 0;
  /// What the player gets.
  Ref<LuckyRewardContext> Target = New<LuckyRewardContext>();
  Property<int> CostVal;
  Property<bool> MoneyEnough;
  /// False for a plane or coat that the player already has.
  Property<bool> CanExchange;
  Property<std::string> BgIcon;

  void Refresh();
  void OnTapExchange();
  void OnTapRes();
  void OnLongPress(const List& param);
};

/// Where players exchange the coins that lucky chests give besides their rewards.
class PopPage_LuckyExchange : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<int> CoinL;
  Collection<LuckyExchangeContext> ExchangeList;

  void OnCreate() override;
  void OnBringIn() override;
  void RefreshList();

 private:
  Routine InitList();

  bool inited = false;
};

}  // namespace TarnGUI
