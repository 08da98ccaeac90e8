#pragma once
#include "ui/pages/LookPage.h"
#include "ui/progression/refits/CoatContext.h"

namespace TarnGUI {

class PlaneAttrDetail;

/// Shows one plane in the hangar, which can try on all coats that there are for it. The parameters are "planeId" and
/// "coatId", by default what the hangar shows, and the page to go back to: see `PageHepler::RedircetToBasePage`.
class CloseUpPage : public LookPage {
 public:
  Collection<CoatContext> CoatList;
  Property<int> SelectedIndex;
  /// What the chosen coat adds.
  Property<std::string> CurCoatAttr;
  Property<bool> PlaneOwn;

  Ref<PlaneAttrDetail> planeDetail;

  void OnTapReturn();
  void OnTapFullScreen();
  void OnTapShowUI();

  void OnBringIn() override;
  void OnDismiss() override;

 private:
  void Select(int index);
  void CoatList_OnItemSelect(Ref<ItemContext> row);

  int currentPlaneId = 0;
  int lastPlaneId = 0;  // that the hangar showed before
  int chosenPlane = 0;  // the player's plane for battles, which may be another one
};

}  // namespace TarnGUI
