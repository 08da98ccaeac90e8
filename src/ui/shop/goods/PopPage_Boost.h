#pragma once
#include "ui/lobby/BoostContext.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// All boosts: what they raise, and how long they still run. VIPs get more of the first two.
class PopPage_Boost : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<BoostContext> BoostList;

  void OnCreate() override;
  void OnBringIn() override;
  void RefreshPerSec();

  /// The text for a bonus: `effect` 0.5 gives "+50%" after the text of `key`.
  static std::string GetExpOrGoldEffect(float effect, const std::string& key);
};

}  // namespace TarnGUI
