#include "ui/modes/single/CareerModePage.h"

#include "config/CfgDataCollection.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/CareerDisplayItem.h"
#include "config/modes/CareerTask.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/Sortie.h"
#include "profiles/records/CareerRecordMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageHepler.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

// ---------------------------------------------------------------- a mission

void CareerItemController::BindTask(const Ref<CareerTask>& careerTask, int stageId) {
  this->careerTask = careerTask;
  stageID = stageId;
  const CareerTask& task = *careerTask;
  NameInfo = LanguageManager::GetValue(EnumName(task.MissionMode));
  Level = LocalNumbers::Text(task.TaskIdx);

  const auto record = CareerRecordMgr::Inst();
  const bool locked = Sortie{task.MissionMode, task.MissionID}.Lock() == ModeLock::Earlier;
  const int stars = locked ? 0 : record->GetStarNum(task.MissionMode, task.MissionID);
  IsLocked = locked;
  if (locked) StarNum = LocalNumbers::Text(task.NeedStar);
  const auto star = [=](int number) { return stars >= number ? "Star_career" : "Star_career_gray"; };
  StarOne = star(1);
  StarTwo = star(2);
  StarThree = star(3);

  const auto item = CfgDataCollection::Get<CareerCfgData>()->GetDisplayItem(task.MissionMode, task.MissionID);
  if (!item) return;
  Name = LocalizeUtils::GetCareerMission(*item, TimeFormatter::FormatTime(item->Para, TimeFormatter::TimeUnitType::t3));
  CareerIcon = item->MissionIcon;
}

void CareerItemController::Click() {
  if (!IsLocked) StartMission();
}
void CareerItemController::StartMission() {
  const auto item =
      CfgDataCollection::Get<CareerCfgData>()->GetDisplayItem(careerTask->MissionMode, careerTask->MissionID);
  const auto terrain = item ? ParseEnum<TerrainName>(item->Terrain, EnumText::NamesOnly) : std::nullopt;
  if (!terrain) {
    return Log::Error("The career mission " + careerTask->ToString() + " has no landscape.");
  }
  CareerRecordMgr::Inst()->LastMissionId = stageID;
  RealtimeHelper::OfflineMission(careerTask->MissionMode, careerTask->MissionID, *terrain);
}

// ---------------------------------------------------------------- the stages

void CareerModeModel::BtnOne() { RefreshItems(1); }
void CareerModeModel::BtnTwe() { RefreshItems(2); }
void CareerModeModel::BtnThree() { RefreshItems(3); }
void CareerModeModel::BtnFour() { RefreshItems(4); }
void CareerModeModel::RefreshItems(int CrruentBtn) {
  ShowButton = CrruentBtn - 1;
  Messenger::Broadcast("CareerRefresh", CrruentBtn);
}

void CareerModePage::OnBringIn() {
  InitPage();
  Messenger::AddListener("CareerRefresh", WhileOpen(&CareerModePage::SetBoxItem));
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&CareerModePage::RefreshItems));
  Messenger::Broadcast("MSG_PageBringIn", "CareerModePage");
}
void CareerModePage::OnFinishBringIn() { Run(FocusItem()); }

void CareerModePage::InitPage() {
  using Text = Property<std::string> CareerModeModel::*;
  constexpr std::pair<Text, Text> kStages[] = {{&CareerModeModel::StepOne, &CareerModeModel::StepOneInfo},
                                               {&CareerModeModel::StepTwo, &CareerModeModel::StepTwoInfo},
                                               {&CareerModeModel::StepThree, &CareerModeModel::StepThreeInfo},
                                               {&CareerModeModel::StepFour, &CareerModeModel::StepFourInfo}};
  int stage = 0;
  for (const auto& [caption, name] : kStages) {
    stage++;
    (*StandardModel).*caption = LanguageManager::GetValue("CareerStage", stage);
    (*StandardModel).*name = LanguageManager::GetValue("StageName" + std::to_string(stage));
  }
  const auto record = CareerRecordMgr::Inst();
  const int shown = record->LastMissionId != 0 ? record->LastMissionId : record->GetCurrentStage();
  SetBoxItem(shown);
  StandardModel->RefreshItems(shown);
}

void CareerModePage::SetBoxItem(int stageID) {
  this->stageID = stageID;
  RefreshItems();
  scroll->SetPosition(1, 1);
}
void CareerModePage::RefreshItems() {
  int count = 0;
  for (const auto& task : CfgDataCollection::Get<CareerCfgData>()->GetTaskListInStage(stageID)) {
    UIBindingHelper::GetItem(count++, StandardModel->CareerTable)->BindTask(task, stageID);
  }
  PageHepler::RemoveMoreoutItem(count, StandardModel->CareerTable);
}

Routine CareerModePage::FocusItem() {
  co_await EndOfFrame;  // until the rows have their places
  const auto tasks = CfgDataCollection::Get<CareerCfgData>()->GetTaskListInStage(stageID);
  const int stars = CareerRecordMgr::Inst()->GetTotalStar();
  int last = 0;
  for (int i = 0; i < static_cast<int>(tasks.size()); i++) {
    if (tasks[i]->NeedStar <= stars) last = i;
  }
  scroll->SetPosition(1, last < 5 ? 1 : last < 9 ? 0.5f : 0);
}

}  // namespace TarnGUI
