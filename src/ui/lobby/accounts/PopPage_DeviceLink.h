#pragma once
#include <vector>

#include "server/calls/JsonRPCResult.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Takes an account from one device to another: through the store's account where both devices have the same store,
/// else by a code that the old device shows and the new one is told.
class PopPage_DeviceLink : public AbstractPage {
 public:
  Property<std::string> Title;
  /// The panel that is shown. 1: which device is this? 2: which system has the new one? 3: about the store's account,
  /// 4: the code, 5: type the code, 6: the store's account is not this player's.
  Property<int> Step;
  // 2 and 3
  Property<std::string> LinkSameSystem, LinkSameSystemTitle, LinkSameSystemMsg, DataBindingWarning;
  Property<bool> ButtonVisible;
  Property<std::string> ButtonText;
  // 4
  Property<std::string> SecurityCode;
  Property<int> EffectiveTime;  // seconds that are left
  Property<std::string> EffectiveTimeStr;
  // 5
  Property<std::string> InputCode;
  Property<bool> ButtonEnable;
  // 6
  Property<std::string> WrongAccountErrorTitle, WrongAccountErrorMsg;

  void OnBringIn() override;
  void OnDismiss() override;

  void ClickStart();
  void ClickOldDevice();
  void ClickNewDevice();
  void ClickSameSystem();
  void ClickOtherSystem();
  void ClickLinkDevice();
  void ClickButton();
  void OnTapClose() override;

  void BindingSuccess();
  void InputCodePropertyOnChange(bool forceChange);
  void UpdateSecurityCode(const std::string& securityCode, double time);
  void CountDown();

 private:
  void GoTo(int next, int back);
  void OnAuthenticated(bool success, std::string account);
  /// Called when the code was right. Asks the player whether he gives up the account on this device.
  static void OfferReplacement(const JsonRPCResult& reply);
  static void ReplaceAccount(const std::string& userId);

  std::vector<int> step;      // to go back to
  double effectiveTime = -1;  // the end of the code, in seconds of the server's time
};

}  // namespace TarnGUI

/// Asks twice before an account takes the place of another: the player has to type a word.
class PopPage_ReplaceAccountConfirmPage : public TarnGUI::AbstractPage {
 public:
  UIBinding::Property<std::string> Title, Msg, Tip, InputCode;
  UIBinding::Property<std::string> ConfirmImage;  // of the button

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void EndInputChange();
  void OnTapOk();

 private:
  bool IsConfirmed() const;

  Action<> handle;
};
