#include "ui/progression/PlaneCardPage.h"

#include "app/scenes/TempData.h"
#include "battle/units/stats/MatchFactorCalc.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

constexpr const char* kLastFilter = "lastFilterIndex";

// ---------------------------------------------------------------- a card

void PlaneCardContext::Setup(int plane) {
  planeId = plane;
  Selected = plane == Han::ShownPlane();  // or the mark of the last list would stay until this one is complete
  const auto info = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(plane);
  PlaneName = LocalizeUtils::GetPlaneCode(plane);
  CatIcon = UIDataUtils::GetPlaneCategoryIcon(info->Category, true);
  costId = info->Price.CostType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  CostVal = info->Price.CostValue;
  RefreshState();
  LockTip =
      LocalizeUtils::GetPlaneLockTip(static_cast<PlaneState>(State.GetValue()), info->UnlockType, info->UnlockArg);
  Active = true;
}

void PlaneCardContext::RefreshState() {
  State = static_cast<int>(ProfileMgr::Get<PlaneProfile>()->GetPlaneState(planeId));
  MoneyEnough = ResHelper::IsResEnough(costId, CostVal, false);
  PlanePower = MatchFactorCalc::GetDisplayCombatPower(planeId, 0);
  PlaneTexture = UIDataUtils::GetPlanePicture(planeId);
}

// ---------------------------------------------------------------- the strip

void PlaneCardPage::Awake() {
  AbstractPage::Awake();
  Messenger::AddListener("UserProfileUpdated", this, &PlaneCardPage::OnUserProfileUpdate);
  Messenger::AddListener("UpdateActiveCoat", this, &PlaneCardPage::OnChangeActiveCoat);
}
void PlaneCardPage::OnCreate() {
  PlaneCardList.OnItemSelect += {this, &PlaneCardPage::PlaneCardList_OnItemSelect};
  // The page is already visible before its list is filled.
  HideNoPlaneTips = true;
  ShowCategory(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(Han::ShownPlane()));
}
void PlaneCardPage::OnBringIn() {
  Messenger::AddListener("ChangePlane", WhileOpen(&PlaneCardPage::OnChangePlane));
  Messenger::AddListener("CloseExpanded", WhileOpen(&PlaneCardPage::CloseAreaExpanded));
  CloseAreaExpanded();
}
void PlaneCardPage::OnDismiss() { clickToSwitchFilter = clickCard = false; }
void PlaneCardPage::OnDestroy() {
  if (TempData::Exist()) TempData::Inst()->Put(kLastFilter, filterIndex);
  AbstractPage::OnDestroy();
}

/// Folds the filter without an animation.
void PlaneCardPage::FoldFilter() {
  if (filter) filter->SizeDelta = {folderWidth, filter->SizeDelta->y};
  Expanded = false;
}

void PlaneCardPage::Refresh() {
  FoldFilter();
  const int index = TempData::Inst()->Pop(kLastFilter).To(DenyAutoSwitch ? filterIndex : 0);
  clickToSwitchFilter = DenyAutoSwitch = false;
  if (index > 0 && index == filterIndex && MarksShownPlane()) return;  // the strip stays as the player has left it
  Has(index, Han::ShownPlane()) ? SwitchFilter(index) : ShowPlaneInCatOf(Han::ShownPlane());
}
bool PlaneCardPage::MarksShownPlane() const {
  if (_owned != ProfileMgr::Get<PlaneProfile>()->OwnerPlanes().size()) return false;
  return std::ranges::any_of(PlaneCardList.Items(), [](const auto& row) {
    return row->Active && row->Selected && row->planeId == Han::ShownPlane();
  });
}
/// Another plane may stand in the hangar by now than when the filter was chosen.
bool PlaneCardPage::Has(int index, int planeId) {
  if (index == 1) return ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  const auto category = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
  return index > 1 && static_cast<PlaneCategory>(index - 1) == category;
}

void PlaneCardPage::OnTapFilter(const List& param) {
  if (param.empty()) return;
  clickToSwitchFilter = true;
  OnTapExpand();
  SwitchFilter(param[0].To<int>().value_or(0));
}

void PlaneCardPage::SwitchFilter(int index) {
  filterIndex = index;
  if (index == 1) ShowOwnPlane();
  if (index >= 2 && index <= 5) ShowPlaneInCat(static_cast<PlaneCategory>(index - 1));
}

void PlaneCardPage::ShowOwnPlane() {
  filterIndex = 1;
  RefreshPlaneListInOwn();
  ShowCategory(PlaneCategory::None);
}
void PlaneCardPage::ShowPlaneInCat(PlaneCategory category) {
  RefreshPlaneListInCat(category);
  ShowCategory(category);
}
void PlaneCardPage::ShowPlaneInCatOf(int planeId) {
  ShowPlaneInCat(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId));
}

void PlaneCardPage::RefreshPlaneListInOwn() {
  auto planes = ProfileMgr::Get<PlaneProfile>()->OwnerPlanes();
  std::ranges::sort(planes, std::greater());
  RefreshPlaneList(std::move(planes));
}
/// Planes that the player owns come first.
void PlaneCardPage::RefreshPlaneListInCat(PlaneCategory category) {
  auto planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneList(category);
  const auto others = std::ranges::partition(
      planes, [](int planeId) { return ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId); });
  std::sort(planes.begin(), others.begin(), std::greater());
  std::ranges::sort(others);
  RefreshPlaneList(std::move(planes));
}

void PlaneCardPage::RefreshPlaneList(std::vector<int> planes) {
  _owned = ProfileMgr::Get<PlaneProfile>()->OwnerPlanes().size();
  const bool isChosen = std::exchange(clickToSwitchFilter, false);
  // Planes from offers, gifts and prizes are only shown once the player owns them.
  std::erase_if(planes, [](int planeId) {
    const auto info = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
    return !info || (info->AvailableLimit != PlaneAvailableLimit::unlock &&
                     !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId));
  });
  HideNoPlaneTips = !planes.empty();
  if (planes.empty()) {
    for (const auto& row : PlaneCardList.Items()) row->Active = false;
    return;
  }
  if (isChosen && Han::Exist() && planes[0] != Han::ShownPlane()) Han::Inst()->FocusPlane(planes[0], 0);
  // Last, since another plane has shown its class here for a moment: swipes go through what the player sees.
  if (Han::Exist()) Han::Inst()->UpdateShowPlane(planes);
  Stop(_filling);
  if (Owner().Active()) _filling = Run(FillList(std::move(planes)));
}

/// A few in each frame, since a class may have many.
Routine PlaneCardPage::FillList(std::vector<int> planes) {
  const int count = static_cast<int>(planes.size());
  int focus = -1;  // stays if the shown plane has no card, like an offer or a prize
  for (int i = 0; i < count; i++) {
    UIBindingHelper::GetItem(i, PlaneCardList)->Setup(planes[i]);
    if (planes[i] == Han::ShownPlane()) focus = i;
    if (i % 6 == 5) co_await EndOfFrame;
  }
  for (int i = count; i < PlaneCardList.Count(); i++) PlaneCardList.GetItem(i)->Active = false;
  Highlight(focus);
  if (!scroll) co_return;
  if (focus > 0 && focus < scroll->Content->ChildCount()) {
    ScrollRectExtend::Move2TargetPosition(scroll, &Box::Need(scroll->Content->Child(focus)), 0.5f);
  } else {
    scroll->SetPosition(0, 0);
  }
}

void PlaneCardPage::Highlight(int index) {
  SelectedIndex = index;
  for (const auto& row : PlaneCardList.Items()) row->Selected = row->PositionIndex == index;
}

// ---------------------------------------------------------------- what changes

void PlaneCardPage::CloseAreaExpanded() {
  if (Expanded) OnTapExpand();
}

void PlaneCardPage::OnChangePlane(int planeId) {
  if (!std::exchange(clickCard, false)) ShowPlaneInCatOf(planeId);
}
void PlaneCardPage::OnUserProfileUpdate() {
  for (const auto& row : PlaneCardList.Items()) row->RefreshState();
}
void PlaneCardPage::OnChangeActiveCoat(int planeId) {
  const auto rows = PlaneCardList.Items();
  const auto row = std::ranges::find(rows, planeId, [](const auto& r) { return r->planeId; });
  if (row != rows.end()) (*row)->RefreshState();  // a coat adds to the plane's strength, too
}

void PlaneCardPage::PlaneCardList_OnItemSelect(Ref<ItemContext> row) {
  const auto card = row.As<PlaneCardContext>();
  if (!card) return;
  clickCard = Han::Exist() && card->planeId != Han::ShownPlane();
  if (clickCard) Han::Inst()->FocusPlane(card->planeId, 0);
  Highlight(card->PositionIndex);
  PlaneCardList.SelectedItem = nullptr;
}

}  // namespace TarnGUI
