#include "ui/progression/SelectPlanePage.h"

#include "battle/units/stats/MatchFactorCalc.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/races/LevelRaceCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "net/realtime/RealtimePlugin.h"
#include "profiles/planes/LevelRacePlaneProfile.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/modes/online/REALTIME_ACTSubPage.h"
#include "ui/modes/online/REALTIME_VERSubPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

using UIMark::MarkManager;

namespace TarnGUI {

static const PlaneEtcInfoCfgData& Catalogue() { return *CfgDataCollection::Get<PlaneEtcInfoCfgData>(); }

// ---------------------------------------------------------------- a card

void SelectPlaneCardContext::Setup(int plane) {
  planeId = plane;
  PlaneName = LocalizeUtils::GetPlaneCode(plane);
  PlanePower = MatchFactorCalc::GetDisplayCombatPower(plane, 0);
  PlaneTexture = UIDataUtils::GetPlanePicture(plane);
  CatIcon = UIDataUtils::GetPlaneCategoryIcon(Catalogue().GetPlaneCategory(plane), true);
  IsNewCanChoosePlane = false;
  Active = true;
}

void SelectPlaneCardContext::SetIsSelected() {
  const auto place = std::ranges::find(planes, planeId);
  IsSelected = place != planes.end();
  IndexIcon = IsSelected ? UIDataUtils::GetSelectPlaneIndexIcon(static_cast<int>(place - planes.begin())) : "";
}

// ---------------------------------------------------------------- what it is opened for

bool SelectPlanePage::IsRace() const { return GameModeHelper::IsRaceMode(mMode); }
bool SelectPlanePage::IsNaval() const { return mMode == GameMode::LABS_NAVAL_BATTLE; }
bool SelectPlanePage::ChoosesWingmen() const { return IsNaval() && canChoosePlaneCnt > 0; }
bool SelectPlanePage::IsOnline() const {
  return mMode == GameMode::REALTIME_VER_QuickMatch || GameModeHelper::IsPVPMode(mMode) ||
         GameModeHelper::IsActMode(mMode);
}

void SelectPlanePage::Open(const Sortie& battle, const Action<>& goOn, int wingmen) {
  PageMgr::ShowPopPage("SelectPlanePage",
                       PageParam::Hash("Mode", battle.Mode, "LevelRaceType", battle.Race, "MissionID", battle.Mission,
                                       "CanChoosePlaneCnt", wingmen, "GoOn", goOn));
}
void SelectPlanePage::OnCreate() { PlaneCardList.OnItemSelect += {this, &SelectPlanePage::PlaneCardList_OnItemSelect}; }

void SelectPlanePage::OnBringIn() {
  if (scroll) scroll->SetPosition(0, 0);
  if (Expanded) OnTapExpand();
  PlaneActiveIndex = 0;
  _goOn = Param.Get<Action<>>("GoOn");
  Param.Remove("GoOn");
  mMode = Param.GetEnum<GameMode>("Mode");
  planeCategory = PlaneCategory::None;
  canChoosePlaneCnt = 0;
  if (IsRace()) {
    raceType = Param.GetEnum<LevelRaceType>("LevelRaceType");
    planeCategory = CfgDataCollection::Get<LevelRaceCfgData>()->GetMatchCategory(raceType);
  } else if (IsNaval()) {
    missionID = Param.GetInt("MissionID");
    canChoosePlaneCnt = std::clamp(Param.GetInt("CanChoosePlaneCnt"), 0, kMostPlaces);
    const int level = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(missionID);
    const auto mission = CfgDataCollection::Get<NavalBattleCfgData>()->GetNavalBattleLevelBean(missionID, level);
    if (mission) planeCategory = mission->planeCategory;
  }
  planes = ReadPlanes();
  SelectNum = mMode == GameMode::LEVEL_RACE_X2 ? 1 : static_cast<int>(planes.size());
  canChoose = SelectPlaneManager::canChooseCategory(mMode);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&SelectPlanePage::RefreshContent));
  SetPlaneCard();
  RefreshContent();
}

void SelectPlanePage::OnFinishBringIn() {
  if (IsOnline() && MarkManager::HasNewCanChoosePlane(PlaneCategory::None)) {
    const auto tell = [](auto page) {
      if (page) page->OnSelectPlanePageShown();
    };
    tell(FindPage<REALTIME_VERSubPage>());
    tell(FindPage<REALTIME_ACTSubPage>());
  }
  Messenger::Broadcast<std::string>("MSG_PageFinishBringIn", "SelectPlanePage");
}

void SelectPlanePage::OnFinishDismiss() {
  RealtimePlugin::TellPlanes();  // also when the player has looked at another mode's
  MarkManager::StoreCurrentCanChoosePlanes();
  for (const auto& card : PlaneCardList.Items()) card->IsNewCanChoosePlane = false;
  Messenger::Broadcast("WingmanChoosePlaneFinish");
  if (const auto next = std::exchange(_next, nullptr)) next();
}

void SelectPlanePage::OnTapAnswer() {
  if (!IsOpen()) return;
  _next = MissingPlanes() ? Action<>(this, &SelectPlanePage::ShowMissingPlanes) : _goOn;
  Hide();
}

// ---------------------------------------------------------------- the line-up

std::vector<int> SelectPlanePage::ReadPlanes() const {
  std::vector<int> read;
  if (IsRace()) {
    for (int slot = 0; slot < kMostPlaces; slot++) {
      read.push_back(ProfileMgr::Get<LevelRacePlaneProfile>()->GetChoosePlane(raceType, slot));
    }
  } else if (ChoosesWingmen()) {
    for (int slot = 0; slot < canChoosePlaneCnt; slot++) {
      read.push_back(ProfileMgr::Get<NavalBattlePlaneProfile>()->GetWingmanChoosedPlane(slot));
    }
  } else {
    read = SelectPlaneManager::GetPlaneList(mMode, missionID, planeCategory);
  }
  return read;
}

void SelectPlanePage::PlaneOneClick() { ChooseSlot(0); }
void SelectPlanePage::PlaneTwoClick() { ChooseSlot(1); }
void SelectPlanePage::PlaneThreeClick() { ChooseSlot(2); }
void SelectPlanePage::ChooseSlot(int slot) {
  if (slot < SelectNum) PlaneActiveIndex = slot;
  Messenger::Broadcast<int>("ChoosePlaneSlotSwitch", PlaneActiveIndex);
}

/// Goes to the next empty place, so that the player can choose another plane at once. A full line-up keeps the place.
void SelectPlanePage::ChooseNextSlot() {
  if (!planes[PlaneActiveIndex]) return;
  for (int i = 1; i < SelectNum; i++) {
    const int slot = (PlaneActiveIndex + i) % SelectNum;
    if (!planes[slot]) return ChooseSlot(slot);
  }
}

void SelectPlanePage::Choose(int planeId) {
  const int slot = PlaneActiveIndex;
  const auto old = std::ranges::find(planes, planeId);
  // The plane that everybody has may stand in several places, but not for wingmen.
  const bool isAlone = ChoosesWingmen() || planeId != Catalogue().GetBasicPlane();
  if (isAlone && old != planes.end()) {
    const int oldSlot = static_cast<int>(old - planes.begin()), replaced = planes[slot];
    if (oldSlot == slot || (!replaced && (IsRace() || IsNaval()))) return;  // these line-ups have no gaps
    Put(replaced, oldSlot);
  }
  Put(planeId, slot);
  if (IsRace() || IsNaval()) {
    planes = ReadPlanes();
  } else {
    SelectPlaneManager::SetPlaneList(mMode, planes);
  }
}
void SelectPlanePage::Put(int planeId, int slot) {
  planes[slot] = planeId;
  if (IsRace()) {
    ProfileMgr::Get<LevelRacePlaneProfile>()->ChoosePlane(planeId, raceType, slot);
  } else if (ChoosesWingmen()) {
    ProfileMgr::Get<NavalBattlePlaneProfile>()->WingmanChoosePlane(planeId, slot);
  } else if (IsNaval()) {
    ProfileMgr::Get<NavalBattlePlaneProfile>()->ChoosePlane(planeId, slot, missionID, planeCategory);
  }
}

void SelectPlanePage::PlaneCardList_OnItemSelect(Ref<ItemContext> row) {
  const auto card = row.As<SelectPlaneCardContext>();
  if (!card) return;
  SelectedIndex = card->PositionIndex;
  PlaneCardList.SelectedItem = nullptr;
  card->IsNewCanChoosePlane = false;
  if (card->planeId < 1) return;
  Choose(card->planeId);
  ChooseNextSlot();
  BindingPlane();
}

// ---------------------------------------------------------------- the cards

void SelectPlanePage::ValidatePlaneList(std::vector<int>& candidates, PlaneCategory category) const {
  if (category == PlaneCategory::None) return;
  std::erase_if(candidates, [&](int planeId) {
    return Catalogue().GetPlaneCategory(planeId) != category ||
           (ChoosesWingmen() &&
            ProfileMgr::Get<NavalBattlePlaneProfile>()->IsChoosedPlane(planeId, missionID, category));
  });
  std::ranges::sort(candidates, std::greater());
}
std::vector<int> SelectPlanePage::Candidates() const {
  std::vector<int> candidates = ProfileMgr::Get<PlaneProfile>()->OwnerPlanes();
  ValidatePlaneList(candidates, planeCategory);
  return candidates;
}

int SelectPlanePage::MissingPlanes() const {
  if (ChoosesWingmen() || (!IsRace() && !IsNaval())) return 0;
  const auto own = Candidates();
  const bool hasBasic = std::ranges::count(own, Catalogue().GetBasicPlane()) > 0;  // that one may fill all places
  return hasBasic ? 0 : std::max(SelectNum - static_cast<int>(own.size()), 0);
}

/// Shows in the hangar the first plane of the class that the player can still earn, with what opens it. If he has all
/// of those, he gets to the shop.
void SelectPlanePage::ShowMissingPlanes() const {
  const auto& all = Han::Inst()->CategoryAndPlaneNames[planeCategory];
  const auto isMissing = [](int planeId) { return !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId); };
  const auto missing = std::ranges::find_if(all, isMissing);
  if (missing == all.end()) return PageHepler::RedircetToPage(PageHepler::ShopPlanes);
  Han::Inst()->FocusPlane(*missing, 0);
  PageHepler::RedircetToPage(PageHepler::Hangar);
}

void SelectPlanePage::SetPlaneCard() {
  std::vector<int> candidates = Candidates();
  std::ranges::sort(candidates, std::greater());
  SetPlane(candidates);
}
void SelectPlanePage::SetPlane(const std::vector<int>& candidates) {
  const int count = static_cast<int>(candidates.size());
  NoPlaneTip = count ? "" : LanguageManager::GetValue("NotOwnPlane");
  for (int i = 0; i < count; i++) {
    const auto card = UIBindingHelper::GetItem(i, PlaneCardList);
    card->Setup(candidates[i]);
    card->IsNewCanChoosePlane = IsOnline() && MarkManager::IsNewCanChoosePlane(candidates[i]);
  }
  MarkChosen();
  for (int i = count; i < PlaneCardList.Count(); i++) PlaneCardList.GetItem(i)->Active = false;
  SelectedIndex = 999;
  ShowCategory(planeCategory);
  Run(ShowLastGotPlane(candidates));
}

/// Scrolls to the newest plane, once for each.
Routine SelectPlanePage::ShowLastGotPlane(std::vector<int> candidates) {
  co_await Seconds(0.5f);
  const int newest = ProfileMgr::Get<PlaneProfile>()->LastGotPlane;
  if (std::exchange(lastPlaneId, newest) == newest || !scroll || candidates.empty()) co_return;
  const auto place = std::ranges::find(candidates, newest);
  const int index = place == candidates.end() ? 0 : static_cast<int>(place - candidates.begin());
  ScrollRectExtend::Move2TargetPosition(scroll, &Box::Need(scroll->Content->Child(index)), 0.4f);
}

void SelectPlanePage::OnTapFilter(const List& param) {
  if (param.empty()) return;
  const int index = param[0].To(0);
  if (index >= 1 && index <= 5) planeCategory = static_cast<PlaneCategory>(index - 1);
  if (scroll) scroll->SetPosition(0, 0);
  SetPlane(Candidates());
  OnTapExpand();
}

// ---------------------------------------------------------------- what is shown

void SelectPlanePage::RefreshContent() {
  const auto text = [](const char* key) { return LanguageManager::GetValue(key); };
  if (ChoosesWingmen()) {
    Title = text("ChooseWingman");
    TipOne = LocalNumbers::Format(LanguageManager::GetAddColonValue("WingmanPlaneCategory2", AppendPos::Rear),
                                  canChoosePlaneCnt, EnumName(planeCategory));
    BottomTip = text(NoPlaneTip.GetValue().empty() ? "WingmanChoosePlaneTip" : "NoMoreWingman");
  } else {
    Title = text("ChoosePlaneTitle");
    TipOne = LocalizeUtils::GetSelectPlaneTitle(mMode, planeCategory) + LanguageManager::GetLanguageColon();
    BottomTip = LocalizeUtils::GetSelectPlaneDes(mMode, planeCategory);
  }
  BindingPlane();
}

void SelectPlanePage::BindingPlane() {
  Property<std::string>* const names[] = {&PlaneName1, &PlaneName2, &PlaneName3};
  Property<std::string>* const pictures[] = {&PlaneSprite1, &PlaneSprite2, &PlaneSprite3};
  std::string empty;
  for (int slot = 0; slot < kMostPlaces; slot++) {
    const int planeId = slot < SelectNum ? planes[slot] : 0;
    *names[slot] = planeId ? LocalizeUtils::GetPlaneName(planeId) : "";
    *pictures[slot] = UIDataUtils::GetPlanePicture(planeId);
    if (slot < SelectNum && !planeId) empty += (empty.empty() ? "" : ", ") + LocalNumbers::Text(slot + 1);
  }
  const int missing = MissingPlanes();
  const bool isReady = empty.empty() || ChoosesWingmen();
  const char* const answer = missing ? "Go" : !isReady ? nullptr : _goOn ? "Continue" : "Ok";
  Answer = answer ? LanguageManager::GetValue(answer) : "";
  std::string lack;
  if (missing) {
    lack = LanguageManager::GetValue("PlanesMissing", missing, EnumName(planeCategory));
  } else if (!empty.empty()) {
    lack = LanguageManager::GetValue("EmptyPlaces", empty);
  }
  if (!lack.empty()) lack = " <color=#FFD766FF>" + lack + "</color>";
  PlaceTip = SelectNum < 2 ? "" : LanguageManager::GetValue("PlaceTip") + lack;
  MarkChosen();
}

void SelectPlanePage::MarkChosen() {
  for (const auto& card : PlaneCardList.Items()) {
    card->planes.assign(planes.begin(), planes.begin() + SelectNum);
    card->SetIsSelected();
  }
}

}  // namespace TarnGUI
