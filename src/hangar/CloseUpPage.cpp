#include "hangar/CloseUpPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "hangar/Han.h"
#include "hangar/chests/LuckyChestManager.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageHepler.h"
#include "ui/progression/refits/PlaneAttrDetail.h"

namespace TarnGUI {

void CloseUpPage::OnBringIn() {
  lastPlaneId = Han::ShownPlane();
  chosenPlane = ProfileMgr::Get<PlaneProfile>()->CurrentPlane;
  const int wantedPlane = Param.GetInt("planeId");
  currentPlaneId = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->IsValidPlane(wantedPlane) ? wantedPlane : lastPlaneId;
  PlaneOwn = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(currentPlaneId);
  if (planeDetail) planeDetail->Refresh(currentPlaneId);

  const int wantedCoat = Param.GetInt("coatId", ProfileMgr::Get<CoatProfile>()->GetActiveCoat(currentPlaneId));
  const int count = FillCoatList(CoatList, currentPlaneId);
  int first = 0;
  for (int i = 0; i < count; i++) {
    if (CoatList.GetItem(i)->coatId == wantedCoat) first = i;
  }
  CoatList.OnItemSelect += WhileOpen(&CloseUpPage::CoatList_OnItemSelect);
  if (count) Select(first);
}

void CloseUpPage::OnDismiss() {
  LookPage::OnDismiss();
  Param.Clear();
  if (Han::Exist()) Han::Inst()->FocusPlane(lastPlaneId, 0);
  ProfileMgr::Get<PlaneProfile>()->SetCurrentPlane(chosenPlane);
}

void CloseUpPage::OnTapReturn() {
  if (!IsFinishedBringIn()) return;
  const auto from = [&](const char* key) { return Param.Get(key, std::string()); };
  const std::string page = from("fromBasePage"), tab = from("fromBaseTabPage"), pop = from("fromPopPage");
  Hide();
  if (page == "LuckyChestPage") LuckyChestManager::Inst()->DontPlayFall = true;
  PageHepler::ReturnToPage(page, tab, pop);
}

// ---------------------------------------------------------------- coats

void CloseUpPage::CoatList_OnItemSelect(Ref<ItemContext> row) {
  if (row) Select(row->PositionIndex);
}
void CloseUpPage::Select(int index) {
  SelectedIndex = index;
  CoatList.SelectedItem = nullptr;
  const int coat = CoatList.GetItem(index)->coatId;
  CurCoatAttr = CoatContext::BonusesOf(coat);
  if (Han::Exist()) Han::Inst()->FocusPlane(currentPlaneId, coat);
}

void CloseUpPage::OnTapFullScreen() { BeginLook(0.2f); }
void CloseUpPage::OnTapShowUI() { EndLook(); }

}  // namespace TarnGUI
