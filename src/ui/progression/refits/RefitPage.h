#pragma once
#include "engine/ui/layout/Box.h"
#include "ui/pages/LookPage.h"
#include "ui/pages/ResContext.h"
#include "ui/progression/refits/PlaneAttrDetail.h"

namespace TarnGUI {

/// Equipment, technologies and coats of the plane in the hangar, with the strip of planes below. Of planes that the
/// player doesn't own he sees the coats.
class RefitPage : public LookPage {
 public:
  Property<int> ActiveIndex;  // the tab that is shown: see `_tabPages`
  Property<bool> PlaneOwn;
  Property<bool> MarkEquip;
  Collection<ResContext> ResList;

  Ref<PlaneAttrDetail> planeDetail;
  Ref<Box> planeArea;  // where the strip of planes comes

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnDismiss() override;

  void OnTapTabPage(const List& param);
  void OnTapReturn();
  void OnTapQuitFullScreen();

 private:
  void RefreshRes();
  void RefreshUserProfile();
  void RefreshMark();
  void RefreshDetail(int planeId);
  void BorrowPlaneCards();
  void OnChangePlane(int planeId);

  void EnterFullScreen();

  static const std::vector<std::string> _tabPages;
  int tempAcitveIndex = 1;  // the last tab that was shown for a plane of the player's own
  int currentPlaneId = 0;
};

}  // namespace TarnGUI
