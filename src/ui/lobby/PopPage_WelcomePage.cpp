#include "ui/lobby/PopPage_WelcomePage.h"

#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void PopPage_WelcomePage::Show(const std::string& acountName) {
  PageMgr::ShowPopPage("PopPage_WelcomePage", PageParam::Hash("acountName", acountName));
}

void PopPage_WelcomePage::OnBringIn() {
  WelcomeTip = LanguageManager::GetValue("WelcomeEnterGame", Param["acountName"].Text());
}
void PopPage_WelcomePage::OnFinishBringIn() { CallLater(&PopPage_WelcomePage::Hide, 2.5f); }

}  // namespace TarnGUI
