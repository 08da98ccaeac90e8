#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What goes on: the player's first days (tab 0), the activities (1) and notices (2).
class DailyFilexiblePage : public AbstractPage {
 public:
  Property<int> BtnActiveIndex;
  /// Something of the first days still runs, or waits to be taken.
  Property<bool> IsNewbieOut;

  /// The first days come first as long as they last.
  void OnBringIn() override;
  void OnDismiss() override;
  /// `param` has the tab's number.
  void OnTapChooseIndex(const List& param);
  void InitPage(int index);

  /// After seven days, the one of his registration included.
  static bool IsOutOfSevenDaysAfterRegister();
};

}  // namespace TarnGUI
