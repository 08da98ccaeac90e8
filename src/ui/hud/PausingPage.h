#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of pages that lie over a battle and pause it, where that is possible. When one leads to another, time and
/// sounds stay paused until the last one closes.
class PausingPage : public AbstractPage {
 public:
  /// Turn the sounds of the world off and on. In online battles they go on.
  static void TurnOffInGameAudio();
  static void TurnOnInGameAudio();

  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapClose() override;

 protected:
  /// Opens another pausing page in place of this one.
  void GoTo(const char* page);

 private:
  bool _goesOn = false;
};

}  // namespace TarnGUI
