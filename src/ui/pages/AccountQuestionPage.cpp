#include "ui/pages/AccountQuestionPage.h"

#include "ui/pages/PageMgr.h"

// Not by `ConfirmPage::Show`, which a script may stand in for.
void AccountQuestionPage::Ask(const std::string& title, const std::string& message, Action<> cancelled,
                              Action<> confirmed) {
  PageMgr::ShowPopPage(
      "AccountQuestionPage",
      PageParam::Hash("title", title, "message", message, "leftBtnTxt", "Cancel", "leftBtnEvtHandle", cancelled,
                      "rightBtnTxt", "Ok", "rightBtnEvtHandle", confirmed, "closeVisible", true, "costs", true));
}
