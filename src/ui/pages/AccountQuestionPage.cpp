#include "ui/pages/AccountQuestionPage.h"

#include "ui/pages/PageMgr.h"

// Doesn't use `ConfirmPage::Show`, because a script may replace that.
void AccountQuestionPage::Ask(const std::string& title, const std::string& message, Action<> cancelled,
                              Action<> confirmed) {
  PageMgr::ShowPopPage(
      "AccountQuestionPage",
      PageParam::Hash("title", title, "message", message, "leftBtnTxt", "Cancel", "leftBtnEvtHandle", cancelled,
                      "rightBtnTxt", "Ok", "rightBtnEvtHandle", confirmed, "closeVisible", true, "costs", true));
}
