#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// One reward in a grid: a plane, a coat or an amount of something. The template is "LuckyRewardCell".
class LuckyRewardContext : public UIBinding::ItemContext {
 public:
  /// Shows this reward with its amount, which is always 1 for planes.
  void Fill(const std::string& rewardId, int amount);

  /// "FJ_3" is plane 3, "TZ_5" coat 5.
  std::string resId;
  UIBinding::Property<std::string> Icon, BgIcon, Name;
  /// Only planes have one.
  UIBinding::Property<std::string> CatIcon;
  UIBinding::Property<bool> IsPlane, Active;
  UIBinding::Property<glm::vec3> IconEuler, IconScale;
  UIBinding::Property<int> Amt;

  void Click() override;
  void OnLongPress(const List& param);
};

}  // namespace TarnGUI
