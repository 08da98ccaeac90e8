#include "ui/progression/refits/Refit_CoatPage.h"

#include "app/scenes/TempData.h"
#include "battle/units/stats/MatchFactorCalc.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "hangar/airfield/PlaneClusterPage.h"
#include "messaging/TeamEtcProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

static constexpr const char* kKeepCoat = "KeepCoat";

// ---------------------------------------------------------------- opening and closing

void Refit_CoatPage::OnBringIn() {
  Refresh();
  CoatList.OnItemSelect += WhileOpen(&Refit_CoatPage::CoatList_OnItemSelect);
  Messenger::AddListener("ChangePlane", WhileOpen(&Refit_CoatPage::OnChange));
  Messenger::AddListener("UpdateActiveCoat", WhileOpen(&Refit_CoatPage::OnChange));
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Refit_CoatPage::Refresh));
  PlanePlayer = "<color=#D2D2D2FF>" + LanguageManager::GetAddColonValue("Owner", AppendPos::Rear) + "</color>" +
                UserProfile::Inst()->UserAlias;
  Slide(0, 0.8f);
}

void Refit_CoatPage::OnDismiss() {
  constexpr float kOutside = 310;
  Slide(kOutside, 0.1f);
  if (Han::Exist()) Han::Inst()->FocusPlane(Han::ShownPlane(), 0);
}

void Refit_CoatPage::Slide(float x, float seconds) {
  if (!target) return;
  KillTweens(target);
  AnchorTo(target, 0, x, seconds).Ease(curve).RealTime();
}

// ---------------------------------------------------------------- what is shown

void Refit_CoatPage::OnChange(int) { Refresh(); }

void Refit_CoatPage::Refresh() {
  const int planeId = Han::ShownPlane();
  PlaneOwn = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  PlaneName = LocalizeUtils::GetPlaneName(planeId);
  const bool keepsCoat = std::exchange(lastPlaneId, planeId) == planeId && TempData::Inst()->Pop(kKeepCoat).To(false);

  const int count = FillCoatList(CoatList, planeId);
  const auto coats = ProfileMgr::Get<CoatProfile>();
  const int worn = coats->GetActiveCoat(planeId);
  for (int i = 0; i < count; i++) {
    const auto row = CoatList.GetItem(i);
    row->MarkVisible = coats->IsNewOwnCoat(planeId, row->coatId);
    if (row->coatId == worn && !keepsCoat) SelectedIndex = i;
  }
  RefreshCurrentCoat();
}

void Refit_CoatPage::RefreshCurrentCoat() {
  const auto row = CoatList.GetItem(SelectedIndex);
  if (!row) return;
  coatId = row->coatId;
  const auto state = static_cast<CoatState>(row->State.GetValue());
  CurCoatState = row->State.GetValue();
  GetLabel = state == CoatState::Exclusive ? LanguageManager::GetValue("TopGunExclusivePainting") : "";
  CurCoatAttr = CoatContext::BonusesOf(coatId);
  PlanePower = MatchFactorCalc::GetDisplayCombatPower(row->planeId, coatId);
  IsShowGroupBtn = state == CoatState::Worn || state == CoatState::Owned;
  IsShowCamera = state == CoatState::Worn;
  const auto team = ProfileMgr::Get<TeamEtcProfile>();
  IsQuipCoat = IsShowGroupBtn && team->FleetPlaneId == Han::ShownPlane() && team->FleetCoatId == coatId;
  Han::Inst()->FocusPlane(Han::ShownPlane(), coatId);
}

void Refit_CoatPage::CoatList_OnItemSelect(Ref<ItemContext> row) {
  const auto coat = row.As<CoatContext>();
  CoatList.SelectedItem = nullptr;
  if (!coat) return;
  SelectedIndex = coat->PositionIndex;
  RefreshCurrentCoat();
  if (!coat->MarkVisible) return;
  coat->MarkVisible = false;
  ProfileMgr::Get<CoatProfile>()->SetNewOwnCoatChecked(coat->planeId, coat->coatId);
}

// ---------------------------------------------------------------- what the controls do

void Refit_CoatPage::OnTapBtn() {
  const auto state = static_cast<CoatState>(CurCoatState.GetValue());
  if (state == CoatState::ForSale) PageMgr::ShowPopPage("PopPage_BuyCoat", PageParam::Hash("coatId", coatId));
  if (state != CoatState::Owned) return;
  ProfileMgr::Get<CoatProfile>()->SetActiveCoat(Han::ShownPlane(), coatId, false);
  Refresh();
}

void Refit_CoatPage::OnTapCamera() {
  if (!ProfileMgr::Get<PlaneProfile>()->ContainsPlane(Han::ShownPlane())) return TipsMar::Create("PurchasePlaneFirst");
  const auto picture = PlaneClusterPage::GetShareTexture(laymask2d, laymask3d);
  if (picture) PageMgr::ShowPopPage("PopPage_SharePage", PageParam::Hash("texture", picture, "flag", 3));
}

void Refit_CoatPage::OnTapFullScreen() { Messenger::Broadcast("InFullScreen"); }

void Refit_CoatPage::OnTapPlaneGroup() {
  if (!IsShowGroupBtn || IsQuipCoat) return;
  TempData::Inst()->Put(kKeepCoat, true);
  ProfileMgr::Get<TeamEtcProfile>()->SetTeamFleetPlane(Han::ShownPlane(), coatId);
}

}  // namespace TarnGUI
