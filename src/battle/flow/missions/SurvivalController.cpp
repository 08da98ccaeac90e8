#include "battle/flow/missions/SurvivalController.h"

#include "battle/flow/status/BattleStatus_Survival.h"
#include "battle/presentation/BattleUIAgent.h"
#include "config/CfgDataCollection.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "core/SGData.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/pages/BottomToastPage.h"
#include "ui/pages/PageMgr.h"

using Tarn::DataScope;
using Tarn::SGData;

static constexpr const char* kFirstEntry = "@FirstEnterSurvival";

void SurvivalController::MissionStart() {
  WaveMissionController::MissionStart();
  isFirstEnterSurvival = SGData::GetBool(kFirstEntry, false, DataScope::Game);
  BattleUIAgent::Inst()->UpdateWave_Survival(1);
}
void SurvivalController::OnDestroy() {
  WaveMissionController::OnDestroy();
  SGData::Pop(kFirstEntry, DataScope::Game);
}

static auto Table() { return CfgDataCollection::Get<SurvivalModeCfgData>(); }
int SurvivalController::MaxWave() const { return Table()->MaxWave(); }
std::vector<NPCWaveItem> SurvivalController::GetNpcs() const { return Table()->GetWaveData(currentWave)->WaveItemList; }
glm::vec3 SurvivalController::NpcPlace(bool second) const {
  const auto distance = static_cast<float>(Table()->GetWaveData(currentWave)->Distance);
  return BirthPlace(distance, second) + OnBall(150);
}

void SurvivalController::BeginWave() {
  BattleUIAgent::Inst()->UpdateWave_Survival(currentWave);
  ShowWaveInfo(currentWave, 0);
  CallLater(&SurvivalController::CreateAI, 0);
  if (isFirstEnterSurvival && currentWave == 1) CallLater(&SurvivalController::DisplaySelectControlModeHint, 3);
}
/// The last wave is announced as complete, too; the battle ends after that.
void SurvivalController::OnWaveCleared() {
  Record<BattleStatus_Survival>()->wave = currentWave;
  AnnounceNextWave();
}

void SurvivalController::DisplaySelectControlModeHint() {
  const auto toast = PageMgr::ShowPopPage("BottomToastPage").As<TarnGUI::BottomToastPage>();
  const bool pad = ProfileMgr::LocalUserProfile()->IsControlPad;
  if (toast) toast->DisplayMsg(LanguageManager::GetValue(pad ? "SelectControlModeHint_1" : "SelectControlModeHint_2"));
}
