#pragma once
#include "ui/pages/ConfirmPage.h"

/// Asks the player about his accounts. No server's script sees this page: none answers in his place.
class AccountQuestionPage : public TarnGUI::ConfirmPage {
 public:
  /// "Cancel" or "Ok".
  static void Ask(const std::string& title, const std::string& message, Action<> cancelled, Action<> confirmed);
};
