#include "ui/modes/single/LEVEL_RACEPage.h"

#include "app/Utils.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceData.h"
#include "config/races/LevelRaceDiff.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "config/races/LevelRaceX2Data.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/Sortie.h"
#include "profiles/records/LevelRaceProfile.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "profiles/records/LevelRaceX2Profile.h"
#include "profiles/records/WeekInfoProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/modes/single/SingleModePage.h"
#include "ui/progression/SelectPlanePage.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

static Ref<LevelRaceProfile> RecordOf(GameMode mode) {
  if (mode == GameMode::LEVEL_RACE_X2) return ProfileMgr::Get<LevelRaceX2Profile>();
  return ProfileMgr::Get<LevelRaceProfile>();
}
static int MaxLevel(GameMode mode, LevelRaceType raceType) {
  return mode == GameMode::LEVEL_RACE_X2 ? CfgDataCollection::Get<LevelRaceX2CfgData>()->GetMaxLevel(raceType)
                                         : CfgDataCollection::Get<LevelRaceCfgData>()->GetMaxLevel(raceType);
}
static std::string Labelled(const char* key, const std::string& text = "") {
  return LanguageManager::GetAddColonValue(key, AppendPos::Rear) + text;
}

// ---------------------------------------------------------------- a class of planes

void ActiveItem::BindRaceType(GameMode openedLevelRaceType, LevelRaceType raceType) {
  this->openedLevelRaceType = openedLevelRaceType;
  this->raceType = raceType;
  if (GameModeHelper::IsRaceMode(openedLevelRaceType)) Display();
}

void ActiveItem::Display() {
  const std::string name = EnumName(raceType);
  Title = LanguageManager::GetValue(name + "_Class");
  ClassIcon = (openedLevelRaceType == GameMode::LEVEL_RACE_X2 ? "Image_DMR_" : "Image_BH_") + name;

  const auto record = RecordOf(openedLevelRaceType);
  const bool flies = !record->IsComingSoon(raceType) && !record->IsFullPassed(raceType);
  const int level = record->GetNextLevel(raceType);
  PlayTime = flies ? Aim(level) : "";
  EnemyAttrAddition = flies ? Labelled("EnemyAttrAddition") : "";
  TaskProgress = flies
                     ? Labelled("step", LocalNumbers::Format("{0}/{1}", level, MaxLevel(openedLevelRaceType, raceType)))
                     : std::string();
  Attr = flies ? Additions() : "";
}
std::string ActiveItem::Aim(int level) const {
  if (openedLevelRaceType == GameMode::LEVEL_RACE_X2) {
    const auto data = CfgDataCollection::Get<LevelRaceX2CfgData>()->GetLevelRaceX2Data(raceType)->GetLevelData(level);
    return Labelled("TargetScore", LocalNumbers::Text(data->targetScore));
  }
  const auto data = CfgDataCollection::Get<LevelRaceCfgData>()->GetLevelRaceData(raceType, level);
  return Labelled("ModePeriod", TimeFormatter::FormatTime(data->Time, TimeFormatter::TimeUnitType::t3));
}
std::string ActiveItem::Additions() const {
  std::string lines;
  const auto difficulty = ProfileMgr::Get<WeekInfoProfile>()->GetAiDifficult(openedLevelRaceType, raceType);
  for (const auto& [parameter, share] : difficulty->Attr) {
    if (!lines.empty()) lines += "\n";
    lines += LocalNumbers::Format("{0} {1:+0%}", LocalizeUtils::GetPlanePara(parameter), share);
  }
  return lines;
}

void ActiveItem::Click() {
  if (!GameModeHelper::IsRaceMode(openedLevelRaceType)) return;
  if (Sortie{openedLevelRaceType, 0, raceType}.Lock() == ModeLock::Closed) return;
  if (BattleTips::MayBegin({openedLevelRaceType, 0, raceType}, {this, &ActiveItem::Click})) StartTask();
}
void ActiveItem::OnTapChoosePlane() { SelectPlanePage::Open({openedLevelRaceType, 0, raceType}); }
void ActiveItem::StartTask() {
  RealtimeHelper::OfflineMission(openedLevelRaceType, RecordOf(openedLevelRaceType)->GetNextLevel(raceType),
                                 Tarn::Utils::GenerateRandomTerrain(openedLevelRaceType), raceType);
}

// ---------------------------------------------------------------- the page

void LEVEL_RACEModel::RefreshPage() {
  const GameMode open = LevelRaceProfileHelper::GetOpenLevelRaceMode();
  int count = 0;
  for (const LevelRaceType raceType : LevelRaceProfileHelper::AllTypesArr) {
    UIBindingHelper::GetItem(count++, ActiveItem)->BindRaceType(open, raceType);
  }
}

void LEVEL_RACEPage::OnBringIn() {
  _race = LevelRaceProfileHelper::GetOpenLevelRaceMode();
  CheckTime();
  CallWhileOpen(&LEVEL_RACEPage::CheckTime, 1, 1);
  StandardModel->RefreshPage();
  // Only scripts of servers send this.
  Messenger::AddListener("LevelRaceChoosePlaneFinish", WhileOpen(&LEVEL_RACEPage::OnLevelRaceChoosePlaneFinish));
}
void LEVEL_RACEPage::OnNewPeriod() { StandardModel->RefreshPage(); }
void LEVEL_RACEPage::OnLevelRaceChoosePlaneFinish() { StandardModel->RefreshPage(); }

void LEVEL_RACEPage::CheckTime() {
  const GameMode open = LevelRaceProfileHelper::GetOpenLevelRaceMode();
  if (open != GameMode::NULL_ && std::exchange(_race, open) != open) {
    StandardModel->RefreshPage();
    const std::string title = LanguageManager::GetValue("SingleActiveTitle", LocalizeUtils::GetGameModeName(open));
    Messenger::Broadcast("ChangeTitle", title, ModePage::ActiveMode);
  }
  int restTime = 0;
  StandardModel->TimeLabel = LevelRaceProfileHelper::CalcOpenTimeOffset(restTime)
                                 ? Labelled("LevelRaceWillEndIn", TimeFormatter::FormatTimeForPvpBounds(
                                                                      restTime, TimeFormatter::TimeUnitType::t3))
                                 : "0s";
}

}  // namespace TarnGUI
