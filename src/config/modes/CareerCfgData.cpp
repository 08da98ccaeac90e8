#include "config/modes/CareerCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

// ---------------------------------------------------------------- reading

/// Both parts of "BOSS@3".
static void ReadMission(const std::string& key, GameMode& mode, int& missionID) {
  const auto parts = Split(key, '@');
  if (parts.size() < 2) throw FormatError("\"" + key + "\" is no mission like \"BOSS@3\".");
  mode = DataUtil::Parse<GameMode>(parts[0]);
  missionID = DataUtil::Parse<int>(parts[1]);
}
/// "KillNum:4".
static CareerSubtask ReadCondition(const std::string& text) {
  const auto parts = Split(text, ':');
  if (parts.size() < 2) throw FormatError("\"" + text + "\" is no condition like \"KillNum:4\".");
  return {DataUtil::Parse<CareerSubtaskType>(parts[0]), DataUtil::Parse<int>(parts[1])};
}

void CareerCfgData::LoadConfig() {
  TaskList.clear();
  CfgRows("careerTask").Each<std::string>([&](const std::string& key, const Value& row) {
    auto task = New<CareerTask>();
    ReadMission(key, task->MissionMode, task->MissionID);
    const CfgFields fields(row);
    fields.Read("stage", task->StageID).Read("needStar", task->NeedStar).Read("difficulty", task->Difficulty);
    for (const Value& text : fields.NeedList("subtask")) task->TaskList.push_back(ReadCondition(text.Text()));
    TaskList.push_back(std::move(task));
  });
  std::ranges::stable_sort(TaskList, {}, [](const auto& task) { return std::pair(task->StageID, task->Difficulty); });
  for (int number = 0; const auto& task : TaskList) task->TaskIdx = ++number;

  DisplayItemList.clear();
  CfgRows("careerDisplay").Each<std::string>([&](const std::string& key, const Value& row) {
    auto item = New<CareerDisplayItem>();
    ReadMission(key, item->MType, item->MissionID);
    CfgFields(row)
        .Read("dType", item->DType)
        .Read("para", item->Para)
        .Read("terrain", item->Terrain)
        .Read("missionIcon", item->MissionIcon);
    DisplayItemList.push_back(std::move(item));
  });

  _stageStars.clear();
  CfgRows("careerStar").Each<int>([&](int stage, const Value& stars) { _stageStars[stage] = FromValue<int>(stars); });
}

// ---------------------------------------------------------------- asking

Ref<CareerTask> CareerCfgData::GetCareerTask(GameMode mode, int missionID) const {
  const auto task = std::ranges::find_if(
      TaskList, [=](const auto& row) { return row->MissionMode == mode && row->MissionID == missionID; });
  return task == TaskList.end() ? nullptr : *task;
}
Ref<CareerDisplayItem> CareerCfgData::GetDisplayItem(GameMode mode, int missionID) const {
  const auto item = std::ranges::find_if(
      DisplayItemList, [=](const auto& row) { return row->MType == mode && row->MissionID == missionID; });
  return item == DisplayItemList.end() ? nullptr : *item;
}
CareerSubtaskType CareerCfgData::GetMajorSubtaskType(GameMode mode, int missionID) const {
  const auto task = GetCareerTask(mode, missionID);
  return task && task->TaskList.size() > 1 ? task->TaskList[1].TaskType : CareerSubtaskType::None;
}
int CareerCfgData::GetStage(int missionId) const {
  const auto task = FindRow(TaskList, &CareerTask::MissionID, missionId);
  return task ? task->StageID : 0;
}

std::vector<Ref<CareerTask>> CareerCfgData::GetTaskListInStage(int stageID) const {
  std::vector<Ref<CareerTask>> tasks;
  std::ranges::copy_if(TaskList, std::back_inserter(tasks), [=](const auto& task) { return task->StageID == stageID; });
  return tasks;
}
int CareerCfgData::GetStageNeedStar(int stageID) const {
  const auto stars = _stageStars.find(stageID);
  return stars == _stageStars.end() ? std::numeric_limits<int>::max() : stars->second;
}
int CareerCfgData::GetMaxStarWholeCareer() const {
  int stars = 0;
  for (const auto& task : TaskList) stars += static_cast<int>(task->TaskList.size());
  return stars;
}
