#include "config/modes/CareerRewardCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void CareerRewardCfgData::Load(const std::string& cfgDataContent) {
  const std::pair<const char*, Amounts*> kinds[] = {{"crystal", &_crystal}, {"gold", &_gold}, {"exp", &_exp}};
  for (const auto& [name, amounts] : kinds) amounts->clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<std::string>([&](const std::string& mission, const Value& row) {
    for (const auto& [name, amounts] : kinds) {
      (*amounts)[mission] = DataUtil::ParseIntList(CfgFields(row).Need(name).Text(), ',');
    }
  });
}

int CareerRewardCfgData::GetRewardAmount(const Amounts& amounts, GameMode gameMode, int missionID, int starNum) {
  const auto stars = amounts.find(EnumName(gameMode) + "@" + std::to_string(missionID));
  if (stars == amounts.end() || starNum < 1 || starNum > std::ssize(stars->second)) return 0;
  return stars->second[starNum - 1];
}
int CareerRewardCfgData::GetRewardCrystal(GameMode gameMode, int missionID, int starNum) const {
  return GetRewardAmount(_crystal, gameMode, missionID, starNum);
}
int CareerRewardCfgData::GetRewardGold(GameMode gameMode, int missionID, int starNum) const {
  return GetRewardAmount(_gold, gameMode, missionID, starNum);
}
int CareerRewardCfgData::GetRewardExp(GameMode gameMode, int missionID, int starNum) const {
  return GetRewardAmount(_exp, gameMode, missionID, starNum);
}
