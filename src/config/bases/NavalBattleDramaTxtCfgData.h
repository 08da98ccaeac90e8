#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// What is said in naval battles.
class NavalBattleDramaTxtCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// What a part of a level asks for.
  std::string GetSubtaskTxt(int missionID, int missionLev, int taskIdx) const;
  /// The lines that are spoken in that part.
  std::vector<std::string> GetDramaTxt(int missionID, int missionLev, int taskIdx) const;
  int GetSubtaskDramaTxtCnt(int missionID, int missionLev, int taskIdx) const;
  /// The text key for a place in a mission; as a rule the place itself.
  std::string GetTxtKeys(const std::string& combineCode) const;

 private:
  std::map<std::string, int> _subtaskDramaTxtCntDic;  // by "M1_mission_level_task"
  std::map<std::string, std::string> _txtKeys;
};
