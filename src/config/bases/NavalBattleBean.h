#pragma once
#include <string>
#include <vector>

#include "config/planes/PlaneCategory.h"
#include "engine/type/Object.h"

/// What a part of a naval mission asks for. The letter is the clock (A: none, B: up, C: down), the number the aim.
enum class NavalBattleSubtaskType { A1 = 0, A2 = 1, A3 = 2, B1 = 3, B2 = 4, B3 = 5, C1 = 6, C2 = 7, C3 = 8 };

/// A part of a level. Places are ids of `NavalBattleUnitCoordCfgData`.
class NavalBattleSubtaskBean : public Object {
 public:
  int id = 0;  // from 1
  NavalBattleSubtaskType taskType = NavalBattleSubtaskType::A1;
  float taskArg = 0;  // seconds

  int enemyPlaneModel = 0;
  int enemyPlaneLev = 0;  // the AI id
  int enemyPlaneAmt = 0;
  int enemyCannonBatteryLev = 0;
  int enemyMissileBatteryLev = 0;

  std::vector<std::string> playerCoordList;
  std::vector<std::string> enemyPlaneCoordList;
  std::vector<std::string> enemyWarshipList;
  std::vector<std::string> enemyWarshipCoordList;  // one for each warship

  std::string ToString() const;
};

/// A level of a naval mission.
class NavalBattleLevelBean : public Object {
 public:
  int level = 0;  // from 1
  std::string sceneCode;
  PlaneCategory planeCategory = PlaneCategory::None;  // of the player's plane
  int maxWingmanAmt = 0;
  int minWingmanAmt = 0;
  std::vector<Ref<NavalBattleSubtaskBean>> subtaskList;

  int SubtaskCnt() const { return static_cast<int>(subtaskList.size()); }
  /// None when there is no such part.
  Ref<NavalBattleSubtaskBean> GetSubtaskBean(int taskIdx) const;
  std::string ToString() const;
};

/// A naval mission: the hunt for one class of ships.
class NavalBattleBean : public Object {
 public:
  int missionID = 0;
  bool isOpen = false;
  std::vector<Ref<NavalBattleLevelBean>> levelBeanList;

  int LevelCnt() const { return static_cast<int>(levelBeanList.size()); }
  /// None when there is no such level.
  Ref<NavalBattleLevelBean> GetLevelBean(int level) const;
  std::string ToString() const;
};
