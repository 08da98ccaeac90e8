#include "ui/shop/goods/PopPage_BuyHelmetLevel.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"

namespace TarnGUI {

void PopPage_BuyHelmetLevel::OnCreate() { Title = LanguageManager::GetValue("PurchaseLevel"); }

void PopPage_BuyHelmetLevel::OnBringIn() {
  const auto season = CfgDataCollection::Get<GoldenHelmetCfgData>();
  currentLevel = season->GetLevel(ProfileMgr::Get<GoldenHelmetProfile>()->GetCurrentScore());
  maxLevel = season->MaxLevel();
  pricePerLev = season->DiamondPerLev;
  SetTarget(1);
  CallWhileOpen(&PopPage_BuyHelmetLevel::RefreshPerSec, 0, 1);
}

void PopPage_BuyHelmetLevel::SetTarget(int levels) {
  TargetLev = std::max(std::min(levels, maxLevel - currentLevel), 1);
  CostVal = pricePerLev * TargetLev;
  IsMin = TargetLev == 1;
  IsMax = TargetLev + currentLevel >= maxLevel;
  MoneyEnough = ResHelper::IsResEnough("diamond", CostVal, false);
}
void PopPage_BuyHelmetLevel::OnTapReduce() { SetTarget(TargetLev - 1); }
void PopPage_BuyHelmetLevel::OnTapAdd() { SetTarget(TargetLev + 1); }

void PopPage_BuyHelmetLevel::RefreshPerSec() {
  using Tarn::TimeFormatter, Tarn::TimeManager;
  const double now = TimeManager::Inst()->ServerTimestamp();
  const auto season = CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonAtGivenTime(now);
  if (!season) return HideOnceOpen();
  LeftTime = LanguageManager::GetAddColonValue("ExpireIn", AppendPos::Rear) + "<color=#93BFF4FF>" +
             TimeFormatter::FormatTime(season->closeTimestamp - now, TimeFormatter::TimeUnitType::t3) + "</color>";
}

void PopPage_BuyHelmetLevel::OnTapOk() {
  if (!IsOpen() || currentLevel >= maxLevel) return;
  const auto buy = [levels = TargetLev.GetValue()] {
    ProfileMgr::Get<GoldenHelmetProfile>()->PurchaseGoldenHelmetLevel(levels);
  };
  PurchaseWorkflow::Inst()->StartPurchase("diamond", CostVal, GA::ConsumePoint::无, buy);
}

}  // namespace TarnGUI
