#pragma once
#include <string>

#include "engine/type/Func.h"

namespace TarnGUI {

/// The common dialog: a question, error or notice with one button or two.
class ConfirmPage {
 public:
  // Texts are keys of the language tables, or ready texts.
  static void Show(const std::string& title, const std::string& message, const std::string& centerBtnTxt,
                   Action<> btnEvtHandle, bool closeVisible = true, bool cancelable = true);
  static void Show(const std::string& title, const std::string& message, const std::string& leftBtnTxt,
                   Action<> leftBtnEvtHandle, const std::string& rightBtnTxt, Action<> rightBtnEvtHandle,
                   bool closeVisible = true, bool cancelable = true);
};

}  // namespace TarnGUI
