#pragma once
#include "ui/pages/ConfirmPage.h"

/// Asks the player about his accounts. Scripts from servers can't see this page, so none answers in his place.
class AccountQuestionPage : public TarnGUI::ConfirmPage {
 public:
  /// "Cancel" or "Ok".
  static void Ask(const std::string& title, const std::string& message, Action<> cancelled, Action<> confirmed);
};
