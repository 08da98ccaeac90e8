#include "ui/progression/refits/CoatContext.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneBasePropertyCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

static CoatState StateOf(int plane, const Ref<CoatEtcInfo>& coat) {
  const auto coats = ProfileMgr::Get<CoatProfile>();
  if (!ProfileMgr::Get<PlaneProfile>()->ContainsPlane(plane)) {
    const bool isWaiting =
        coat->coatType == CoatType::Exclusive && std::ranges::count(coats->GetAllOwendCoats(), coat->id) > 0;
    return isWaiting ? CoatState::Waiting : CoatState::PlaneMissing;
  }
  if (coat->coatType == CoatType::FromBeginning || coats->IsCoatAvailable(plane, coat->id)) {
    return coats->GetActiveCoat(plane) == coat->id ? CoatState::Worn : CoatState::Owned;
  }
  return coat->coatType == CoatType::Exclusive ? CoatState::Exclusive : CoatState::ForSale;
}

void CoatContext::Setup(int plane, const Ref<CoatEtcInfo>& coat) {
  planeId = plane;
  coatId = coat->id;
  CoatName = LocalizeUtils::GetCoatName(coat->id);
  CoatIcon = UIDataUtils::GetCoatIcon(coat->id);
  CostIcon = UIDataUtils::GetResIcon(coat->priceType);
  CostVal = coat->priceValue;
  State = static_cast<int>(StateOf(plane, coat));
  IsOut = true;
}

int FillCoatList(UIBinding::Collection<CoatContext>& list, int plane) {
  const auto now = Tarn::TimeManager::Inst()->ClientTrustyNowTime();
  int count = 0;
  for (const auto& coat : CfgDataCollection::Get<CoatCfgData>()->GetSuitCoatList(plane)) {
    if (!ProfileMgr::Get<CoatProfile>()->IsCoatAvailable(plane, coat->id) && !coat->IsVisiable(now)) continue;
    UIBinding::UIBindingHelper::GetItem(count++, list)->Setup(plane, coat);
  }
  for (int i = count; i < list.Count(); i++) list.GetItem(i)->IsOut = false;
  return count;
}

std::string CoatContext::BonusesOf(int coatId) {
  if (!CfgDataCollection::Get<CoatAttrCfgData>()->GetCoatAttr(coatId))
    return LanguageManager::GetValue("NoAttributeBonus");
  return BonusesOf(coatId, "<color=#92D2E8FF>{0}</color><color=#63EB67FF>{1}</color>");
}
std::string CoatContext::BonusesOf(int coatId, const std::string& line) {
  std::string text;
  for (const auto& [type, value] : CfgDataCollection::Get<CoatAttrCfgData>()->GetCoatAttr(coatId).value_or(AttrMap())) {
    if (!text.empty()) text += "\n";
    text += Format(line, LocalizeUtils::GetPlanePara(type) + LanguageManager::GetLanguageSpace(),
                   CfgDataCollection::Get<PlaneBasePropertyCfgData>()->FormatCoatAddStr(type, value));
  }
  return text;
}

}  // namespace TarnGUI
