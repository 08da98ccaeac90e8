#pragma once
#include "ui/pages/AbstractPage.h"

/// Shows another player's motto beside his name.
class PlayerTagBubble : public TarnGUI::AbstractPage {
 public:
  TarnGUI::Property<std::string> Tag;

  void OnBringIn() override;
  void OnDismiss() override;
};
