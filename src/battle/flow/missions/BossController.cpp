#include "battle/flow/missions/BossController.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/audio/BGMController.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/modes/BossModeCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"

void BossController::MissionStart() {
  waveData = CfgDataCollection::Get<BossModeCfgData>()->GetBossWaveData(BattleContext::MissionIndex);
  if (!Exists(waveData)) return;
  WaveMissionController::MissionStart();
  subtaskType = CfgDataCollection::Get<CareerCfgData>()->GetMajorSubtaskType(GameMode, missionID);
  Record<BattleStatus_Career>()->hpRemainRate = 1;
  planeAction = BattleContext::PlayerUnitManager->Action;
  BattleUIAgent::Inst()->UpdateWave_Boss(1, MaxWave());
  if (MaxWave() == 1) BGMController::Inst()->FadeOut();  // the boss has his own music
}

float BossController::Progress() const {
  if (subtaskType == CareerSubtaskType::TimeLimit) return FightTimeMgr::Inst()->GameTime();
  return subtaskType == CareerSubtaskType::HpLimit && planeAction ? planeAction->GetHpProgress() : _lastProgress;
}
void BossController::Update() {
  if (!isFighting || Progress() == _lastProgress) return;
  _lastProgress = Progress();
  BattleUIAgent::Inst()->UpdateSubtask_Boss(subtaskType, _lastProgress);
}
void BossController::BeforeFinish(GameResult) {
  Record<BattleStatus_Career>()->hpRemainRate = planeAction->GetHpProgress();
}

// ---------------------------------------------------------------- waves

int BossController::MaxWave() const { return waveData->MaxWave(); }
std::vector<NPCWaveItem> BossController::GetNpcs() const { return {*waveData->GetNPCWaveItem(currentWave)}; }
glm::vec3 BossController::NpcPlace(bool second) const { return BirthPlace(2000, second) + OnBall(100); }

void BossController::BeginWave() {
  const bool isLast = currentWave == MaxWave();
  BattleUIAgent::Inst()->UpdateWave_Boss(currentWave, MaxWave());
  ShowWaveInfo(currentWave, isLast ? 6 : 0);  // after the boss's name
  if (isLast) return CreateAI();
  CallLater(&BossController::CreateAI, 0.5f);
}
void BossController::CreateWave() {
  WaveMissionController::CreateWave();
  if (currentWave == MaxWave()) CreateBoss();
}
void BossController::CreateBoss() const {
  const int level = waveData->BossAiID % 100 * 2;
  const auto boss = CreateNpc({.aiID = waveData->BossAiID,
                               .position = BirthPlace(2000),
                               .unitFlag = 1,
                               .alias = LocalizeUtils::GetBossRankAndLevel(level)});
  if (boss) TextManager::Inst()->ShowBossText(boss->NickName);
  BGMController::Inst()->PlayMusic("InGameMusic_bossCome");
}
