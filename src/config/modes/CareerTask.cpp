#include "config/modes/CareerTask.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string CareerSubtask::ToString() const {
  return Format("[CareerSubtask: taskType={0}, taskArg={1}]", TaskType, TaskArg);
}

std::string CareerTask::ToString() const {
  List conditions;
  for (const CareerSubtask& condition : TaskList) conditions.push_back(condition.ToString());
  return Format(
      "[CareerTask: stageID={0}, missionMode={1}, missionID={2}, needStar={3}, difficulty={4}, taskList={5}, "
      "taskIdx={6}]",
      StageID, MissionMode, MissionID, NeedStar, Difficulty, Json::Write(ToValue(conditions)), TaskIdx);
}
