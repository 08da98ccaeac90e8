#pragma once
#include "config/economy/ResExchangeCfgData.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// An exchange of one kind of money for another: a pack, or an amount that the player chooses.
class HypermarketExchangeItem : public ItemContext {
 public:
  int exchangeId = 0;
  std::string fromResId, toResId;
  /// Whether it is a pack.
  Property<bool> TopIconActive;
  Property<std::string> RewardIcon;
  Property<glm::vec3> RewardIconScale;
  /// Whether the player chooses the amount.
  Property<bool> TitleActive, CanChangeNum;
  Property<std::string> Title;
  /// The size of a pack, or of a step.
  Property<int> Reward;
  Property<std::string> ExchangeIcon;
  Property<glm::vec3> ExchangeIconScale;
  /// How much the player gets, and the bounds for that.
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
  /// Sets the amount. If the next step would leave the bounds, it goes to the bound at once.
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

/// Asks whether the player wants an exchange. Parameter: "ExchangePageItem", the row. He pays what this page shows,
/// even if the row changes meanwhile.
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
