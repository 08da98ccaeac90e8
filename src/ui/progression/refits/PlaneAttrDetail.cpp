#include "ui/progression/refits/PlaneAttrDetail.h"

#include "battle/units/stats/MatchFactorCalc.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneBasePropertyCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/MiscCfgData.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "text/TextInterceptionMgr.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

using UIBinding::UIBindingHelper;

static constexpr const char* kTechColor = "<color=#6BEFF7FF>+";
static constexpr const char* kEquipColor = "<color=#EB63FCFF>+";

// ---------------------------------------------------------------- texts

std::string PlaneAttrDetail::GetBasicStr(const std::string& attrName, const std::string& basicVal) {
  return "<color=#9FC3D8FF>" + attrName + LanguageManager::GetLanguageColon() + "</color>" +
         LanguageManager::GetLanguageSpace() + "<color=#FFFFFF>" + basicVal + "</color>";
}
static std::string Bonus(const char* color, float value) {
  return value == 0 ? "" : color + UIDataUtils::FormatFloat_D1(value) + "</color>";
}
std::string PlaneAttrDetail::GetTechAddStr(float addVal) { return Bonus(kTechColor, addVal); }
std::string PlaneAttrDetail::GetEquipAddStr(float addVal) { return Bonus(kEquipColor, addVal); }

void PlaneAttrDetail::FormatAttrAlignItem(const Ref<PlaneAttrDetailContext>& item) {
  if (!item->TechAddStr.GetValue().empty() || item->EquipAddStr.GetValue().empty()) return;
  item->TechAddStr = item->EquipAddStr.GetValue();
  item->EquipAddStr = "";
}

// ---------------------------------------------------------------- common attributes

float PlaneAttrDetail::Count(Counts how, float bonus, float value) {
  return how == Counts::Not ? 0 : how == Counts::Plain ? bonus : bonus * value;
}

void PlaneAttrDetail::ShowLine(const Ref<PlaneAttrDetailContext>& item, const Line& line) const {
  const ParameterType type = line.Type;
  float value = planePara->GetCombineAttr(type, CfgDataCollection::Get<PlaneCommonAttrCfgData>());
  if (type == ParameterType::agility) value -= UIDataUtils::AGILITY_DISPLAY_OFFSET;
  if (type == ParameterType::planeSpeed) {
    value *= CfgDataCollection::Get<MiscCfgData>()->Get("PlaneSpeedDisplayScale", 0.f);
  }
  const float own = value + Count(line.Coat, coatAttrWrapper->GetAttrOrDefault(type), value);
  const float tech = Count(line.Tech, tpWrapper->GetAttrOrDefault(type), value);
  const float equip = Count(
      line.Equip,
      eaWrapper->GetEquipmentAttrValue(currentPlaneId, type, CfgDataCollection::Get<EquipmentAttrCfgData>()), value);

  const bool isFine = type == ParameterType::cannonDamage;
  const std::string number = isFine ? UIDataUtils::FormatFloat_D2(own) : UIDataUtils::FormatFloat_D1(own);
  item->BasicStr = GetBasicStr(LocalizeUtils::GetPlanePara(type), number);
  item->TechAddStr = GetTechAddStr(std::max(tech, 0.f));
  item->EquipAddStr = GetEquipAddStr(std::max(equip, 0.f));
  FormatAttrAlignItem(item);
}

// ---------------------------------------------------------------- the special one

static std::string Percent(const char* color, float share) {
  return std::abs(share) < 1e-6f ? "" : color + LocalNumbers::Format("{0:0.##%}", share) + "</color>";
}

void PlaneAttrDetail::HandleFifthAttr(const Ref<PlaneAttrDetailContext>& item,
                                      const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData) {
  const ParameterType type = item->pType = planePara->GetSpecialAttr();
  item->BasicStr = item->TechAddStr = item->EquipAddStr = "";
  if (type == ParameterType::none) return;

  const auto& table = CfgDataCollection::Get<PlaneBasePropertyCfgData>();
  const float basic = planePara->GetBasicAttr(type, CfgDataCollection::Get<PlaneCommonAttrCfgData>());
  const float value = table->CalcAttrVal(type, basic, planePara->GetOffsetAttrOrDefault(type), 0, 0, 0);
  const bool isShare = type != ParameterType::criticalStrike && basic != 0;
  const float difference = std::abs(isShare ? (value - basic) / basic : value - basic);
  item->BasicStr = GetBasicStr(LocalizeUtils::GetPlanePara(type), table->FormatNormalAddStr(type, difference));
  item->TechAddStr = Percent(kTechColor, tpWrapper->GetAttrOrDefault(type));
  item->EquipAddStr =
      Percent(kEquipColor, eaWrapper->GetEquipmentAttrValue(currentPlaneId, type, equipmentAttrCfgData));
}

// ---------------------------------------------------------------- the whole plane

void PlaneAttrDetail::Refresh(int planeId) {
  if (scroll) scroll->SetPosition(1, 1);
  StopAllTasks();
  if (Owner().Active()) Run(Show(planeId));
}

void PlaneAttrDetail::ReadBonuses(int planeId) {
  currentPlaneId = planeId;
  planePara = CfgDataCollection::Get<PlaneParameterCfgData>()->GetPlaneParameter(planeId);
  const bool isOwned = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  tpWrapper = New<TechnologyParaWrapper>(
      isOwned ? ProfileMgr::Get<TechnologyProfile>()->GetTechRecordDic(planeId) : std::map<int, int>(),
      CfgDataCollection::Get<TechAttrCfgData>());
  _equipment = ProfileMgr::Get<EquipmentProfile>();
  eaWrapper = New<EquipmentAttrWrapper>(_equipment->GetEquipmentRecordDic());
  coatAttrWrapper = New<CoatAttrWrapper>(ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId),
                                         CfgDataCollection::Get<CoatAttrCfgData>());
}

Routine PlaneAttrDetail::Show(int planeId) {
  using enum Counts;
  using enum ParameterType;
  static constexpr Line kMain[] = {{agility, Plain, Not, Plain},
                                   {armor, Plain, Share, Share},
                                   {missileDamage, Plain, Share, Not},
                                   {cannonDamage, Plain, Share, Not}};
  static constexpr Line kFurther[] = {{planeSpeed, Share, Share, Share},
                                      {totalEnergy, Plain, Share, Plain},
                                      {missileLockRange, Share, Share, Share},
                                      {missileTraceAngle, Share, Share, Share}};

  ReadBonuses(planeId);
  PlaneName = LocalizeUtils::GetPlaneName(planeId);
  PlanePower = MatchFactorCalc::GetDisplayCombatPower(planeId, 0);
  int i = 0;
  for (const Line& line : kMain) ShowLine(UIBindingHelper::GetItem(i++, DetailList_1), line);
  const auto special = UIBindingHelper::GetItem(i, DetailList_1);
  HandleFifthAttr(special, CfgDataCollection::Get<EquipmentAttrCfgData>());
  FormatAttrAlignItem(special);
  co_await NextFrame;

  i = 0;
  const auto showWord = [&](const char* name, const std::string& value) {
    const auto row = UIBindingHelper::GetItem(i++, DetailList_2);
    row->BasicStr = GetBasicStr(LanguageManager::GetValue(name), value);
    row->TechAddStr = row->EquipAddStr = "";
  };
  showWord("Type", LocalizeUtils::GetPlaneNature(planePara->Nature));
  showWord("Class", EnumName(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId)));
  for (const Line& line : kFurther) ShowLine(UIBindingHelper::GetItem(i++, DetailList_2), line);
  ShowTip(planeId);
}

void PlaneAttrDetail::ShowTip(int planeId) {
  constexpr float kMargin = 90;
  constexpr int kFontSize = 26;
  const std::string text = LocalizeUtils::GetPlaneIntro(planeId);
  const float width = TipSize.GetValue().x;
  TipSize = glm::vec2(width, TextInterceptionMgr::GetTextPreferredRectSize(text, width, kFontSize, 0, 1).y + kMargin);
  Tip = text;
}

}  // namespace TarnGUI
