#pragma once
#include "engine/object/Component.h"

namespace TarnGUI {

/// Opens the pages that greet the player, one after the other, once a day.
class AutoPopPageManager : public Component {
 public:
  /// Whether a page is left out today.
  void PopPageVisMgr(const std::string& pageName, bool leftOut, bool force);
  void AutoPop();
};

}  // namespace TarnGUI
