#include "ui/progression/WeaponPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/events/Messenger.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

using UIMark::MarkManager;

namespace TarnGUI {

// ---------------------------------------------------------------- a weapon

WeaponContext::WeaponContext() : MaxAmt(CfgDataCollection::Get<MiscCfgData>()->Get("MaxDisplayWeaponAmt", 999999)) {}

static std::string AttributesOf(int weaponId) {
  const auto table = CfgDataCollection::Get<WeaponAttrCfgData>();
  const auto weapon = table->GetWeaponAttr(weaponId);
  std::string lines;
  for (const auto& [attribute, value] : weapon ? weapon->Attr : AttrMap()) {
    if (table->IsIgnoreOnUI(attribute)) continue;
    if (!lines.empty()) lines += "\n";
    lines += LocalNumbers::Format("<color=#9DD9EFFF>{0}{1}</color>{2}", LocalizeUtils::GetWeaponEffectAttr(attribute),
                                  LanguageManager::GetLanguageColon(), value);
  }
  return lines;
}

void WeaponContext::Setup(int id, WeaponType type) {
  weaponId = id;
  wType = type;
  const auto wares = CfgDataCollection::Get<WeaponPriceCfgData>()->GetWeaponWares(id).value_or(WeaponWares());
  cellAmt = wares.Amount;
  cellCostVal = wares.Price.CostValue;
  costId = wares.Price.CostType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  WeaponName = LocalizeUtils::GetWeaponName(id);
  WeaponIcon = UIDataUtils::GetWeaponSprite(id);
  WeaponAttr = AttributesOf(id);
  Locked = type == WeaponType::MissileGr && !GameFuncMgr::IsNavalBattleUnlocked();
  AnimEnable = false;
  Refresh();
}

bool WeaponContext::IsUsable() const {
  return LeftAmt > 0 || CfgDataCollection::Get<WeaponPriceCfgData>()->IsFreeWeapon(weaponId);
}

void WeaponContext::Refresh() {
  LeftAmt = ProfileMgr::Get<WeaponProfile>()->GetAmount(weaponId);
  LeftAmtStr = cellCostVal < 1
                   ? ""
                   : LocalNumbers::Format(LeftAmt > MaxAmt ? "{0}+" : "{0}", std::min(LeftAmt.GetValue(), MaxAmt));
  SetBuyTimes(1);
  IsMin = true;
  IsMax = MaxAmt - LeftAmt < cellAmt;
  const bool isArmed = ProfileMgr::LocalUserProfile()->GetActiveWeapon(wType) == weaponId;
  State = !IsUsable() ? 0 : isArmed ? 2 : 1;
  ShowGlow = isArmed && cellCostVal > 0;
}

void WeaponContext::OnSwitch() {
  const bool isArmed = ProfileMgr::LocalUserProfile()->GetActiveWeapon(wType) == weaponId;
  State = isArmed ? 2 : IsUsable() ? 1 : 0;
  ShowGlow = isArmed && cellCostVal > 0;
  AnimEnable = isArmed;
}

int WeaponContext::BuyTimes() const { return buyTimes; }
void WeaponContext::SetBuyTimes(int times) {
  const int most = cellAmt > 0 ? (MaxAmt - LeftAmt) / cellAmt : 1;
  buyTimes = std::clamp(times, 1, std::max(most, 1));
  BuyAmt = LocalizeUtils::GetWeaponAmmoStr(buyTimes * cellAmt);
  CostVal = buyTimes * cellCostVal;
  MoneyEnough = cellCostVal > 0 && ResHelper::IsResEnough(costId, CostVal, false);
}
void WeaponContext::OnTapAdd() {
  if (IsMax) return;
  SetBuyTimes(buyTimes + 1);
  IsMin = false;
  IsMax = (buyTimes + 1) * cellAmt > MaxAmt;
}
void WeaponContext::OnTapReduce() {
  if (IsMin) return;
  SetBuyTimes(buyTimes - 1);
  IsMin = buyTimes == 1;
  IsMax = false;
}

void WeaponContext::OnTapEquip() { ProfileMgr::LocalUserProfile()->SwitchWeapon(weaponId, true); }
void WeaponContext::OnTapBuy() {
  if (cellCostVal < 1) return;
  PageMgr::ShowPopPage("PopPage_BuyWeapon", PageParam::Hash("id", weaponId, "times", buyTimes));
}

// ---------------------------------------------------------------- the page

constexpr const char* kMarks = "WeaponBtn";
constexpr const char* kGroundMark = "MissileGr";
constexpr const char* kDecoyMark = "Interference";

void WeaponPage::OnCreate() { Messenger::AddListener("UserProfileUpdated", this, &WeaponPage::OnUserProfileUpdate); }

void WeaponPage::OnRefresh() {
  OnTapBtn({Param.GetInt("index", IsOpen() ? ActiveIndex.Value : 0)});
  Param.Clear();
}

void WeaponPage::OnBringIn() {
  CoverHall();
  FillMoneyBar(ResList, "WeaponPage");
  RefreshMarks();
  Messenger::AddListener("SwitchActiveWeapon", WhileOpen(&WeaponPage::OnSwitchActiveWeapon));
  Messenger::Broadcast<std::string>("MSG_PageBringIn", "WeaponPage");
}
void WeaponPage::OnDismiss() { Messenger::Broadcast<std::string>("MSG_PageDismiss", "WeaponPage"); }

void WeaponPage::OnTapReturn() { PageHepler::RedircetToPage(PageHepler::Hangar); }
void WeaponPage::OnTapInfo() {
  PageMgr::ShowPopPage("PopPage_InfoWithPoints", PageParam::Hash("title", LanguageManager::GetValue("WeaponIntroTitle"),
                                                                 "msg", LanguageManager::GetValue("WeaponIntro")));
}

void WeaponPage::OnTapBtn(const List& param) {
  if (param.empty()) return;
  ActiveIndex = param[0].To(0);
  ShowWeapons(ActiveIndex);
  const char* mark = ActiveIndex == 2 ? kGroundMark : ActiveIndex == 3 ? kDecoyMark : nullptr;
  if (!mark || !MarkManager::Exist()) return;
  if (mark == kDecoyMark || GameFuncMgr::IsNavalBattleUnlocked()) MarkManager::Inst()->SetMarkClicked(kMarks, mark);
  MarkManager::Inst()->RefreshMark(kMarks, mark, false);
}

void WeaponPage::RefreshMarks() {
  if (!MarkManager::Exist()) return;
  const auto marks = MarkManager::Inst();
  marks->RefreshMark(kMarks, kGroundMark,
                     GameFuncMgr::IsNavalBattleUnlocked() && !marks->CheckIfMarkClicked(kMarks, kGroundMark));
  marks->RefreshMark(kMarks, kDecoyMark, !marks->CheckIfMarkClicked(kMarks, kDecoyMark));
}

void WeaponPage::ShowWeapons(int tab) {
  struct Kind {
    WeaponType Type;
    std::vector<int> WeaponAttrCfgData::*List;
  };
  using Table = WeaponAttrCfgData;
  static constexpr Kind kinds[] = {{WeaponType::Missile, &Table::MissileList},
                                   {WeaponType::Cannon, &Table::CannonList},
                                   {WeaponType::MissileGr, &Table::MissileGrList},
                                   {WeaponType::Decoy, &Table::DecoyList}};
  if (tab >= 0 && tab < std::ssize(kinds)) {
    const auto& weapons = (*CfgDataCollection::Get<WeaponAttrCfgData>()).*kinds[tab].List;
    int count = 0;
    for (const int id : weapons) UIBindingHelper::GetItem(count++, WeaponList)->Setup(id, kinds[tab].Type);
    PageHepler::RemoveMoreoutItem(count, WeaponList);
    ShowTip = tab == 2;
    FindArmed();
  }
  if (tab == 2) {
    const bool isOpen = GameFuncMgr::IsNavalBattleUnlocked();
    Tip = LanguageManager::GetValue(isOpen ? "MissileGrNotice" : "WeaponLockedHint");
    if (!isOpen) SelectIndex = 999;
  }
  FocusOnArmed();
}

void WeaponPage::FindArmed() {
  for (const auto& row : WeaponList.Items()) {
    if (ProfileMgr::LocalUserProfile()->GetActiveWeapon(row->wType) == row->weaponId) SelectIndex = row->PositionIndex;
  }
}
void WeaponPage::FocusOnArmed() {
  if (!scroll || SelectIndex < 0 || SelectIndex >= scroll->Content->ChildCount()) return;
  ScrollRectExtend::Move2TargetPosition(scroll, &Box::Need(scroll->Content->Child(SelectIndex)), 0.5f);
}

void WeaponPage::OnUserProfileUpdate() {
  for (const auto& row : ResList.Items()) row->Refresh();
  for (const auto& row : WeaponList.Items()) row->Refresh();
  FindArmed();
}
void WeaponPage::OnSwitchActiveWeapon() {
  for (const auto& row : WeaponList.Items()) row->OnSwitch();
  FindArmed();
}

}  // namespace TarnGUI
