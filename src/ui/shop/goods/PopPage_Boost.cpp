#include "ui/shop/goods/PopPage_Boost.h"

#include "config/CfgDataCollection.h"
#include "config/economy/PremiumCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/time/TimeFormatter.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

void PopPage_Boost::OnCreate() { Title = LanguageManager::GetValue("BuffBonus"); }

void PopPage_Boost::OnBringIn() {
  int count = 0;
  for (const auto& boost : CfgDataCollection::Get<PremiumCfgData>()->PremiumList) {
    const auto row = UIBindingHelper::GetItem(count++, BoostList);
    row->id = boost->Id;
    row->Icon = UIDataUtils::GetBoostIcon(boost->Id, false);
  }
  CallWhileOpen(&PopPage_Boost::RefreshPerSec, 0, 1);
}

std::string PopPage_Boost::GetExpOrGoldEffect(float effect, const std::string& key) {
  return LocalNumbers::Format("<color=#AAB3C6FF>{0}</color><color=#F5E985FF>+{1:0.##%}</color>",
                              LanguageManager::GetValue(key), effect);
}

void PopPage_Boost::RefreshPerSec() {
  using Tarn::TimeFormatter;
  const auto& misc = CfgDataCollection::Get<MiscCfgData>();
  const double vip = ProfileMgr::Get<VipProfile>()->GetLeftTime();
  for (const auto& row : BoostList.Items()) {
    const bool forVip = row->id <= 2 && vip > 0;
    const double own = ProfileMgr::Get<PremiumProfile>()->GetTimeLeft(row->id);
    const bool runs = own > 0;
    row->Active = runs || forVip;
    if (forVip) {
      const auto boost = CfgDataCollection::Get<PremiumCfgData>()->GetPremium(row->id);
      const bool isExp = row->id == 1;
      const float more = isExp ? misc->VipRwdExpAdd : misc->VipRwdGoldAdd;
      row->Effect = GetExpOrGoldEffect((runs && boost ? boost->Affect - 1 : 0) + more,
                                       isExp ? "BuffBonus_Exp" : "BuffBonus_Gold");
    } else {
      row->Effect = LocalizeUtils::GetBoostBuff(row->id);
    }
    // The shown bonus lasts until the boost or the VIP time ends, whichever comes first.
    const double left = !runs ? vip : forVip ? std::min(own, vip) : own;
    if (row->Active) row->LeftTime = TimeFormatter::FormatTime(left, TimeFormatter::TimeUnitType::t3);
  }
}

}  // namespace TarnGUI
