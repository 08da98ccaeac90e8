#include "ui/modes/single/SinglePersonModeSelectionPage.h"

#include "app/Utils.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "config/races/LevelRaceDateLimitCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/GameEtcProfile.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/modes/single/SingleModePage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"
#include "ui/pages/TipsMar.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

static std::string LevelLimit(const char* mode) {
  return LanguageManager::GetValue("LevelLimite", GameFuncMgr::LimitLevel(mode));
}
static GameMode LevelRace() {
  return CfgDataCollection::Get<LevelRaceDateLimitCfgData>()->GetCurrentCareLevelRaceMode();
}

// ---------------------------------------------------------------- what is shown

void SinglePersonModeSelectionPageModel::InitPage() {
  SurverNum = LocalNumbers::Format("{0}/{1}", ProfileMgr::Get<GameEtcProfile>()->SurvivalMaxWave,
                                   CfgDataCollection::Get<SurvivalModeCfgData>()->MaxWave());
  CareerWaveNum = LocalNumbers::Format("{0}/{1}", CareerRecordMgr::Inst()->GetTotalStar(),
                                       CfgDataCollection::Get<CareerCfgData>()->GetMaxStarWholeCareer());
  CareerUnlock = !GameFuncMgr::IsCareerUnlocked();
  CareerLockNum = LevelLimit("CareerLimitLev");
  MissionLockNum = LevelLimit("NavalBattleLimitLev");
  MissionWaveNum = LanguageManager::GetAddColonValue("completed", AppendPos::Rear) +
                   LocalNumbers::Format("{0}/{1}", ProfileMgr::Get<NavalBattleProfile>()->GetPassedMissionCnt(),
                                        CfgDataCollection::Get<NavalBattleCfgData>()->GetOpenMissionCnt());
  MissionUnlock = !GameFuncMgr::IsNavalBattleUnlocked();
  RefreshNewGameModeFlag();
}
void SinglePersonModeSelectionPageModel::RefreshNewGameModeFlag() {
  CareerMarkVisible = ProfileMgr::LocalUserProfile()->CareereModeNew();
  MissionMarkVisible = ProfileMgr::LocalUserProfile()->NavalBattleModeNew();
}
void SinglePersonModeSelectionPageModel::RefreshLevelRaceName() {
  const GameMode race = LevelRace();
  ActiveName = GameFuncMgr::IsLevelRaceUnlocked() ? LocalizeUtils::GetGameModeName(race) : "";
  ActiveInfo = LocalizeUtils::GetGameModeDes(race);
  ActivePicture = UIDataUtils::GetGameModeBKG(race);
}

void SinglePersonModeSelectionPageModel::CheckLevelRaceTimeLimit() {
  const bool unlocked = GameFuncMgr::IsLevelRaceUnlocked();
  int restTime = 0;
  const bool open = unlocked && LevelRaceProfileHelper::CalcOpenTimeOffset(restTime);
  RefreshLevelRaceName();
  ActiveNameSet = unlocked;
  ActiveBoll = open;
  LevelMarkVisible = open && ProfileMgr::LocalUserProfile()->LevelRaceModeNew();
  if (!open) {
    ActiveLockSet = !unlocked;
    TimeLabelSet = unlocked;
  }
  if (unlocked) {
    ActiveTime =
        LanguageManager::GetAddColonValue(open ? "LevelRaceWillEndIn" : "LevelRaceWillStartIn", AppendPos::Rear) +
        TimeFormatter::FormatTimeForPvpBounds(restTime, TimeFormatter::TimeUnitType::t3);
  } else {
    ActiveTime = "";
    ActiveLockNum = LevelLimit("LevelRaceLimitLev");
  }
}

std::string SinglePersonModeSelectionPageModel::GetLevelRaceLockTimeMsg() {
  int restTime = 0;
  if (LevelRaceProfileHelper::CalcOpenTimeOffset(restTime)) restTime = 0;
  return LanguageManager::GetAddColonValue("LevelRaceWillStartIn", AppendPos::Rear) +
         TimeFormatter::FormatTimeForPvpBounds(restTime, TimeFormatter::TimeUnitType::t1);
}

// ---------------------------------------------------------------- what the player taps

void SinglePersonModeSelectionPageModel::SendMessenger(const std::string& pName, ModePage pModePage) {
  Messenger::Broadcast("ChangeTitle", pName, pModePage);
}

void SinglePersonModeSelectionPageModel::SurverClick() {
  StartSurvivalMission();
  Messenger::Broadcast("EnterSurvivalGame");
}
void SinglePersonModeSelectionPageModel::StartSurvivalMission() {
  RealtimeHelper::OfflineMode(GameMode::SURVIVAL, Tarn::Utils::GenerateRandomTerrain(GameMode::SURVIVAL));
}

void SinglePersonModeSelectionPageModel::CareerClick() {
  if (!GameFuncMgr::IsCareerUnlocked()) {
    CareerMarkVisible = false;
    return TipsMar::Create(LevelLimit("CareerLimitLev"));
  }
  ProfileMgr::LocalUserProfile()->SetCareereModeNew(false);
  RefreshNewGameModeFlag();
  SendMessenger(LanguageManager::GetValue("CarrerModeTitle"), ModePage::CareerMode);
}

void SinglePersonModeSelectionPageModel::MissionClick() {
  if (!GameFuncMgr::IsNavalBattleUnlocked()) return TipsMar::Create(LevelLimit("NavalBattleLimitLev"));
  ProfileMgr::LocalUserProfile()->SetNavalBattleModeNew(false);
  RefreshNewGameModeFlag();
  SendMessenger(LanguageManager::GetValue("MissionModeTitle", LanguageManager::GetValue("Thalassocracy")),
                ModePage::MissionMode);
}

void SinglePersonModeSelectionPageModel::ActiveClick() {
  int restTime = 0;
  if (!GameFuncMgr::IsLevelRaceUnlocked()) return TipsMar::Create(LevelLimit("LevelRaceLimitLev"));
  if (!LevelRaceProfileHelper::CalcOpenTimeOffset(restTime)) return TipsMar::Create(GetLevelRaceLockTimeMsg());
  ProfileMgr::LocalUserProfile()->SetLevelRaceModeNew(false);
  RefreshNewGameModeFlag();
  SendMessenger(LanguageManager::GetValue("SingleActiveTitle", LocalizeUtils::GetGameModeName(LevelRace())),
                ModePage::ActiveMode);
}

static void ShowInfo(GameMode mode, const std::string& title, const std::string& info) {
  PageMgr::ShowPopPage("PopPage_ACTInfo", PageParam::Hash("Mode", mode, "Title", title, "Info", info));
}
void SinglePersonModeSelectionPageModel::MinssionInfoClick() {
  ShowInfo(GameMode::LABS_NAVAL_BATTLE, LanguageManager::GetValue("MissionMode"),
           LanguageManager::GetValue("MissionModeIntro"));
}
void SinglePersonModeSelectionPageModel::MoreInfo() {
  const std::string title = ActiveName.Value.empty() ? LanguageManager::GetValue("SingleActiveMode") : ActiveName.Value;
  ShowInfo(GameMode::LEVEL_RACE, title, LanguageManager::GetValue("LevelRaceIntro", title, ActiveName.Value));
}

void SinglePersonModeSelectionPageModel::HidePage() { OnTapClose(); }

// ---------------------------------------------------------------- the page

void SinglePersonModeSelectionPage::OnBringIn() {
  InitPage();
  CheckLevelRaceTimeLimit();
  CallWhileOpen(&SinglePersonModeSelectionPage::CheckLevelRaceTimeLimit, 1, 1);
  Messenger::Broadcast("MSG_PageBringIn", "SinglePersonModeSelectionPage");
}
void SinglePersonModeSelectionPage::InitPage() { StandardModel->InitPage(); }
void SinglePersonModeSelectionPage::CheckLevelRaceTimeLimit() { StandardModel->CheckLevelRaceTimeLimit(); }

}  // namespace TarnGUI
