#include "ui/progression/PlaneAttrProgress_UI.h"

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
#include "config/refits/TechCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

namespace {

/// Everything that adds to a plane, as the player has it and at its highest.
struct Bonuses {
  explicit Bonuses(int planeId)
      : Plane(planeId),
        Coat(ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId), CfgDataCollection::Get<CoatAttrCfgData>()),
        OwnedTech(ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId)
                      ? ProfileMgr::Get<TechnologyProfile>()->GetTechRecordDic(planeId)
                      : std::map<int, int>(),
                  CfgDataCollection::Get<TechAttrCfgData>()),
        FullTech(CfgDataCollection::Get<TechCfgData>()->GetFullTech(planeId),
                 CfgDataCollection::Get<TechAttrCfgData>()),
        Best(EquipmentProfile::GetFullEquipmentRecord(planeId)),
        OwnedEquip(ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordDic()),
        FullEquip(Best) {}

  float Equip(ParameterType type, bool full) const {
    return (full ? FullEquip : OwnedEquip)
        .GetEquipmentAttrValue(Plane, type, CfgDataCollection::Get<EquipmentAttrCfgData>());
  }
  float Tech(ParameterType type, bool full) const { return (full ? FullTech : OwnedTech).GetAttrOrDefault(type); }

  int Plane;
  CoatAttrWrapper Coat;
  TechnologyParaWrapper OwnedTech, FullTech;
  EquipmentRecords Best;
  EquipmentAttrWrapper OwnedEquip, FullEquip;
};

}  // namespace

static void Show(PlaneAttrProgressContext& row, ParameterType type, float basic, float owned, float max,
                 const std::string& text) {
  row.AttrName = LocalizeUtils::GetPlanePara(type);
  row.AttrVal = text;
  row.BasicProgress = basic;
  row.OwnedProgress = owned;
  row.MaxProgress = max;
  row.Exist = true;
}

static void ShowCommon(PlaneAttrProgressContext& row, ParameterType type, const PlaneParameter& plane,
                       const Bonuses& bonuses) {
  const float scale = CfgDataCollection::Get<PlaneBasePropertyCfgData>()->GetUpperValue(type);
  float basic = plane.GetCombineAttr(type, CfgDataCollection::Get<PlaneCommonAttrCfgData>());
  if (type == ParameterType::agility) basic -= UIDataUtils::AGILITY_DISPLAY_OFFSET;
  const auto value = [&](bool full) {
    const float coat = bonuses.Coat.GetAttrOrDefault(type);
    if (type == ParameterType::agility) return coat + bonuses.Equip(type, full) + basic;
    const float equip = type == ParameterType::armor ? bonuses.Equip(type, full) : 0;
    return coat + (equip + bonuses.Tech(type, full) + 1) * basic;
  };
  const float owned = value(false);
  Show(row, type, basic / scale, owned / scale, value(true) / scale,
       type == ParameterType::cannonDamage ? UIDataUtils::FormatFloat_D2(owned) : UIDataUtils::FormatFloat_D1(owned));
}

static void ShowSpecial(PlaneAttrProgressContext& row, ParameterType type, const PlaneParameter& plane,
                        const Bonuses& bonuses) {
  const auto& table = CfgDataCollection::Get<PlaneBasePropertyCfgData>();
  const float basic = plane.GetBasicAttr(type, CfgDataCollection::Get<PlaneCommonAttrCfgData>());
  const auto value = [&](bool full) {
    return table->CalcAttrVal(type, basic, plane.GetOffsetAttrOrDefault(type), bonuses.Equip(type, full),
                              bonuses.Tech(type, full), bonuses.Coat.GetAttrOrDefault(type));
  };
  const float owned = value(false), max = value(true);
  const std::string gain = type == ParameterType::criticalStrike
                               ? LocalNumbers::Format("+{0:0%}", owned - basic)
                               : table->FormatNormalAddStr(type, std::abs((owned - basic) / basic));
  if (type == ParameterType::cannonCoolingTime) {  // the less, the better
    Show(row, type, 0, (basic - owned) / basic, (basic - max) / basic, gain);
  } else {
    const float scale = table->GetUpperValue(type);
    Show(row, type, basic / scale, owned / scale, max / scale, gain);
  }
}

void PlaneAttrProgress_UI::Refresh(int planeId) {
  const auto plane = CfgDataCollection::Get<PlaneParameterCfgData>()->GetPlaneParameter(planeId);
  if (planeId == 0 || !plane) return;
  CurrentPlaneName = LocalizeUtils::GetPlaneName(planeId);
  CurrentPlaneClass =
      UIDataUtils::GetPlaneCategoryIcon(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId), true);
  CurrentPlanePower = MatchFactorCalc::GetDisplayCombatPower(planeId, 0);

  const Bonuses bonuses(planeId);
  int i = 0;
  using enum ParameterType;
  for (const ParameterType type : {agility, armor, missileDamage, cannonDamage}) {
    ShowCommon(*UIBinding::UIBindingHelper::GetItem(i++, Attrs), type, *plane, bonuses);
  }
  const auto last = UIBinding::UIBindingHelper::GetItem(i, Attrs);
  const ParameterType special = plane->GetSpecialAttr();
  last->Exist = special != none;
  if (special != none) ShowSpecial(*last, special, *plane, bonuses);
}

void PlaneAttrProgress_UI::OnTapPlaneInfo() {
  if (const auto page = FindOpenPage<MainPage>()) {
    page->ExitMe([] { PageHepler::RedircetToBasePage("CloseUpPage", "MainPage"); });
  }
}

}  // namespace TarnGUI
