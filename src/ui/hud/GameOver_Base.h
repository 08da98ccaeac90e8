#pragma once
#include "ui/pages/AbstractPage.h"

/// The base of pages that show how a battle ended. There is one for each kind of mode.
class GameOver_Base : public TarnGUI::AbstractPage {
 public:
  /// False while the rewards come in, one after the other.
  bool IsAnimationFinished = true;
};
