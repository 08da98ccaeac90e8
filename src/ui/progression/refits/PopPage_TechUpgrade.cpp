#include "ui/progression/refits/PopPage_TechUpgrade.h"

#include "app/Utils.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/widgets/effects/UIParticleSystem.h"

namespace TarnGUI {

void PopPage_TechUpgrade::OnBringIn() {
  Refresh();
  Messenger::AddListener("TechnologyUpdate", WhileOpen(&PopPage_TechUpgrade::Refresh));
  Messenger::AddListener("TechUpgradeSuccess", WhileOpen(&PopPage_TechUpgrade::OnTechUpgradeSuccess));
}
void PopPage_TechUpgrade::OnDismiss() { Param.Clear(); }

void PopPage_TechUpgrade::OnTechUpgradeSuccess() {
  UIParticleSystem::PlayByID("TechUpgrade");
  UnitsAudioHelper::PlayeUIClip("UpgradeTech");
  Refresh();
}

// ---------------------------------------------------------------- what is shown

/// Technologies that weaken opponents, or make manoeuvres cheaper for the pilot, are written with a minus.
static bool IsReduction(ParameterType type) {
  using enum ParameterType;
  return type == o_DZGR || type == o_missileLockRange || type == o_missileTraceAngle || type == motionConsumption;
}

static std::string EffectOf(const TechnologyAttr& attributes, int level) {
  std::string text;
  for (const TechnologyPara& para : attributes.DataList) {
    text += LocalizeUtils::GetTechPara(para.TechParaType) + LanguageManager::GetLanguageSpace() + "<color=#67EBEEFF>" +
            LocalNumbers::Format(IsReduction(para.TechParaType) ? "-{0:0.##%}" : "+{0:0.##%}", para.GetAttr(level)) +
            "</color>\n";
  }
  return text;
}

void PopPage_TechUpgrade::Refresh() {
  techPos = Param.GetInt("techPos");
  const int planeId = Han::Inst()->CurrentPlaneId;
  const int techId = CfgDataCollection::Get<TechCfgData>()->GetTechIdOnPosition(planeId, techPos);
  const auto& limits = CfgDataCollection::Get<TechLimitCfgData>();
  const int limit = std::max(1, limits->GetPlaneTechnologyMaxLevel(planeId, techId));
  curTechLev = std::min(ProfileMgr::Get<TechnologyProfile>()->GetTechLevel(planeId, techId), limit);
  IsMax = curTechLev == limit;
  ProgressStr = LocalNumbers::Format("{0}/{1}", curTechLev, limit);
  Icon = limits->GetTechIconName(techId);
  Title = LocalizeUtils::GetTechName(techId);
  const auto attributes = CfgDataCollection::Get<TechAttrCfgData>()->GetTechnologyAttr(techId);
  EffectStr = attributes ? EffectOf(*attributes, std::min(curTechLev + 1, limit)) : "";
  if (!IsMax) ShowPrice(planeId, techId);
}

void PopPage_TechUpgrade::ShowPrice(int planeId, int techId) {
  const auto& tree = CfgDataCollection::Get<TechCfgData>();
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  const bool isDark = plane && plane->TPS == TechnologPriceSys::T2;
  const auto price =
      isDark ? tree->GetPrice_Dark(planeId, techId, curTechLev + 1) : tree->GetPrice(planeId, techId, curTechLev + 1);
  // A level without a price can't be bought.
  techCost = price.value_or(ResCost("gold", -1));
  costId = techCost.CostType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  CostIconScale = glm::vec3(Tarn::Utils::IsCrystal(costId) ? 0.4f : 1);
  CostVal = std::max(techCost.CostValue, 0);
  MoneyEnough = ResHelper::IsResEnough(techCost, false);
}

// ---------------------------------------------------------------- buying

void PopPage_TechUpgrade::OnTapUpgrade() {
  const int planeId = Han::Inst()->CurrentPlaneId;
  const int techId = CfgDataCollection::Get<TechCfgData>()->GetTechIdOnPosition(planeId, techPos);
  const int level = ProfileMgr::Get<TechnologyProfile>()->GetTechLevel(planeId, techId);
  if (level >= CfgDataCollection::Get<TechLimitCfgData>()->GetPlaneTechnologyMaxLevel(planeId, techId)) return;
  // While the last purchase is on its way to the server, the page still shows the price of that level.
  if (level != curTechLev || techCost.CostValue < 0) return;

  const auto upgrade = [planeId, techId, level, price = techCost] {
    ProfileMgr::Get<TechnologyProfile>()->UpgradeTechnology(planeId, techId);
    GA::GameAnalysis::GA_UpgradeTech({price}, planeId, techId, level);
  };
  PurchaseWorkflow::Inst()->StartPurchase(costId, CostVal, GA::GameAnalysis::GetConsumPoint(costId), upgrade);
}

}  // namespace TarnGUI
