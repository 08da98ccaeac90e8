#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Asks whether the player wants to buy something at its price, and takes the price.
class PurchaseConfirmPage : public AbstractPage {
 public:
  /// Texts are keys of the language tables, or ready texts. The handler runs once the price is paid.
  static void Show(const std::string& title, const std::string& message, Action<> rightBtnEvtHandle,
                   const std::string& costId, int costVal, const Dictionary& pageParam = {});

  Property<std::string> Title, Msg, CostIcon;
  Property<int> CostVal;
  Property<bool> MoneyEnough;

  void OnBringIn() override;
  void OnFinishDismiss() override;
  void OnTapOk();

 private:
  Action<> _rightBtnEvtHandle;
  std::string costId;
};

}  // namespace TarnGUI
