#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The page of all events: those of the player's first days (tab 0), the activities (1) and notices (2).
class DailyFilexiblePage : public AbstractPage {
 public:
  Property<int> BtnActiveIndex;
  /// True, despite its name, while something of the first days still runs or waits to be taken.
  Property<bool> IsNewbieOut;

  /// Begins with the events of the first days, as long as those last.
  void OnBringIn() override;
  void OnDismiss() override;
  /// `param` has the tab's number.
  void OnTapChooseIndex(const List& param);
  void InitPage(int index);

  /// Whether seven days have passed since the player registered, the day of that included.
  static bool IsOutOfSevenDaysAfterRegister();
};

}  // namespace TarnGUI
