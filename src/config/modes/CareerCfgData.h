#pragma once
#include <map>

#include "config/ICfgData.h"
#include "config/modes/CareerDisplayItem.h"
#include "config/modes/CareerTask.h"

/// The career: stages of missions, which the player's stars open.
class CareerCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// In the order in which they are played.
  std::vector<Ref<CareerTask>> TaskList;
  std::vector<Ref<CareerDisplayItem>> DisplayItemList;

  // None when there is no such mission.
  Ref<CareerTask> GetCareerTask(GameMode mode, int missionID) const;
  Ref<CareerDisplayItem> GetDisplayItem(GameMode mode, int missionID) const;
  /// What the second star is given for.
  CareerSubtaskType GetMajorSubtaskType(GameMode mode, int missionID) const;
  /// The stage of the first mission with this id, whatever its mode; 0 when there is none.
  int GetStage(int missionId) const;

  std::vector<Ref<CareerTask>> GetTaskListInStage(int stageID) const;
  /// The stars that open a stage: no player has enough for one that the file lacks.
  int GetStageNeedStar(int stageID) const;
  int GetMaxStarWholeCareer() const;

 private:
  std::map<int, int> _stageStars;
};
