#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The common dialog: a question, error or notice with one button or two. The action of the button that was tapped runs
/// once it has closed, so that it can open the next dialog.
class ConfirmPage : public NewsPage {
 public:
  // Texts are keys of the language tables, or ready texts. With "pageName" in `pageParam` another template shows it.
  static void Show(const std::string& title, const std::string& message, const std::string& centerBtnTxt,
                   Action<> btnEvtHandle, bool closeVisible = true, bool cancelable = true,
                   const Dictionary& pageParam = {});
  static void Show(const std::string& title, const std::string& message, const std::string& leftBtnTxt,
                   Action<> leftBtnEvtHandle, const std::string& rightBtnTxt, Action<> rightBtnEvtHandle,
                   bool closeVisible = true, bool cancelable = true, const Dictionary& pageParam = {});
  /// The same. Without this overload, a string literal as `rightBtnTxt` would be taken for `closeVisible`.
  static void Show(const std::string& title, const std::string& message, const std::string& leftBtnTxt,
                   Action<> leftBtnEvtHandle, const char* rightBtnTxt, Action<> rightBtnEvtHandle,
                   bool closeVisible = true, bool cancelable = true, const Dictionary& pageParam = {});
  /// Asks before something is paid for or lost, with the buttons "Cancel" and `yes`. There the first Enter only selects
  /// an answer. Other questions get this with "costs" in `pageParam`.
  static void Warn(const std::string& title, const std::string& message, const std::string& yes, Action<> then);
  /// Closes the dialog with this title, or drops it if it still waits: it is out of date, or another dialog says more.
  static void TakeBack(const std::string& title);

  Property<std::string> Title, Message;
  /// 1 or 2
  Property<int> BtnNum;
  Property<std::string> CenterBtnTxt, LeftBtnTxt, RightBtnTxt;
  Property<bool> Costs;
  /// Whether it can be closed without an answer.
  Property<bool> Cancelable, CloseVisible;

  /// All but a question that can be closed without an answer.
  bool HasToBeSeen(const PageParam& param) const override;
  void OnBringIn() override;
  void OnFinishDismiss() override;
  void OnDestroy() override;
  void OnTapClose() override;
  virtual void OnTapCenterBtn();
  virtual void OnTapLeftBtn();
  virtual void OnTapRightBtn();

 private:
  static void Open(PageParam param);
  /// Only while the dialog is open: a tap during its movements was meant for something else.
  void Answer(const Action<>& action);

  Action<> _centerBtnEvtHandle, _leftBtnEvtHandle, _rightBtnEvtHandle;
  Action<> _next;
};

}  // namespace TarnGUI
