#pragma once
#include "config/ResCost.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Raises a technology of the plane in the hangar. Shows what the next level does and costs.
class PopPage_TechUpgrade : public AbstractPage {
 public:
  Property<std::string> Title, Icon, ProgressStr, EffectStr;
  Property<std::string> CostIcon;
  Property<glm::vec3> CostIconScale;
  Property<int> CostVal;
  Property<bool> IsMax, MoneyEnough;

  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapUpgrade();
  void Refresh();

 private:
  void ShowPrice(int planeId, int techId);
  void OnTechUpgradeSuccess();

  int techPos = 0;
  std::string costId;
  int curTechLev = 0;
  ResCost techCost;
};

}  // namespace TarnGUI
