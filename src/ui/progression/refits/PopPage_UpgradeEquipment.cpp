#include "ui/progression/refits/PopPage_UpgradeEquipment.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentCfgData.h"
#include "core/events/Messenger.h"
#include "engine/ui/controls/Answer.h"
#include "engine/ui/controls/Selection.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "platform/Utility.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/EquipmentProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/progression/refits/Refit_EquipPage.h"
#include "ui/progression/refits/UpgradeEquipmentAniMgr.h"

namespace TarnGUI {

using GA::ConsumePoint, GA::GameAnalysis;

static Ref<EquipmentCfgData> Table() { return CfgDataCollection::Get<EquipmentCfgData>(); }

// ---------------------------------------------------------------- opening and closing

void PopPage_UpgradeEquipment::OnCreate() { aniMgr->InitCreateEquipAni(this); }

void PopPage_UpgradeEquipment::OnBringIn() {
  EquipID = Param.GetInt("equipId");
  PlaneId = Han::ShownPlane();
  pageStatus = Param["isUpgrade"].To(false) ? PageStatus::IsUpgrade : PageStatus::IsCreate;
  Refresh(true);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&PopPage_UpgradeEquipment::OnUserProfileUpdate));
  Messenger::Broadcast("MSG_PageBringIn", "PopPage_UpgradeEquipment");
}

void PopPage_UpgradeEquipment::OnFinishBringIn() { TakeKeys(); }

/// Players who use keys get to this page's button: the selection would stay in the list, which is still visible.
void PopPage_UpgradeEquipment::TakeKeys() {
  const auto answer = Selection::ByKeys() ? Answer::Now() : nullptr;
  if (answer) Selection::Mark(answer->Control());
}

void PopPage_UpgradeEquipment::OnDismiss() { Param.Clear(); }
void PopPage_UpgradeEquipment::OnFinishDismiss() {
  if (const auto list = ParentPage.Get().As<Refit_EquipPage>()) list->OnSubPageDismiss();
}
void PopPage_UpgradeEquipment::OnUserProfileUpdate() {}
void PopPage_UpgradeEquipment::OnTest() { aniMgr->PlayCreateAni(); }

// ---------------------------------------------------------------- what is shown

void PopPage_UpgradeEquipment::RefreshOnShown(int equipId) {
  EquipID = equipId;
  Refresh(true);
  TakeKeys();
}

void PopPage_UpgradeEquipment::Refresh(bool isBringIn) {
  Title = LocalizeUtils::GetEquipmentTypeName(EquipID);
  const auto [star, level] = ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordItem(Han::ShownPlane(), EquipID);
  curStar = star;
  ShowDetails = star || level;
  if (isBringIn) {
    UpAttrVisible = true;
    CreateBtnIsGray = false;
  }
  if (!ShowDetails) {
    SetCreateEquipInfo();
    if (isBringIn) aniMgr->Settle();
    return;
  }

  const int maxStar = Table()->GetMaxStar(EquipID), maxLevel = Table()->GetMaxLevel(EquipID, star);
  isMaxStar = star >= maxStar;
  isMaxLevel = level >= maxLevel;
  IsAdvance = isMaxLevel && !isMaxStar;
  IsMax = isMaxLevel && isMaxStar;
  if (IsMax) {
    pageStatus = PageStatus::IsFinish;
    SetEquipInfo(Han::ShownPlane(), EquipID, maxStar, maxLevel, maxStar, maxLevel, maxLevel);
  } else {
    const int nextStar = isMaxLevel ? star + 1 : star, nextLevel = isMaxLevel ? 0 : level + 1;
    nextIsMaxLevel = nextLevel >= maxLevel;
    nextIsTopLevel = nextIsMaxLevel && isMaxStar;
    pageStatus = IsAdvance ? PageStatus::IsAdvance : PageStatus::IsUpgrade;
    SetEquipInfo(Han::ShownPlane(), EquipID, star, level, nextStar, nextLevel, maxLevel);
    if (IsAdvance) SetAdvEquipInfo(EquipID, nextStar, nextLevel, maxLevel);
  }
  TipsVisible = IsMax.GetValue();
  SetTipsText(pageStatus);
  if (isBringIn) aniMgr->Settle();
}

void PopPage_UpgradeEquipment::SetCreateEquipInfo() {
  IsMax = false;
  IsAdvance = false;
  isMaxStar = isMaxLevel = false;
  SetEquipInfo(Han::ShownPlane(), EquipID, 0, 0, 0, 0, 0);
  PromisedAttr = GetAttrInfo(EquipID, 1, 0, true);
  pageStatus = PageStatus::IsCreate;
  BtnTxt = LanguageManager::GetValue("Create");
  SetTipsText(PageStatus::IsCreate);
  TipsVisible = false;
}

void PopPage_UpgradeEquipment::SetEquipInfo(int planeId, int equipID, int star, int level, int nextStar, int nextLv,
                                            int maxLevel) {
  Title = LocalizeUtils::GetEquipmentTypeName(equipID);
  CurIcon = UIDataUtils::GetEquipmentIcon(equipID, star);
  IconEuler = UIDataUtils::GetEquipmentIconEulers(equipID);
  CurLevel = level;
  curStar = star;
  equipTypeKey = equipID * 100 + std::max(1, star);
  CurName = LocalizeUtils::GetEquipmentName(equipID, star);
  RefreshAttr(GetAttrInfo(equipID, star, level, false),
              IsAdvance ? "" : GetUpgradeInfo(equipID, star, level, nextStar, nextLv));
  NextAttr = GetAttrInfo(equipID, nextStar, nextLv, true);

  // A step without a price can't be bought.
  _resCost = Table()->GetEquipmentPrice(planeId, equipID, std::max(1, nextStar), nextLv).value_or(ResCost("gold", -1));
  CostIcon = UIDataUtils::GetResIcon(_resCost.CostType);
  CostIconScale = UIDataUtils::GetIconScale(_resCost.CostType);
  CostVal = std::max(_resCost.CostValue, 0);
  MoneyEnough = ResHelper::IsResEnough(_resCost, false);

  auto& stars = IsAdvance ? AdvStarList : CurStarList;
  FillStars(stars, star, maxLevel, 1);
  for (const auto& row : stars.Items()) row->Show(false);
  BtnTxt = LanguageManager::GetValue(level == maxLevel ? "Advanced" : "Strengthen");
}

void PopPage_UpgradeEquipment::SetAdvEquipInfo(int equipID, int star, int level, int maxLevel) {
  NextLevel = level;
  equipTypeKey = equipID * 100 + std::max(1, star);
  NextName = LocalizeUtils::GetEquipmentName(equipID, star);
  NextIcon = UIDataUtils::GetEquipmentIcon(equipID, star);
  NextAttr = GetAttrInfo(equipID, star, level, true);
  FillStars(NextStarList, star, maxLevel, 1);
  for (const auto& row : NextStarList.Items()) row->Show(false);
  MoneyEnough ? aniMgr->PlayArrowAni() : aniMgr->StopArrowAni();
}

void PopPage_UpgradeEquipment::SetTipsText(PageStatus status) {
  static constexpr const char* kTips[] = {"CreateSuccess", "UpgradeSuccess", "AdvancedSuccess", "FullUpgradeTip"};
  TipsText = LanguageManager::GetValue(kTips[static_cast<int>(status)]);
}

// ---------------------------------------------------------------- attributes

void PopPage_UpgradeEquipment::RefreshAttr(const std::string& curAttr, const std::string& upgradeAttr) {
  CurAttr = curAttr;
  UpgradeAttr = upgradeAttr;
}

static AttrMap AttributesOf(int equipId, int star, int level) {
  return CfgDataCollection::Get<EquipmentAttrCfgData>()->GetEquipmentAttr(equipId, star, level);
}
static std::string Named(ParameterType type, const std::string& value) {
  return LocalizeUtils::GetPlanePara(type) + LanguageManager::GetLanguageSpace() + value;
}
static void AddLine(std::string& text, bool isFirst, const std::string& line) { text += (isFirst ? "" : "\n") + line; }

std::string PopPage_UpgradeEquipment::GetAttrInfo(int equipID, int star, int level, bool isPurple) {
  std::string text;
  bool isFirst = true;
  for (const auto& [type, value] : AttributesOf(equipID, star, level)) {
    AddLine(text, std::exchange(isFirst, false), Named(type, UIDataUtils::GetEquipmentAttr(equipID, value, isPurple)));
  }
  return text;
}

std::string PopPage_UpgradeEquipment::GetUpgradeInfo(int equipID, int star, int level, int nextStar, int nextLevel) {
  const AttrMap own = AttributesOf(equipID, star, level);
  std::string text;
  bool isFirst = true;
  for (const auto& [type, value] : AttributesOf(equipID, nextStar, nextLevel)) {
    const float gain = value - AttrOrDefault(own, type);
    std::string line = gain == 0 ? "" : UIDataUtils::GetEquipmentAttr(equipID, gain, true);
    if (!own.contains(type)) line = Named(type, UIDataUtils::GetEquipmentAttr(equipID, value, true));
    AddLine(text, std::exchange(isFirst, false), line);
  }
  return text;
}

// ---------------------------------------------------------------- buying

bool PopPage_UpgradeEquipment::IsUpToDate() const {
  const auto own = ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordItem(Han::ShownPlane(), EquipID);
  return own.star == curStar && own.level == CurLevel;
}

void PopPage_UpgradeEquipment::OnTapUpgrade() {
  if (!Common::Utility::InternetReachabe()) return PageHepler::ShowDisconnectPage();
  if (IsMax) return;
  if (!IsUpToDate() || _resCost.CostValue < 0) return;

  if (pageStatus == PageStatus::IsCreate) {
    PurchaseWorkflow::Inst()->StartPurchase(_resCost, GameAnalysis::GetCreatConsumPoint(EquipID),
                                            {this, &PopPage_UpgradeEquipment::Create});
  } else {
    const auto point = isMaxLevel ? GameAnalysis::GetUpConsumPoint(EquipID) : ConsumePoint::强化装备兑换不足金币;
    PurchaseWorkflow::Inst()->StartPurchase(_resCost, point, {this, &PopPage_UpgradeEquipment::Upgrade});
  }
}

void PopPage_UpgradeEquipment::Create() {
  ProfileMgr::Get<EquipmentProfile>()->UpgradeEquipment(Han::ShownPlane(), EquipID,
                                                        {&*aniMgr, &UpgradeEquipmentAniMgr::PlayCreateAni});
  GameAnalysis::GA_CreateEquipment(_resCost, Han::ShownPlane(), equipTypeKey);
}

void PopPage_UpgradeEquipment::Upgrade() {
  const auto finish = [self = Ref(this), isAdvance = IsAdvance.GetValue()] { self->ShowUpgraded(isAdvance); };
  ProfileMgr::Get<EquipmentProfile>()->UpgradeEquipment(Han::ShownPlane(), EquipID, finish);
  GameAnalysis::GA_StrengthenEquipment(_resCost, Han::ShownPlane(), equipTypeKey, NextLevel, isMaxLevel);
}

void PopPage_UpgradeEquipment::ShowUpgraded(bool isAdvance) {
  ResetNextStarList();
  if (!isMaxLevel || isMaxStar) {
    aniMgr->PlayUpgradeAni(nextIsMaxLevel, nextIsTopLevel);
  } else {
    aniMgr->PlayAdvanceAni(curStar + 1);
  }
  UnitsAudioHelper::PlayeUIClip(isAdvance ? "ChangeEquipment" : "UpgradeEquipment");
}

// ---------------------------------------------------------------- the new star

void PopPage_UpgradeEquipment::ResetNextStarList() {
  if (!IsAdvance) return;
  for (int i = 0; i < 5; i++) UIBindingHelper::GetItem(i, NextStarList)->Show(false);
}
void PopPage_UpgradeEquipment::OnShowStarAni(int star) {
  const int slot = star < 6 ? star : star % 6 + 1;
  const auto row = UIBindingHelper::GetItem(slot - 1, NextStarList);
  row->StarIcon = UIDataUtils::GetEquipmentStarIcon(star, slot);
  row->Show(true);
}

}  // namespace TarnGUI
