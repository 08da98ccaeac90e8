#pragma once
#include "config/economy/ResExchangeCfgData.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// One kind of money for another: a pack, or as much as the player says.
class HypermarketExchangeItem : public ItemContext {
 public:
  int exchangeId = 0;
  std::string fromResId, toResId;
  /// A pack.
  Property<bool> TopIconActive;
  Property<std::string> RewardIcon;
  Property<glm::vec3> RewardIconScale;
  /// The player says how much.
  Property<bool> TitleActive, CanChangeNum;
  Property<std::string> Title;
  /// The size of a pack, or of a step.
  Property<int> Reward;
  Property<std::string> ExchangeIcon;
  Property<glm::vec3> ExchangeIconScale;
  /// What he gets, between these two.
  Property<int> ExchangeAmount, MinAmt, MaxAmt;
  Property<bool> IsMin, IsMax;
  Property<std::string> PriceIcon;
  Property<int> Price;
  Property<glm::vec3> PriceIconScale;
  Property<bool> MoneyEnough, HasDiscount;

  void Fill(const ResExchangeItem& offer);
  void Add();
  void Reduce();
  void Click() override;

 private:
  /// Where another step would leave the bounds, the amount goes to the bound.
  void SetAmount(int amount);
};

/// The shop's tab for exchanges.
class Hypermarket_ExchangePage : public AbstractPage {
 public:
  Collection<HypermarketExchangeItem> ExchangeItemList;
  Ref<ScrollView> rect;

  void OnBringIn() override;
  void RefreshExchangeList();

  // How large the pictures of money are: as a price or in a pack, and as what the player gets.
  static glm::vec3 GetScale(const std::string& resId);
  static glm::vec3 GetExchangeIconScale(const std::string& resId);
};

/// Asks whether the player wants an exchange. Parameter: "ExchangePageItem", the row. What it shows is what he pays,
/// whatever becomes of the row meanwhile.
class Hypermarket_Exchange_PopPage : public AbstractPage {
 public:
  Property<std::string> Title, ToResIcon, ToResName, PriceIcon;
  Property<int> ToResAmount, Price;
  Property<bool> IsMoneyEnough;
  Property<glm::vec3> Scale;

  void OnCreate() override;
  void OnBringIn() override;
  void UpdateView();
  void OnConfirmClick();
  void OnCancelClick();

  static glm::vec3 GetScale(const std::string& resId);

 private:
  int exchangeId = 0;
  int exchangeAmount = 0;
  std::string fromResId;
};

}  // namespace TarnGUI
