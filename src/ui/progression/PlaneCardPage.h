#pragma once
#include "ui/progression/PlaneListPage.h"

namespace TarnGUI {

/// One plane in the strip.
class PlaneCardContext : public ItemContext {
 public:
  int planeId = 0;
  std::string costId;
  Property<bool> Active;
  Property<bool> Selected;
  Property<std::string> PlaneName, CatIcon, PlaneTexture;
  Property<float> PlanePower;
  Property<int> State;
  Property<std::string> CostIcon;
  Property<int> CostVal;
  Property<bool> MoneyEnough;
  Property<std::string> LockTip;

  void Setup(int plane);
  /// What changes with the player's data.
  void RefreshState();
};

/// The strip of planes below the hangar: those of one class, or those that the player owns. It follows the plane on the
/// stand, and a tap on a card puts another one there.
class PlaneCardPage : public PlaneListPage {
 public:
  Collection<PlaneCardContext> PlaneCardList;
  Property<int> SelectedIndex;
  /// Whether there are planes to show.
  Property<bool> HideNoPlaneTips;

  /// Keeps the filter that the player has chosen when the page is refreshed.
  bool DenyAutoSwitch = false;
  void Refresh();
  /// 1 for the player's own planes, 2 to 5 for the classes B, A, S and X.
  void OnTapFilter(const List& param);

  void Awake() override;
  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnDestroy() override;

  // ---- what the strip shows
  void ShowOwnPlane();
  void ShowPlaneInCat(PlaneCategory category);
  /// Shows those of these planes that the player may see.
  void RefreshPlaneList(std::vector<int> planes);

 private:
  void Highlight(int index);
  void FoldFilter();
  void SwitchFilter(int index);
  void ShowPlaneInCatOf(int planeId);
  void RefreshPlaneListInOwn();
  void RefreshPlaneListInCat(PlaneCategory category);
  Routine FillList(std::vector<int> planes);
  void CloseAreaExpanded();
  void OnChangePlane(int planeId);
  void OnUserProfileUpdate();
  void OnChangeActiveCoat(int planeId);
  void PlaneCardList_OnItemSelect(Ref<ItemContext> row);

  /// Whether the list marks the plane on the stand, and also has planes that the player got meanwhile.
  bool MarksShownPlane() const;
  /// Whether this filter shows a plane.
  static bool Has(int index, int planeId);

  int filterIndex = 0;  // the filter that was chosen last; 0 is none
  size_t _owned = 0;    // how many planes the player had when the list was made
  bool clickToSwitchFilter = false;
  bool clickCard = false;  // the player himself is changing the plane on the stand
  TaskHandle _filling;
};

}  // namespace TarnGUI
