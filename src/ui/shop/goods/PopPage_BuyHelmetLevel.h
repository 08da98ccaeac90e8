#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Sells levels of the season pass while a season runs.
class PopPage_BuyHelmetLevel : public AbstractPage {
 public:
  Property<std::string> Title, LeftTime;
  /// How many levels the player buys.
  Property<int> TargetLev;
  Property<int> CostVal;
  Property<bool> MoneyEnough, IsMin, IsMax;

  void OnCreate() override;
  void OnBringIn() override;
  void OnTapReduce();
  void OnTapAdd();
  void OnTapOk();

 private:
  void SetTarget(int levels);
  void RefreshPerSec();

  int currentLevel = 1;
  int maxLevel = 1;
  int pricePerLev = 0;
};

}  // namespace TarnGUI
