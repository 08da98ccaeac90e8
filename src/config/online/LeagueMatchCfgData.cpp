#include "config/online/LeagueMatchCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void LeagueMatchCfgData::LoadConfig() {
  const CfgRows file("leagueMatchData");
  _leagueList.clear();
  file.Section("leagueMatch").Each<std::string>([&](const std::string& title, const Value& row) {
    LeagueMatchCfg& tier = _leagueList.emplace_back();
    tier.title = title;
    CfgFields(row).Read("person", tier.personRwd).Read("leagueMatch", tier.leagueMatchRwd);
  });
  _downList.clear();
  file.Section("leagueMatchDowngrade").Each<std::string>([&](const std::string&, const Value& row) {
    DowngradeCfg& rule = _downList.emplace_back();
    CfgFields(row).Read("fromDown", rule.fromDown).Read("fromTop", rule.fromTop).Read("to", rule.to);
  });
}
