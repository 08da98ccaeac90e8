#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Where players draw from the lucky chests.
class LuckyChestPage : public AbstractPage {
 public:
  /// Shows again what a draw hides.
  void OnPurchaseFailed();
};

}  // namespace TarnGUI
