#include "ui/progression/refits/RefitPage.h"

#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static constexpr const char* kEquipment = "Refit_EquipPage";
static constexpr int kCoats = 3;
const std::vector<std::string> RefitPage::_tabPages = {"", kEquipment, "Refit_TechPage", "Refit_CoatPage"};

/// The equipment's page lies above this one, so it has to close even when it is still opening.
static void HideEquipment() {
  if (const auto page = PageMgr::GetPage(kEquipment, nullptr, false)) page->HideOnceOpen();
}

// ---------------------------------------------------------------- opening and closing

void RefitPage::OnCreate() {
  for (const char* money : {"diamond", "gold", "darkCrystal", "powerCrystal", "powerShard", "powerFragment"}) {
    const auto row = UIBindingHelper::GetItem(ResList.Count(), ResList);
    row->Init(money, true);
    row->fromBasePage = "RefitPage";
    row->Active = true;
  }
  Messenger::AddListener("UserProfileUpdated", this, &RefitPage::RefreshUserProfile);
  Messenger::AddListener("MoneyUpdate", this, &RefitPage::RefreshRes);
}

void RefitPage::OnRefresh() {
  tempAcitveIndex = std::clamp(Param.GetInt("Index", ActiveIndex), 1, kCoats);
  Param.Clear();
  if (IsOpen()) OnChangePlane(currentPlaneId);
}

void RefitPage::OnBringIn() {
  PageHepler::ActiveCamera3D(true);
  RefreshRes();
  BorrowPlaneCards();
  OnChangePlane(Han::Inst()->CurrentPlaneId);
  Messenger::AddListener("ChangePlane", WhileOpen(&RefitPage::OnChangePlane));
  Messenger::AddListener("InFullScreen", WhileOpen(&RefitPage::EnterFullScreen));
  RefreshMark();
}

void RefitPage::OnDismiss() {
  LookPage::OnDismiss();
  HideEquipment();
}

void RefitPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

/// The main page takes the strip back when it opens.
void RefitPage::BorrowPlaneCards() {
  const auto cards = PageMgr::GetPage("PlaneCardPage", nullptr, false);
  if (!cards) return;
  cards->Owner().SetParent(&planeArea->Owner(), false);
  Box::Need(cards->Owner()).AnchoredPosition = glm::vec2(0);
  cards->Show(cards->PageName, cards->PageType, {});
}

// ---------------------------------------------------------------- what is shown

void RefitPage::RefreshRes() {
  for (const auto& row : ResList.Items()) row->Refresh();
}
void RefitPage::RefreshUserProfile() {
  RefreshRes();
  if (Han::Exist()) RefreshDetail(Han::Inst()->CurrentPlaneId);
  RefreshMark();
}
void RefitPage::RefreshMark() { MarkEquip = UIMark::MarkManager::MarkVisible_Equip(); }
void RefitPage::RefreshDetail(int planeId) {
  if (planeDetail && planeDetail->Owner().Active()) planeDetail->Refresh(planeId);
}

void RefitPage::OnChangePlane(int planeId) {
  currentPlaneId = planeId;
  PlaneOwn = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  OnTapTabPage({PlaneOwn ? tempAcitveIndex : kCoats});
  RefreshDetail(planeId);
  RefreshMark();
}

void RefitPage::OnTapTabPage(const List& param) {
  const int index = param.empty() ? 0 : param[0].To(0);
  if (index < 1 || index >= std::ssize(_tabPages)) return;
  if (_tabPages[index] == kEquipment) {
    if (const auto tab = CurrentShownTabPage.Get()) tab->HideOnceOpen();
    // Dialogs stay above both.
    if (const auto page = PageMgr::ShowPopPage(kEquipment)) page->Owner().SetSiblingIndex(1);
  } else {
    HideEquipment();
    ShowTabPage(_tabPages[index]);
  }

  ActiveIndex = index;
  if (ProfileMgr::Get<PlaneProfile>()->ContainsPlane(currentPlaneId)) tempAcitveIndex = index;
  if (!planeDetail) return;
  // The coats of an owned plane have a panel of their own in that place.
  planeDetail->Owner().SetActive(index != kCoats || !PlaneOwn);
  if (index != kCoats) RefreshDetail(Han::Inst()->CurrentPlaneId);
}

void RefitPage::EnterFullScreen() { BeginLook(0.5f); }
void RefitPage::OnTapQuitFullScreen() { EndLook(); }

}  // namespace TarnGUI
