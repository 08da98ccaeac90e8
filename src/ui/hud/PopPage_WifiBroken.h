#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Tells the player that he has lost the connection to the battle's room, and shows how reconnecting goes.
class PopPage_WifiBroken : public AbstractPage {
 public:
  Property<std::string> Tip, ButtonText;
  Property<bool> BtnVisible;

  // These open the page. Texts are keys.
  static void Show(const std::string& msg, const std::string& button, Action<> action);
  /// Shows which attempt to reconnect is under way, and how many there will be.
  static void ShowReconnect(int reconnectCount, int maxReconnectCount);
  static void ShowReconnectFailed();
  static void HideReconnect();

  void Update() override;
  void Click();

 private:
  static Ref<PopPage_WifiBroken> Open();

  Action<> _action;
  int _reconnectCount = 0, _maxReconnectCount = 0;  // 0 when no attempt is under way
  float _ellipsisValue = 0;
};

}  // namespace TarnGUI
