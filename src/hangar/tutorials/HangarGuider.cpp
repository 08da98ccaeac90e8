#include "hangar/tutorials/HangarGuider.h"

#include "battle/flow/BattleManager.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/Invoker.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "hangar/tutorials/GuideTargets.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"
#include "server/player/UserProfile.h"
#include "ui/pages/PageMgr.h"

using enum HangarGuideState;
using Tarn::Invoker, Tarn::SGData, Tarn::DataScope;

constexpr int kMissile = 13, kEngine = 1, kOldHandLevel = 3;
constexpr const char *kFightFinger = "FF001", *kBuyPlanePage = "Hypermarket_Plane_BuyPage", *kLevelUp = "@LevelUp";

static int FirstPlane() { return CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetBasicPlane(); }
static int Gift(const char* name) { return CfgDataCollection::Get<MiscCfgData>()->Get(name, 0); }
bool HangarGuider::IsFirstEngineOwned() {
  return ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordItem(FirstPlane(), kEngine).star > 0;
}
static bool NeedsMissile() {
  const auto wares = CfgDataCollection::Get<WeaponPriceCfgData>()->GetWeaponWares(kMissile);
  return wares && ProfileMgr::Get<WeaponProfile>()->GetAmount(kMissile) < 1 &&
         ResHelper::IsResEnough(wares->Price, false);
}

// ---------------------------------------------------------------- its life

void HangarGuider::Init() { Inst(); }

void HangarGuider::Construct() {
  KeepAcrossScenes(&Owner());
  UiCtrl = New<HangarGuiderUICtrl>();
  Listen();
  AsyncJsonRPC::ResultProcesser.push_back([guider = Weak(this)](const JsonRPCParam& call, const JsonRPCResult& result) {
    if (guider) guider->OnReply(call, result);
  });
}
void HangarGuider::Release() {
  UiCtrl = nullptr;
  TutorialMgr::FlushCacheStage();
}

void HangarGuider::Listen() {
  Messenger::AddListener("MSG_PageBringIn", this, &HangarGuider::OnPageBringIn);
  Messenger::AddListener("MSG_PageFinishBringIn", this, &HangarGuider::OnPageFinishBringIn);
  Messenger::AddListener("MSG_PageDismiss", this, &HangarGuider::OnPageDismiss);
  Messenger::AddListener("MSG_PageFinisgDismiss", this, &HangarGuider::OnPageFinisgDismiss);
  Messenger::AddListener("InteractGuideMiscPage", this, &HangarGuider::OnInteractGuideMiscPage);
  Messenger::AddListener("PurchaseNormalPlane", this, &HangarGuider::OnPurchaseNormalPlane);
  Messenger::AddListener("FightButtonGroupSwitch", this, &HangarGuider::OnFightButtonGroupSwitch);
  Messenger::AddListener("ChoosePlaneSlotSwitch", this, &HangarGuider::OnChoosePlaneSlotSwitch);
  Messenger::AddListener("EnterSurvivalGame", this, &HangarGuider::OnEnterSurvivalGame);
  Messenger::AddListener("CreateEquipmentAnimFinish", this, &HangarGuider::OnCreateEquipmentAnimFinish);
  Messenger::AddListener("ShowDisconnectPage", this, &HangarGuider::OnShowDisconnectPage);
  Messenger::AddListener("UserProfileUpdated", this, &HangarGuider::OnUserProfileUpdate);
}

void HangarGuider::BlockFullScreen() { UiCtrl->BlockFullScreen(); }
void HangarGuider::Clear() {
  CurHGState = delayHGState = None;
  CancelCalls();
  Invoker::Inst()->CancelInvokeEventByGroupId(InvokeGroup);
  UiCtrl->Clear();
}

void HangarGuider::Finish() {
  UiCtrl->HideGuideMiscPage();
  UiCtrl->OpenFullScreen();
  CurHGState = None;
  TutorialMgr::StopWork();
}
void HangarGuider::Abort() {
  CancelCalls();
  EnterState(None);
  TutorialMgr::PutOff();
}

// ---------------------------------------------------------------- from step to step

void HangarGuider::EnterState(HangarGuideState state) {
  Messenger::Broadcast("HGEnterState", state, MessengerMode::DontRequireListener);
  UiCtrl->Thaw();
  CurHGState = state;
  if (state != None && !EnterSpecially(state)) ShowStep(state);
}

/// The button for battles is there only for planes that the player owns.
static void ShowOwnPlane() {
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  if (Han::Exist() && !planes->ContainsPlane(Han::Inst()->CurrentPlaneId)) {
    Han::Inst()->FocusPlane(planes->CurrentPlane, 0);
  }
}

void HangarGuider::ShowStep(HangarGuideState state) {
  const GuideStep& step = GuideStep::Of(state);
  if (step.EndsWith("fly")) ShowOwnPlane();
  if (step.Pause == 0) return UiCtrl->Show(step);
  UiCtrl->BlockFullScreen();
  const auto show = [this, state] {
    if (CurHGState == state) UiCtrl->Show(GuideStep::Of(state));
  };
  Invoker::Inst()->InvokeDelay(show, step.Pause, InvokeGroup);
}

void HangarGuider::CompleteState(HangarGuideState state) {
  if (state == None) return;
  const GuideStep& step = GuideStep::Of(state);
  if (step.Record) GA::GameAnalysis::GA_TutorialStep(step.Record, 1);
  if (CompleteSpecially(state)) return;
  step.Next == None ? Finish() : EnterState(step.Next);
}

void HangarGuider::CompleteStateDelay(HangarGuideState state, float delay) {
  delayHGState = state;
  CancelCalls(&HangarGuider::DoDelayCompleteState);
  CallLater(&HangarGuider::DoDelayCompleteState, delay);
}
void HangarGuider::EnterStateDelay(HangarGuideState state, float delay, HangarGuideState) {
  UiCtrl->BlockFullScreen();
  delayHGState = state;
  CancelCalls(&HangarGuider::DoDelayEnterState);
  CallLater(&HangarGuider::DoDelayEnterState, delay);
}
void HangarGuider::DoDelayCompleteState() { CompleteState(delayHGState); }
void HangarGuider::DoDelayEnterState() { EnterState(delayHGState); }

// ---------------------------------------------------------------- what depends on the player

bool HangarGuider::EnterSpecially(HangarGuideState state) {
  const auto isDone = [](TutorialStage stage) { return TutorialMgr::IsComplete(stage); };
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  const auto skip = [&](bool needless, HangarGuideState next) {
    if (needless) EnterState(next);
    return needless;
  };
  const auto skipDone = [&](bool done) {
    if (done) CompleteState(state);
    return done;
  };
  switch (state) {
    case Sa00_InitGuideStage1:
      UiCtrl->BlockFullScreen();
      CompleteStateDelay(state, isDone(TutorialStage::BuyPlane) ? 0 : 2);
      return true;
    case Sa01_DialogGetGoldAndDiamond:
      if (skip(isDone(TutorialStage::BuyPlane), Sa02_WaitEnterPurchasePlanePage)) return true;
      UiCtrl->Give(GuideStep::Of(state).Text, {{"gold", Gift("GuideGold")}, {"diamond", Gift("GuideDiamond")}});
      return true;
    case Sa02_WaitEnterPurchasePlanePage:
      if (planes->ContainsPlane(FirstPlane())) {
        EnterStateDelay(Sa05_DialogChangeName, 1);
        return true;
      }
      if (Han::Exist()) Han::Inst()->FocusPlane(FirstPlane(), 0);
      return false;
    case Sa03_WaitPurchasePlane:
      PageMgr::ShowPopPage(kBuyPlanePage, PageParam::Hash("planeId", FirstPlane()));
      UiCtrl->Point(GuideStep::Of(state), {120, 0});  // the price stays readable
      return true;
    case Sa05_DialogChangeName:
      return skip(isDone(TutorialStage::Rename), Sa07_DialogToFight);
    case Sa06_WaitChangeName:
      UiCtrl->Say("");  // a form is shown instead of a text
      return true;
    case Sb01_InitGuideStage2:
      UiCtrl->BlockFullScreen();
      if (UserProfile::Inst()->Level >= kOldHandLevel) SGData::Pop(kLevelUp, DataScope::Game);
      CompleteStateDelay(state, 2);
      return true;
    case Sb04_WaitPurchaseMissile:
      if (!NeedsMissile()) {
        // The client may have ended between payment and equipment, and the guide now says that the missile hangs on his
        // plane.
        const bool hasMissile = ProfileMgr::Get<WeaponProfile>()->GetAmount(kMissile) > 0;
        if (hasMissile) ProfileMgr::LocalUserProfile()->SwitchWeapon(kMissile, true);
        EnterState(hasMissile ? Sb06_DialogPurchaseComplete1 : Sb08_WaitBackToHangeFromWeapon);
        TutorialMgr::CompleteStage(TutorialStage::BuyMissile, true);
        return true;
      }
      UiCtrl->Show(GuideStep::Of(state));
      UiCtrl->Freeze(GuideTargets::FindList("WeaponPage.scroll"));
      return true;
    case Sc01_InitGuideStage3:
      UiCtrl->BlockFullScreen();
      CompleteStateDelay(state, SGData::HasKey(kLevelUp, DataScope::Game) ? 4 : 2);
      return true;
    case Sc04_WaitGetReward:
      UiCtrl->Give(GuideStep::Of(state).Text, {{"powerFragment", Gift("GuidePowerFragment")}});
      return true;
    case Sc06_WaitTapEquipment:
      if (!IsFirstEngineOwned()) return false;
      UiCtrl->HideGuideMiscPage();
      EnterStateDelay(Sc08_DialogCongratulate, 1);
      return true;
    case T1_02:
      UiCtrl->FreeWarnTapFight();
      return true;
    case T2_04:
      if (skipDone(planes->Plane1 != PlaneProfile::NullPlaneId)) return true;
      break;
    case T2_05:
      return skipDone(planes->Plane2 != PlaneProfile::NullPlaneId || _slot == 1);
    case T2_07:
      return skipDone(planes->Plane3 != PlaneProfile::NullPlaneId || _slot == 2);
    case T2_06:
    case T2_08:
      break;
    default:
      return false;
  }
  ShowStep(state);
  UiCtrl->Freeze(GuideTargets::FindList("SelectPlanePage.scroll"));
  return true;
}

bool HangarGuider::CompleteSpecially(HangarGuideState state) {
  const auto user = UserProfile::Inst();
  switch (state) {
    case Sa01_DialogGetGoldAndDiamond:
      user->Gold += Gift("GuideGold");  // the server gives the same when it hears of the stage
      user->TotalDiamond += Gift("GuideDiamond");
      UiCtrl->HideGuideMiscPage();
      EnterState(Sa02_WaitEnterPurchasePlanePage);
      TutorialMgr::CompleteStage(TutorialStage::BuyPlane, true);
      return true;
    case Sa06_WaitChangeName:
      TutorialMgr::CompleteStage(TutorialStage::Rename, false);
      return false;
    case Sb01_InitGuideStage2:
      GA::GameAnalysis::GA_TutorialStep("33.武器引导提示", 1);
      return false;
    case Sb05_WaitConfirmPurchaseMissile:
      TutorialMgr::CompleteStage(TutorialStage::BuyMissile, false);
      return false;
    case Sb08_WaitBackToHangeFromWeapon:
      if (GameFuncMgr::IsEquipmentUnlocked() && !TutorialMgr::IsComplete(TutorialStage::BuyEngine)) {
        EnterState(Sc01_InitGuideStage3);
        return true;
      }
      ProfileMgr::Prefs().SetInt("WarnSwitchPlane", 1);
      return false;
    case Sc01_InitGuideStage3: {
      const auto button = GuideTargets::Find("MainPage.refitBtn");
      if (button && button->Owner().Active()) return false;
      CompleteStateDelay(state, 0.3f);  // the button is new, and still on its way to its place
      return true;
    }
    case Sc04_WaitGetReward:
      user->PowerFragment += Gift("GuidePowerFragment");
      EnterState(Sc05_DialogIntro);
      TutorialMgr::CompleteStage(TutorialStage::BuyEngine, true);
      return true;
    case T1_01:
      UiCtrl->HideGuideMiscPage();
      UiCtrl->OpenFullScreen();
      TutorialMgr::JustStopWork();
      return false;
    case T1_02:
      CurHGState = None;
      return true;
    case T2_08:
      TutorialMgr::CompleteStage(TutorialStage::T2, true);
      return false;
    default:
      return false;
  }
}

// ---------------------------------------------------------------- what ends a step

void HangarGuider::Happens(const std::string& event) {
  if (CurHGState == None) return;
  const GuideStep& step = GuideStep::Of(CurHGState);
  if (!step.EndsWith(event)) return;
  if (step.Rest == 0) return CompleteState(CurHGState);
  UiCtrl->BlockFullScreen();
  CompleteStateDelay(CurHGState, step.Rest);
}

void HangarGuider::OnPageBringIn(const std::string& page) { Happens("in " + page); }
void HangarGuider::OnPageDismiss(const std::string& page) { Happens("out " + page); }
void HangarGuider::OnPageFinisgDismiss(const std::string& page) { Happens("gone " + page); }
void HangarGuider::OnPageFinishBringIn(const std::string& page) {
  if (page == "SelectPlanePage") _slot = 0;
  const bool isFirstVersus =
      page == "REALTIME_VERPage" && CurHGState != F2_03 && !TutorialMgr::IsComplete(TutorialStage::T2);
  if (!isFirstVersus) return Happens("open " + page);
  if (GameFuncMgr::IsPvp4Unlocked()) {
    TutorialMgr::CompleteStage(TutorialStage::T2, false);  // the player knows more by now
  } else if (!TutorialMgr::IsWork()) {
    TutorialMgr::StartWork(TutorialStage::T2);
  }
}
void HangarGuider::OnInteractGuideMiscPage() { Happens("answer"); }
void HangarGuider::OnPurchaseNormalPlane(int) { Happens("purchase"); }
void HangarGuider::OnChoosePlaneSlotSwitch(int slot) {
  _slot = slot;
  Happens("slot " + std::to_string(slot));
}
void HangarGuider::OnCreateEquipmentAnimFinish() { Happens("created"); }

void HangarGuider::OnFightButtonGroupSwitch(bool expanded) {
  if (!expanded) return;
  if (UiCtrl->HasFreeFinger(kFightFinger)) {
    UiCtrl->HideFreeFinger(kFightFinger);
    TutorialMgr::CompleteStage(TutorialStage::T1, false);
  }
  Happens("fly");
}

void HangarGuider::OnEnterSurvivalGame() {
  if (TutorialMgr::IsWork() && !TutorialMgr::IsComplete(TutorialStage::PlaySuvive)) {
    TutorialMgr::CompleteStage(TutorialStage::PlaySuvive, true);
    SGData::Put("@FirstEnterSurvival", true, DataScope::Game);
  }
  Happens("survival");
}

void HangarGuider::Update() {
  UiCtrl->DoUpdate();
  if (CurHGState == None) return;
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  const int chosen = CurHGState == T2_04 ? planes->Plane1 : CurHGState == T2_06 ? planes->Plane2 : planes->Plane3;
  const bool chooses = CurHGState == T2_04 || CurHGState == T2_06 || CurHGState == T2_08;
  if (chooses && chosen != PlaneProfile::NullPlaneId) return CompleteState(CurHGState);
  if (!TutorialMgr::IsWork()) return;
  UiCtrl->Watch();
  if (UiCtrl->IsStuck()) Abort();
}

/// Ends the lesson when a battle begins, whoever has started that.
void HangarGuider::OnSceneUnloaded(const Ref<Scene>& scene) {
  if (scene->Name == "Level2" && TutorialMgr::IsGuided()) Abort();
}

// ---------------------------------------------------------------- what stops it

void HangarGuider::OnShowDisconnectPage() {
  if (!BattleManager::Exist() && TutorialMgr::IsWork()) Abort();
}
void HangarGuider::OnUserProfileUpdate() {
  const bool isAboutEngines = CurHGState >= Sc01_InitGuideStage3 && CurHGState <= Sc09_DialogGetCrystal;
  if (isAboutEngines && TutorialMgr::IsWork() && !GameFuncMgr::IsEquipmentUnlocked()) Abort();
}
/// Ends the lesson when the server refuses what the guide asked the player to buy or build. Other calls may fail
/// meanwhile.
void HangarGuider::OnReply(const JsonRPCParam& call, const JsonRPCResult& result) {
  const char* const asked = CurHGState == Sa04_WaitPurchasePlaneComplete    ? "PurchaseNormalPlane"
                            : CurHGState == Sb05_WaitConfirmPurchaseMissile ? "PurchaseWeapon"
                            : CurHGState == Sc07_WaitConfirmCreate          ? "UpgradeEquipment"
                                                                            : "";
  if (call.Method == asked && !result.Success() && TutorialMgr::IsWork()) Abort();
}
