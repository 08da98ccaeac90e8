#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Keeps all touches away while the player has to wait.
class BlockPage : public AbstractPage {
 public:
  /// Whether it shows that something is going on.
  Property<bool> CircleActive;

  void OnRefresh() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
