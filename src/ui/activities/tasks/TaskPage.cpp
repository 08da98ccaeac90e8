#include "ui/activities/tasks/TaskPage.h"

#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using UIMark::MarkManager;

TaskPage::TaskPage()
    : TabbedPage({{"DailyTask", "Task_DailyPage", &MarkManager::MarkVisible_DailyTask},
                  {"AchievementTitle", "Task_AchievePage", &MarkManager::MarkVisible_Achieve},
                  {"GrowUp", "Task_GrowPage", &MarkManager::MarkVisible_GrowUp}},
                 1) {}

void TaskPage::OnBringIn() {
  CoverHall();
  TabbedPage::OnBringIn();
}
void TaskPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

}  // namespace TarnGUI
