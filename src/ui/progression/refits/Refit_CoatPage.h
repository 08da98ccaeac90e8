#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"
#include "ui/progression/refits/CoatContext.h"

namespace TarnGUI {

/// The coats of the plane in the hangar. The plane tries on the one that is chosen; the player can buy it or put it on.
class Refit_CoatPage : public AbstractPage {
 public:
  Collection<CoatContext> CoatList;
  // ---- the chosen coat
  Property<int> SelectedIndex;
  Property<int> CurCoatState;  // a `CoatState`
  Property<std::string> CurCoatAttr;
  Property<std::string> GetLabel;  // why it can't be bought
  // ---- the plane
  Property<bool> PlaneOwn;
  Property<std::string> PlaneName;
  Property<float> PlanePower;  // with that coat
  Property<std::string> PlanePlayer;
  // ---- what else the player can do
  Property<bool> IsShowGroupBtn, IsQuipCoat;  // show plane and coat to his team; the team sees them already
  Property<bool> IsShowCamera;

  Ref<Box> target;  // slides in
  KeyCurve curve{{{0, 0, 0, 2}, {1, 1, 0, 0}}};
  int laymask2d = 0, laymask3d = 0;  // what a shared picture has

  void OnBringIn() override;
  void OnDismiss() override;

  void OnTapBtn();
  void OnTapCamera();
  void OnTapFullScreen();
  void OnTapPlaneGroup();

  void Refresh();
  /// Refreshes only the chosen coat.
  void RefreshCurrentCoat();

 private:
  void OnChange(int planeId);
  void CoatList_OnItemSelect(Ref<ItemContext> row);
  void Slide(float x, float seconds);

  int coatId = 0;
  int lastPlaneId = 0;
};

}  // namespace TarnGUI
