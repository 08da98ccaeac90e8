#pragma once
#include "ui/activities/TabbedPage.h"

namespace TarnGUI {

/// What there is to do for a player: today (tab 1), in the long run (2), and on his way up (3).
class TaskPage : public TabbedPage {
 public:
  TaskPage();
  void OnBringIn() override;
  void OnTapReturn() override;
};

}  // namespace TarnGUI
