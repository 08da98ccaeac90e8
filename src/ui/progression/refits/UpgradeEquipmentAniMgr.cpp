#include "ui/progression/refits/UpgradeEquipmentAniMgr.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/small/ParticleControllerUtil.h"
#include "config/CfgDataCollection.h"
#include "config/refits/EquipmentCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "profiles/planes/EquipmentProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/progression/refits/PopPage_UpgradeEquipment.h"

namespace TarnGUI {

static constexpr const char* kArrow = "arrowAni";
static constexpr const char* kNoArrow = "NewState";

/// Starts after so many seconds, in place of the template's delay.
static UnitTweenSettings After(float seconds) { return {.Delay = seconds}; }

void UpgradeEquipmentAniMgr::InitCreateEquipAni(const Ref<PopPage_UpgradeEquipment>& context) { moduleView = context; }

void UpgradeEquipmentAniMgr::Settle() {
  for (const auto& part :
       {SuccessTips, CreateDetails, EquipAttr, CurItem, ArrowItem, AdvItem, StarItem, EquipIcon, EquipDetails}) {
    part->SetAlpha(1);
  }
  EquipAttr->SetPos(true);
  CurItem->SetPos(true);
  AdvItem->SetPos(false);
}

void UpgradeEquipmentAniMgr::PlayArrowAni() { upgradeAni->Play(kArrow); }
void UpgradeEquipmentAniMgr::StopArrowAni() { upgradeAni->Play(kNoArrow); }

void UpgradeEquipmentAniMgr::Lock(bool isLocked) {
  moduleView->CloseBtnGray = isLocked;
  moduleView->CreateBtnIsGray = isLocked;
  if (!isLocked) {
    _cover.reset();
  } else if (!_cover) {
    _cover.emplace();
  }
}
void UpgradeEquipmentAniMgr::ShowTip(bool isShown) const { moduleView->TipsVisible = isShown; }

// ---------------------------------------------------------------- a new equipment

void UpgradeEquipmentAniMgr::PlayCreateAni() {
  if (!moduleView || RunningCreateAni) return;
  RunningCreateAni = true;
  Lock(true);

  const auto showFirstLevel = [this] {
    const int equipment = moduleView->EquipID;
    moduleView->SetEquipInfo(moduleView->PlaneId, equipment, 1, 0, 1, 1,
                             CfgDataCollection::Get<EquipmentCfgData>()->GetMaxLevel(equipment, 1));
    UnitsAudioHelper::PlayeUIClip("CreateEquipment");
  };
  const auto showDetails = [this] {
    moduleView->ShowDetails = true;
    EquipAttr->SetAlpha(0);
  };
  const auto endTip = [this] {
    ShowTip(false);
    moduleView->pageStatus = PopPage_UpgradeEquipment::PageStatus::IsUpgrade;
  };
  Sequence::Create(this)
      .Append(CreateDetails->FadeOut([this] { ShowTip(true); }, After(0.1f)))
      .Append(SuccessTips->FadeIn())
      .Join(SuccessTips->ScaleTo())
      .Append(EquipIcon->FadeOut(showFirstLevel))
      .Append(EquipIcon->FadeIn(showDetails))
      .Join(EquipIcon->ScaleTo())
      .Append(EquipDetails->FadeIn(endTip))
      .Join(StarItem->FadeIn())
      .Append(CreateDetails->FadeIn())
      .Append(EquipAttr->FadeIn())
      .Join(EquipAttr->MoveTo({this, &UpgradeEquipmentAniMgr::OnCreateFinish}));
}

void UpgradeEquipmentAniMgr::OnCreateFinish() {
  RunningCreateAni = false;
  Lock(false);
  moduleView->Refresh(false);
  moduleView->UpAttrVisible = true;
  Messenger::Broadcast("CreateEquipmentAnimFinish");
  if (TutorialMgr::IsWork()) PageMgr::Hide("PopPage_UpgradeEquipment");
}

// ---------------------------------------------------------------- a new level

void UpgradeEquipmentAniMgr::PlayUpgradeAni(bool nextIsMaxLevel, bool nextIsTopLevel) {
  if (!moduleView) return;
  if (RunningUpgradeAni) return moduleView->Refresh(true);
  RunningUpgradeAni = true;
  if (nextIsMaxLevel) {
    moduleView->CurLevel = moduleView->CurLevel + 1;
    Lock(true);
  } else {
    moduleView->Refresh(false);
  }

  const auto finish = [=, this] {
    OnShowUpgradeAttr();
    if (nextIsMaxLevel) moduleView->Refresh(false);
    nextIsMaxLevel && !nextIsTopLevel ? RefreshEquipmentAttr() : OnUpgradeFinish();
  };
  upgradeTween = Sequence::Create(this);
  upgradeTween.Append(LevelLable->ScaleTo([] { TipsMar::Create("UpgradeSuccess"); }))
      .Join(EquipAttr->MoveTo())
      .Join(EquipAttr->FadeIn())
      .OnComplete(finish)
      .OnKill([this] { upgradeTween = {}; });
}

/// Goes from the view for levels to the one for the next star.
void UpgradeEquipmentAniMgr::RefreshEquipmentAttr() {
  moduleView->UpAttrVisible = false;
  CurItem->SetAlpha(1);
  CurItem->SetPos(false);
  AdvItem->SetAlpha(0);
  ArrowItem->SetAlpha(0);
  AdvItem->SetPos(false);
  moduleView->IsAdvance = true;

  const auto showArrow = [this] { moduleView->MoneyEnough ? PlayArrowAni() : StopArrowAni(); };
  Sequence::Create(this)
      .Append(CurItem->MoveTo(showArrow))
      .Append(ArrowItem->ScaleTo())
      .Join(ArrowItem->FadeIn())
      .Append(AdvItem->FadeIn())
      .Join(AdvItem->ScaleTo({this, &UpgradeEquipmentAniMgr::OnUpgradeFinish}));
}

// ---------------------------------------------------------------- a new star

void UpgradeEquipmentAniMgr::PlayAdvanceAni(int nextStar) {
  if (!moduleView || RunningUpgradeAni) return;
  RunningUpgradeAni = true;
  ParticleControllerUtil::Play("Advance_Left", 0);
  Lock(true);
  Sequence::Create(this)
      .Append(CreateDetails->FadeOut([] { ParticleControllerUtil::Play("Advance_Right", 0); }, After(0.1f)))
      .Append(LevelLable->ScaleTo([this] { ShowTip(true); }))
      .Append(SuccessTips->FadeIn([=, this] { moduleView->OnShowStarAni(nextStar); }))
      .Append(CurItem->FadeOut({}, After(0.5f)))
      .Append(ArrowItem->FadeOut())
      .Append(AdvItem->MoveTo())
      .Append(SuccessTips->FadeOut([this] { moduleView->Refresh(false); }))
      .Append(CreateDetails->FadeIn({this, &UpgradeEquipmentAniMgr::OnShowUpgradeAttr}))
      .Append(EquipAttr->MoveTo())
      .Join(EquipAttr->FadeIn())
      .OnComplete({this, &UpgradeEquipmentAniMgr::OnUpgradeFinish});
}

// ---------------------------------------------------------------- the end

bool UpgradeEquipmentAniMgr::IsMax() const {
  const int equipment = moduleView->EquipID;
  const auto [star, level] =
      ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordItem(Han::Inst()->CurrentPlaneId, equipment);
  const auto& table = CfgDataCollection::Get<EquipmentCfgData>();
  return star >= table->GetMaxStar(equipment) && level >= table->GetMaxLevel(equipment, star);
}
void UpgradeEquipmentAniMgr::OnShowUpgradeAttr() {
  if (!IsMax()) moduleView->UpAttrVisible = true;
}
void UpgradeEquipmentAniMgr::OnUpgradeFinish() {
  Lock(false);
  RunningUpgradeAni = false;
  if (!IsMax()) return;
  SuccessTips->SetAlpha(1);
  moduleView->UpAttrVisible = false;
  ShowTip(true);
}

}  // namespace TarnGUI
