#include "hangar/Han.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/plane/AppearanceControl.h"
#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/events/Messenger.h"
#include "engine/input/SwipeRecognizer.h"
#include "engine/object/Maths.h"
#include "engine/render/Renderer.h"
#include "engine/type/During.h"
#include "hangar/CameraCloseUp.h"
#include "hangar/NewPlaneParticleController.h"
#include "hangar/PlanePendantMgr.h"
#include "hangar/ShadowManagerV5.h"
#include "hangar/StandingPlane.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/progression/PlaneCardPage.h"
#include "ui/widgets/buttons/FingerRect.h"

bool Han::AutoRotate = false;

/// -1 when it is not there.
static int IndexOf(const std::vector<int>& planes, int planeId) {
  const auto found = std::ranges::find(planes, planeId);
  return found == planes.end() ? -1 : static_cast<int>(found - planes.begin());
}

void Han::OnEnable() {
  // Only scripts of servers send the first four: see tests/tools/events.txt.
  Messenger::AddListener("ChangeCategory", WhileEnabled(&Han::ChangeCategory));
  Messenger::AddListener("ClickDotToChangePlane", WhileEnabled(&Han::ClickDotToChangePlane));
  Messenger::AddListener("PushPlaneUpdate", WhileEnabled(&Han::ShowAvailable));
  Messenger::AddListener("SpecialPushPackUpdate", WhileEnabled(&Han::ShowAvailable));
  Messenger::AddListener("UserProfileUpdated", WhileEnabled(&Han::OnUserProfileUpdated));
}

void Han::Start() {
  ShowParked();
  if (showPlaneNames.empty()) UpdateShowPlane();
  if (CurrentPlaneId) return;
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  if (!planes->ContainsPlane(planes->CurrentPlane)) {
    planes->SetCurrentPlane(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetBasicPlane());
  }
  FocusPlane(planes->CurrentPlane, 0);
}

void Han::ShowParked() {
  for (const auto& place : Parked->Children()) {
    const int planeId = std::stoi(place->Name);
    const auto plane = CreatePlane(planeId, place);
    for (const auto& renderer : plane->Owner().GetAllInChildren<Renderer>()) {
      renderer->Values.Set("_TintColor", ParkedTint);
      // Neither glints nor shadows reach into the dark: looking for them costs time only.
      for (const auto* keyword : {"_SMOOTH", "_SHADOW"}) renderer->Values.Keyword(keyword, false);
    }
    place->GetInChildren<ShadowManagerV5>()->UpdateShadow(planeId);
  }
}

// ---------------------------------------------------------------- the plane on the stand

int Han::ShownPlane() {
  const int shown = Exist() ? Inst()->CurrentPlaneId : 0;
  return shown ? shown : ProfileMgr::Get<PlaneProfile>()->CurrentPlane;
}

void Han::FocusPlane(int planeId, int coatId) {
  const bool isOther = planeId != CurrentPlaneId;
  const auto shown = _planes.find(CurrentPlaneId);
  if (isOther && shown != _planes.end()) shown->second.Keeper->Owner().SetActive(false);
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  if (planes->ContainsPlane(planeId)) planes->SetCurrentPlane(planeId);

  const auto keeper = Load(planeId).Keeper;
  keeper->Owner().SetActive(true);
  CurrentPlaneId = planeId;
  currentCategory = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
  Dress(keeper, coatId ? coatId : ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId));
  if (!isOther) return;
  const auto looks = CfgDataCollection::Get<PlaneMiscCfgData>();
  ProfileMgr::LocalUserProfile()->ShowPlane(looks->GetPlanePrefabName(planeId));
  TellPlane();
}

void Han::Dress(const Ref<PlayerPlanePrefabHierarchyKeeper>& plane, int coatId) {
  plane->SetUp(CurrentPlaneId, coatId, true, true, false, true);
  planePivotTrans->SetLocalEuler(CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlaneDisplayRotation(CurrentPlaneId));
  Shadow->UpdateShadow(CurrentPlaneId);
  RefreshPlaneEngine(CurrentPlaneId);
  if (CameraCloseUp::Exist()) CameraCloseUp::Inst()->focusPlane = &plane->Owner();
  if (!PlanePendantMgr) return;
  PlanePendantMgr->Keeper = plane;
  PlanePendantMgr->CurrentPlaneId = CurrentPlaneId;
  for (const WeaponType type : {WeaponType::Missile, WeaponType::MissileGr}) {
    PlanePendantMgr->SetMissile(ProfileMgr::LocalUserProfile()->GetActiveWeapon(type));
  }
}

/// Listeners may show another plane. All of them then hear of that one, too, and last.
void Han::TellPlane() {
  if (_tells) return;
  const During telling(_tells);
  while (_toldPlane != CurrentPlaneId) Messenger::Broadcast("ChangePlane", _toldPlane = CurrentPlaneId);
}

Han::Model& Han::Load(int planeId) {
  Model& model = _planes[planeId];
  if (model.Keeper) return model;
  if (!planePivotTrans) planePivotTrans = SceneObject::Create("planePivotTrans", &*Stand);
  model.Keeper = CreatePlane(planeId, planePivotTrans);
  const Ref<SceneObject> plane = &model.Keeper->Owner();
  AppearanceControl::EquipEngineInMenu(planeId, plane);
  model.Burns = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  if (CameraCloseUp::Exist()) {
    CameraCloseUp::Inst()->focusPlane = plane;
    CameraCloseUp::Inst()->Action();
  }
  return model;
}

void Han::OnUserProfileUpdated() { RefreshPlaneEngine(CurrentPlaneId); }
void Han::RefreshPlaneEngine(int planeId) {
  const auto found = _planes.find(planeId);
  if (found == _planes.end()) return;
  auto& [keeper, burns] = found->second;
  const bool isOwned = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  if (std::exchange(burns, isOwned) != isOwned) AppearanceControl::ActiveEngineInMenu(&keeper->Owner(), isOwned);
}

Ref<PlayerPlanePrefabHierarchyKeeper> Han::CreatePlane(int planeId, const Ref<SceneObject>& place) {
  const auto table = CfgDataCollection::Get<PlaneMiscCfgData>();
  const auto plane = StandingPlane::Create(planeId, place);
  plane->Owner().SetLocalPosition(table->GetPlaneDisplayPosition(planeId));
  plane->Owner().SetLocalScale(plane->Owner().LocalScale() * table->GetHangarPlaneScale(planeId));
  return plane;
}

// ---------------------------------------------------------------- which planes there are

void Han::UpdateShowPlane() {
  const auto table = CfgDataCollection::Get<PlaneEtcInfoCfgData>();
  const auto isShown = [&](int planeId) {
    return ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId) ||
           table->GetPlaneEtcInfo(planeId)->AvailableLimit == PlaneAvailableLimit::unlock;
  };
  showPlaneNames.clear();
  for (const PlaneCategory category : {PlaneCategory::B, PlaneCategory::A, PlaneCategory::S, PlaneCategory::X}) {
    std::vector<int>& planes = CategoryAndPlaneNames[category] = table->GetPlaneList(category);
    std::erase_if(planes, std::not_fn(isShown));
    showPlaneNames.insert(showPlaneNames.end(), planes.begin(), planes.end());
  }
}
void Han::UpdateShowPlane(const std::vector<int>& planeIds) { showPlaneNames = planeIds; }
void Han::ShowAvailable() { UpdateShowPlane(); }

void Han::CalcDisplayPlaneIndex(int planeId, int& count, int& index) const {
  count = index = 0;
  const auto category = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
  const auto planes = CategoryAndPlaneNames.find(category);
  if (planes == CategoryAndPlaneNames.end()) return;
  count = static_cast<int>(planes->second.size());
  index = IndexOf(planes->second, planeId);
}

void Han::ChangeCategory(PlaneCategory category) {
  const auto& planes = CategoryAndPlaneNames[category];
  if (!planes.empty()) FocusPlane(planes.front(), 0);
}
void Han::ClickDotToChangePlane(int index) {
  const auto& planes = CategoryAndPlaneNames[currentCategory];
  if (index < 0 || index >= std::ssize(planes) || planes[index] == CurrentPlaneId) return;
  FocusPlane(planes[index], 0);
}

void Han::OnSwip(const Ref<SwipeGesture>& gesture) {
  constexpr float kSlowest = 200;  // pixels a second
  if (TutorialMgr::IsWork() || (CameraCloseUp::Exist() && CameraCloseUp::Inst()->IsCloseUp)) return;
  if (TarnGUI::PageHepler::IsMainPageCovered() || showPlaneNames.empty()) return;
  if (gesture->Velocity < kSlowest) return;
  if (!FingerRect::Exist() || !FingerRect::Inst()->Contain(gesture->StartPosition)) return;
  const int step = gesture->Direction == SwipeDirection::Left    ? 1
                   : gesture->Direction == SwipeDirection::Right ? -1
                                                                 : 0;
  if (!step) return;
  const int count = static_cast<int>(showPlaneNames.size());
  int next = IndexOf(showPlaneNames, CurrentPlaneId) + step;
  if (next < 0) next = count - 1;
  PlaySwitchClip();
  FocusPlane(showPlaneNames[next % count], 0);
}

// ---------------------------------------------------------------- a new plane

void Han::NotifyNewPlaneParticleReady(int planeId, bool isDuplicate) {
  ProfileMgr::Get<PlaneProfile>()->LastGotPlane = planeId;
  if (Exist()) Inst()->NewPlaneParticleBeReady(true);
  TarnGUI::MainPage::RecordNewPlane(planeId, isDuplicate);
}
void Han::NewPlaneParticleBeReady(bool ready) {
  if (NewPlaneParticleCtrl) NewPlaneParticleCtrl->Ready = ready;
}
void Han::PlayNewPlaneParticle() {
  if (!NewPlaneParticleCtrl) return;
  NewPlaneParticleCtrl->Play();
  const auto cards = FindPage<TarnGUI::PlaneCardPage>();
  if (cards) cards->DenyAutoSwitch = false;
}

// ---------------------------------------------------------------- for buttons of templates

void Han::SwitchAutoRotate() {
  AutoRotate = !AutoRotate;
  Messenger::Broadcast("HangarSwitchRotateMode");
}
void Han::PlaySwitchClip() { UnitsAudioHelper::PlayeUIClip("SwitchFocusPlane"); }
