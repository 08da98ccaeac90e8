#include "ui/pages/ConfirmPage.h"

void TarnGUI::ConfirmPage::Show(const std::string&, const std::string&, const std::string&, Action<>, bool, bool) {
  NotBuilt("ConfirmPage.Show");
}
void TarnGUI::ConfirmPage::Show(const std::string&, const std::string&, const std::string&, Action<>,
                                const std::string&, Action<>, bool, bool) {
  NotBuilt("ConfirmPage.Show");
}
