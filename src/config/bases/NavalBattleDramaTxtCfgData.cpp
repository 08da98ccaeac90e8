/*
 * Finds the task texts and spoken lines of naval battles in the current language tables. Loading
 * fills two maps: how many lines each part has, and which text keys replace the usual ones. A
 * getter builds a key from mission, level and part, passes it through GetTxtKeys and asks
 * LanguageManager for the text.
 */
#include "config/bases/NavalBattleDramaTxtCfgData.h"

#include "config/CfgRows.h"
#include "text/LanguageManager.h"

void NavalBattleDramaTxtCfgData::LoadConfig() {
  _subtaskDramaTxtCntDic.clear();
  CfgRows("navalBattleDramaTxt").Each<std::string>([&](const std::string& key, const Value& count) {
    _subtaskDramaTxtCntDic[key] = DataUtil::Parse<int>(count.As<std::string>());
  });
  _txtKeys.clear();
  CfgRows("nbDramaTxtKeys").Fill(_txtKeys);
}

std::string NavalBattleDramaTxtCfgData::GetTxtKeys(const std::string& combineCode) const {
  const auto key = _txtKeys.find(combineCode);
  // Only exceptions need a row; any other code is its own text key.
  return key == _txtKeys.end() ? combineCode : key->second;
}
int NavalBattleDramaTxtCfgData::GetSubtaskDramaTxtCnt(int missionID, int missionLev, int taskIdx) const {
  // "M1" is a fixed prefix and not the mission: mission 2, level 1, part 3 gives "M1_2_1_3". A
  // part without a row has 0 lines.
  const auto count = _subtaskDramaTxtCntDic.find(Format("M1_{0}_{1}_{2}", missionID, missionLev, taskIdx));
  return count == _subtaskDramaTxtCntDic.end() ? 0 : count->second;
}

std::string NavalBattleDramaTxtCfgData::GetSubtaskTxt(int missionID, int missionLev, int taskIdx) const {
  return LanguageManager::GetValue(GetTxtKeys(Format("NBST_{0}_{1}_{2}", missionID, missionLev, taskIdx)));
}
std::vector<std::string> NavalBattleDramaTxtCfgData::GetDramaTxt(int missionID, int missionLev, int taskIdx) const {
  std::vector<std::string> lines;
  // Lines count from 1. With a count of 2, the part above reads "NBDM_2_1_3_1" and "NBDM_2_1_3_2";
  // with 0 the result is empty.
  for (int i = 1; i <= GetSubtaskDramaTxtCnt(missionID, missionLev, taskIdx); i++) {
    lines.push_back(
        LanguageManager::GetValue(GetTxtKeys(Format("NBDM_{0}_{1}_{2}_{3}", missionID, missionLev, taskIdx, i))));
  }
  return lines;
}
