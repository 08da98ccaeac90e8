#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleRewardBean.h"
#include "config/places/TerrainName.h"

/// The missions of the naval battle. Each hunts one class of ships; the code of a warship begins with that of its
/// class.
class NavalBattleCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  int MissionCnt() const { return static_cast<int>(_dataList.size()); }
  bool IsOpen(int missionID) const;
  int GetOpenMissionCnt() const;
  /// None when there is no such mission or level.
  Ref<NavalBattleBean> GetNavalBattleBean(int missionID) const;
  Ref<NavalBattleLevelBean> GetNavalBattleLevelBean(int missionID, int level) const;
  /// An empty reward where the file has none.
  Ref<NavalBattleRewardBean> GetNavalBattleRewardBean(int missionID, int level, int task) const;

  /// Throw when there is no such level or scene.
  TerrainName GetTerrainName(const std::string& sceneCode) const;
  TerrainName GetTerrainName(int missionID, int level) const;

  /// The class of ships that a mission hunts; empty for an unknown mission.
  std::string GetShipShortCode(int missionID) const;
  // ---- the class and the model of a warship; an unknown ship counts as the smallest
  std::string GetWarshipCode(const std::string& warhipCode) const;
  std::string GetWarshipPrefabName(const std::string& warhipCode) const;

 private:
  std::vector<Ref<NavalBattleBean>> _dataList;
  std::map<std::string, TerrainName> _sceneDic;
  std::map<std::string, Ref<NavalBattleRewardBean>> _rewardDic;  // by "mission_level_task"
};
