#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Gives the player another name, for a card or for diamonds.
class PopPage_ChangeAlias : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<std::string> NewAlias;
  Property<int> CardCnt;
  /// False while the guide asks for a name, which is free.
  Property<bool> NeedCard;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnTapOk();

 private:
  void StartPurchase(int price);
  void ChangeAlias(int price);
};

}  // namespace TarnGUI
