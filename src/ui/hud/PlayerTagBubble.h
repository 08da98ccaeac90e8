#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Shows another player's motto beside his name.
class PlayerTagBubble : public AbstractPage {
 public:
  Property<std::string> Tag;

  void OnBringIn() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
