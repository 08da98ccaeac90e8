#include "ui/lobby/MainPage.h"

#include "activities/NewbieRecordProfile.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/small/ParticleControllerUtil.h"
#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "hangar/Han.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/MessageHandler.h"
#include "net/realtime/RealtimePlugin.h"
#include "profiles/goods/OwnAvatarProfile.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/goods/VipProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/AutoPopPageManager.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/progression/PlaneCardPage.h"

namespace TarnGUI {

using Tarn::TimeFormatter;
using UIMark::MarkManager;

int MainPage::newPlane = 0, MainPage::newCoat = 0;
std::vector<int> MainPage::newPlanes;
bool MainPage::canPlayParticle = false;

static Ref<PlaneCardPage> PlaneCards() { return FindPage<PlaneCardPage>(); }

// ---------------------------------------------------------------- opening and closing

void MainPage::OnCreate() {
  if (expandableArea) expandDistance = expandableArea->Size().y;
  Expanded = true;
  InitResList();
  // Not `WhileOpen`, since these also count while another page is in front.
  Messenger::AddListener("MoneyUpdate", this, &MainPage::RefreshUserProfile);
  Messenger::AddListener("UserProfileUpdated", this, &MainPage::RefreshUserProfile);
}

void MainPage::OnBringIn() {
  MessageHandler::Inst()->GlobalChatMessageHandler->Join();
  PageHepler::ActiveCamera3D(true);
  WelcomeNewPlane();
  WelcomeNewCoat();
  FoldFightArea();
  RefreshUserProfile();
  CheckNewMessager();
  PageActiveIndex = 1;
  ShowTabPage(kPlaneCards);
  if (baseAttr) baseAttr->Refresh(Han::ShownPlane());
  Messenger::AddListener("ChangePlane", WhileOpen(&MainPage::OnChangePlane));
  Messenger::AddListener("MSG_IsOutSenvenDay", WhileOpen(&MainPage::CheckActivityIsOut));
  Messenger::AddListener("SwitchActiveWeapon", WhileOpen(&MainPage::RefreshWeapon));
  Messenger::AddListener("MSG_HasNewMessager", WhileOpen(&MainPage::CheckNewMessager));
  Messenger::AddListener("CloseExpanded", WhileOpen(&MainPage::CloseAreaExpanded));
  CheckActivityIsOut();
  _tookFrameOff = false;
  CallWhileOpen(&MainPage::RefreshPerSec, 0, 1);
  CloseAreaExpanded();
}

void MainPage::OnNewPeriod() { CheckActivityIsOut(); }
void MainPage::OnFinishBringIn() {
  if (!_exitHandle) EnterMe();  // otherwise the player has already tapped something that leads away
  if (!_newFunction.empty()) Run(ShowLevelUpPage());
  if (const auto queue = Get<Tarn::AutoPopPageManager>()) {
    queue->PopPageVisMgr("FirstPayPage", FirstPayBtnVis ? 0 : 1, false);
    queue->AutoPop();
  }
  if (const auto cards = PlaneCards()) cards->Refresh();
}

void MainPage::OnDismiss() { TutorialMgr::FlushCacheStage(); }

// ---------------------------------------------------------------- what changes

void MainPage::InitResList() { FillMoneyBar(ResList, "MainPage"); }

void MainPage::RefreshUserProfile() {
  const auto user = UserProfile::Inst();
  Avatar = user->UserAvatar();
  Alias = user->UserAlias;
  Level = user->Level;
  ExpProgress = user->ExpProgress;
  Medal = user->VSPoint;

  const auto vip = ProfileMgr::Get<VipProfile>();
  IsVip = vip->IsVip();
  VipLeftTime = IsVip ? TimeFormatter::FormatTimeForPvpBounds(vip->GetLeftTime(), TimeFormatter::TimeUnitType::t3) : "";

  for (const auto& row : ResList.Items()) row->Refresh();
  RefreshPlane(Han::ShownPlane());
  RefreshUnlockArea();
  FirstPayBtnVis =
      !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(CfgDataCollection::Get<MiscCfgData>()->Get("FirstPayPlane", 0));
  RefreshMark();
  RefreshBoost();
  RefreshWeapon();
}

void MainPage::RefreshPerSec() {
  const auto vip = ProfileMgr::Get<VipProfile>();
  IsVip = vip->IsVip();
  if (IsVip) {
    _tookFrameOff = false;
    VipLeftTime = TimeFormatter::FormatTimeForPvpBounds(vip->GetLeftTime(), TimeFormatter::TimeUnitType::t1);
  } else {
    VipLeftTime = "";
    // When the VIP time ends, the player loses a picture frame that only VIPs have.
    const auto frame = CfgDataCollection::Get<OwnAvatarCfgData>()->GetAvatarBoxInfo(
        ProfileMgr::Get<OwnAvatarProfile>()->GetCurrentAvatarBoxId());
    if (frame && frame->type == AvatarBoxInfo::ForVips && !std::exchange(_tookFrameOff, true)) {
      ProfileMgr::Get<OwnAvatarProfile>()->SetActiveAvatarBox(OwnAvatarCfgData::DefaultAvatarBox);
    }
  }
  RefreshBoost();
}

void MainPage::Update() {
  const auto group = RealtimePlugin::Group;
  IsInGroup = bool(group);
  GroupFullMark = group && group->IsRoomFull();
  GameStartMark =
      TutorialMgr::IsComplete(TutorialStage::BuyMissile) &&
      (MarkManager::MarkVisible_Single() || MarkManager::MarkVisible_Rank() || MarkManager::MarkVisible_Act());
}

void MainPage::CheckNewMessager() {
  const bool had = HasNewMessager;
  HasNewMessager = MarkManager::HasNewMail();
  if (HasNewMessager && !had) UnitsAudioHelper::PlayeUIClip("MailButtonAppear");
}

void MainPage::CheckActivityIsOut() {
  const auto newbie = ProfileMgr::Get<NewbieRecordProfile>();
  IsOutSenvenDay = !newbie->IsOutOfDate() || newbie->HasAnyReward() || newbie->HasAnyBox();
  const double now = Tarn::TimeManager::Inst()->ServerTimestamp();
  HelmetOpen = CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonAtGivenTime(now) ||
               MarkManager::MarkVisible_HelmetReward() || MarkManager::MarkVisible_HelmetTask();
}

void MainPage::OnChangePlane(int planeId) {
  RefreshPlane(planeId);
  CloseAreaExpanded();
}

/// Each reply of the server calls this, so it must not close what the player has unfolded.
void MainPage::RefreshPlane(int planeId) {
  const auto info = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  if (!info) return;
  const PlaneState state = ProfileMgr::Get<PlaneProfile>()->GetPlaneState(planeId);
  CurrentPlaneState = static_cast<int>(state);

  currentCostId = info->Price.CostType;
  if (state == PlaneState::Unlocked) {
    CurrentPlaneCostVal = info->Price.CostValue;
  } else if (state == PlaneState::BuyEarly) {
    CurrentPlaneCostVal = info->AdvPri;
    currentCostId = "diamond";
  } else if (state == PlaneState::Locked) {
    CurrentPlaneLockTip = LocalizeUtils::GetPlaneLockTip(state, info->UnlockType, info->UnlockArg);
  }
  CurrentPlaneCostIcon = UIDataUtils::GetResIcon(currentCostId);
  MoneyEnough = ResHelper::IsResEnough(currentCostId, CurrentPlaneCostVal, false);
  if (baseAttr) baseAttr->Refresh(Han::ShownPlane());
}

void MainPage::RefreshWeapon() {
  if (weaponArea) weaponArea->RefreshWeaponInfo();
}

void MainPage::RefreshBoost() {
  const auto boosts = ProfileMgr::Get<PremiumProfile>();
  const bool isVip = ProfileMgr::Get<VipProfile>()->IsVip();
  const bool wasActive = BoostActive;
  BoostActive = boosts->IsAnyActive() || isVip;
  // The page of boosts closes when the last one ends. A player without any can open it to read what they are.
  if (wasActive && !BoostActive && PageMgr::IsPageActice("PopPage_Boost")) PageMgr::Hide("PopPage_Boost");

  if (BoostList.Count() == 0) {
    for (const auto& boost : CfgDataCollection::Get<PremiumCfgData>()->PremiumList) {
      const auto row = New<BoostContext>();
      row->id = boost->Id;
      row->Icon = UIDataUtils::GetBoostIcon(boost->Id, false);
      BoostList.Add(row);
    }
  }
  for (const auto& row : BoostList.Items()) {
    const bool isForVips = row->id < static_cast<int>(PremiumType::Attack);
    row->Active = boosts->GetTimeLeft(row->id) > 0 || (isForVips && isVip);
  }
}

// ---------------------------------------------------------------- what the player has got

void MainPage::RecordNewPlane(int planeId, bool isDuplicate) {
  newPlane = planeId;
  const bool isKnown = std::ranges::count(newPlanes, planeId) > 0;
  canPlayParticle = !isDuplicate || isKnown;
  if (canPlayParticle && !isKnown) newPlanes.push_back(planeId);
  if (Han::Exist()) Han::Inst()->NewPlaneParticleBeReady(canPlayParticle);
}

void MainPage::WelcomeNewPlane() {
  DenyPlaneCardFilterIndexChange(newPlane < 1);
  if (newPlane < 1 || !Han::Exist() || !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(newPlane)) return;
  Han::Inst()->FocusPlane(newPlane, 0);
  if (canPlayParticle) {
    Han::Inst()->PlayNewPlaneParticle();
    newPlanes.clear();
    TipsMar::Create(LanguageManager::GetValue("NewPlaneTip", LocalizeUtils::GetPlaneName(newPlane)),
                    TipsType::CommonBuy);
  }
  newPlane = 0;
}

void MainPage::RecordNewCoat(int coatId) { newCoat = coatId; }

void MainPage::WelcomeNewCoat() {
  const int coatId = std::exchange(newCoat, 0);
  const auto coat = coatId < 1 ? nullptr : CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  if (!coat || !Han::Exist() || !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(coat->plane)) return;
  DenyPlaneCardFilterIndexChange(coat->plane == Han::ShownPlane());
  Han::Inst()->FocusPlane(coat->plane, coatId);
  ParticleControllerUtil::Play("NewCoat", 1);  // effect 0 belongs to the page with coats
  TipsMar::Create(LanguageManager::GetValue("NewPaintingTip", LocalizeUtils::GetCoatName(coatId)), TipsType::CommonBuy);
}

void MainPage::DenyPlaneCardFilterIndexChange(bool deny) {
  if (const auto cards = PlaneCards()) cards->DenyAutoSwitch = deny;
}

}  // namespace TarnGUI
