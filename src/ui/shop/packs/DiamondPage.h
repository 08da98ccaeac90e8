#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A way to get diamonds.
class DiamondPackItem : public ItemContext {
 public:
  static constexpr int kFree = 1;
  static constexpr int kMonthlyCard = 200;

  /// `kFree`, `kMonthlyCard`, or the primary key of a pack.
  int mId = 0;
  Property<std::string> PackIcon, PackName;
  /// What the row gives, and what it costs or when it can be taken.
  Property<std::string> RewardInfo, MoneyInfo;
  Property<bool> RewardInfoActive;
  /// Whether the first purchase of this pack gives more: `FirstBonus`.
  Property<bool> FirstChargeActive;
  Property<int> FirstBonus;
  // Only for the monthly card.
  Property<std::string> DayInfo;
  Property<bool> DayInfoActive, MonthlyCardRecived, MonthlyCardCanRecieve;
  Property<glm::vec3> IconScale;

  void Click() override;
  /// Whether the player has the card, and what he can do with it now.
  void ShowMonthlyCard();

 private:
  void TapMonthlyCard();
};

class DiamodPageModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<DiamondPackItem> ItemList;
};

/// The shop's tab of diamonds: free ones, the monthly card, and packs.
class DiamondPage : public ModelPage<DiamodPageModel> {
 public:
  Ref<ScrollView> rect;

  void OnBringIn() override;
  void InitPage();

 private:
  Ref<DiamondPackItem> NextRow(int id, const std::string& icon);
  void InitFreeItem();
  void InitMonthlyItem();
  void InitCommonDiamodItem();

  int _rows = 0;
};

}  // namespace TarnGUI
