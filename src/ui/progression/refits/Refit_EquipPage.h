#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/progression/refits/EquipStarContext.h"

namespace TarnGUI {

/// One of the four places for equipment on a plane.
class EquipContext : public ItemContext {
 public:
  int equipId = 0;
  Property<bool> Selected;
  Property<std::string> EquipName;
  Property<bool> Own;
  Property<std::string> EquipIcon;
  Property<glm::vec3> IconEuler;
  Property<std::string> EquipLevel;
  /// Whether the player can get the next star now.
  Property<bool> CanUpgrade;
  Collection<EquipStarContext> StarList;

  void Refresh(int planeId);
};

/// The equipment of the plane in the hangar. A tap opens the page that builds and improves it, beside the list.
class Refit_EquipPage : public AbstractPage {
 public:
  /// Whether an equipment is chosen. Then only the list can be touched.
  Property<bool> MaskVisible;
  Collection<EquipContext> EquipList;

  Ref<SceneObject> equipRoot;  // the guide points at its first child

  void OnCreate() override;
  void OnBringIn() override;

  void RefreshEquipList();
  void OnUserProfileUpdate();
  void OnChangePlane(int planeId);
  void EquipList_OnItemSelect(Ref<ItemContext> itemContext);
  void OnSubPageDismiss();

 private:
  void Highlight(bool selected);
  bool IsAnimating() const;

  int selectedIndex = 0;
};

}  // namespace TarnGUI
