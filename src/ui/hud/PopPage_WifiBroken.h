#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Tells the player that he has dropped out of the battle's room, and how the way back goes.
class PopPage_WifiBroken : public AbstractPage {
 public:
  Property<std::string> Tip, ButtonText;
  Property<bool> BtnVisible;

  // Texts are keys. These open the page.
  static void Show(const std::string& msg, const std::string& button, Action<> action);
  /// The attempt that is under way, of so many.
  static void ShowReconnect(int reconnectCount, int maxReconnectCount);
  static void ShowReconnectFailed();
  static void HideReconnect();

  void Update() override;
  void Click();

 private:
  static Ref<PopPage_WifiBroken> Open();

  Action<> _action;
  int _reconnectCount = 0, _maxReconnectCount = 0;  // 0: none is under way
  float _ellipsisValue = 0;
};

}  // namespace TarnGUI
