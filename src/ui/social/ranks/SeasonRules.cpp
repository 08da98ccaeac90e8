#include "ui/social/ranks/SeasonRules.h"

#include "config/CfgDataCollection.h"
#include "config/online/LeagueMatchCfgData.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"

namespace TarnGUI {

/// Most titles have the first place and the last, like "501-1000".
static std::string NameOf(const LeagueMatchCfg& tier) {
  std::string places;
  for (const std::string_view place : Split(tier.title, '-')) {
    const auto number = ParseNumber<int>(place);
    places += (places.empty() ? "" : "-") + (number ? LocalNumbers::Text(*number) : std::string(place));
  }
  return LanguageManager::GetValue("RankTemple", places);
}

// ---------------------------------------------------------------- players

void TopPlayerInfoPage::OnBringIn() {
  Title = LanguageManager::GetValue("TopPlayers");
  Info = LanguageManager::GetAddColonValue("SeasonInfo", AppendPos::Rear);
  constexpr int kLeft = 4;
  int tiers = 0, bands = 0;
  const auto& table = CfgDataCollection::Get<LeagueMatchCfgData>();
  for (const LeagueMatchCfg& tier : table->GetList()) {
    const auto row =
        tiers < kLeft ? UIBindingHelper::GetItem(tiers, LeftGrid) : UIBindingHelper::GetItem(tiers - kLeft, RightGrid);
    row->Rank = NameOf(tier);
    row->DiamondNum = tier.personRwd;
    tiers++;
  }
  for (const DowngradeCfg& band : table->GetDownGradeList()) {
    const auto row = UIBindingHelper::GetItem(bands++, CenterGrid);
    row->CurrentMinNum = LocalNumbers::Format("{0}≤", band.fromDown);
    row->CurrentMaxNum = band.fromTop == -1 ? "" : LocalNumbers::Format("<{0}", band.fromTop);
    row->ResetTo = band.to;
  }
}

// ---------------------------------------------------------------- teams

void TopTeamInfoPage::OnBringIn() {
  Title = LanguageManager::GetValue("TopTeamTitle");
  Info = LanguageManager::GetAddColonValue("TeamSeasonRewardTip_1", AppendPos::Rear);
  int count = 0;
  for (const LeagueMatchCfg& tier : CfgDataCollection::Get<LeagueMatchCfgData>()->GetList()) {
    if (tier.leagueMatchRwd == 0) continue;
    const auto row = UIBindingHelper::GetItem(count++, ItemList);
    row->Rank = NameOf(tier);
    row->Num = tier.leagueMatchRwd;
  }
}

}  // namespace TarnGUI
