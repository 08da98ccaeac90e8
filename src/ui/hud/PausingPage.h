#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of pages that lie over a battle and stop it, where that is possible. Those that follow one another keep
/// time and sounds as they are; the last one sets them going again.
class PausingPage : public AbstractPage {
 public:
  /// The sounds of the world; online they go on.
  static void TurnOffInGameAudio();
  static void TurnOnInGameAudio();

  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapClose() override;

 protected:
  /// To a page that comes in place of this one.
  void GoTo(const char* page);

 private:
  bool _goesOn = false;
};

}  // namespace TarnGUI
