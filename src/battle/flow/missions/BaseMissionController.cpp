#include "battle/flow/missions/BaseMissionController.h"

#include "battle/flow/BattleManager.h"

float BaseMissionController::FirstWaveWaitTime() { return NotBuilt("BaseMissionController.FirstWaveWaitTime"); }
float BaseMissionController::WaveFixedWaitTime() { return NotBuilt("BaseMissionController.WaveFixedWaitTime"); }
float BaseMissionController::InfoTotalTime() { return NotBuilt("BaseMissionController.InfoTotalTime"); }
float BaseMissionController::XpTotalTime() { return NotBuilt("BaseMissionController.XpTotalTime"); }
float BaseMissionController::WaveStartDelayTime() { return NotBuilt("BaseMissionController.WaveStartDelayTime"); }

void BaseMissionController::Awake() { NotBuilt("BaseMissionController.Awake"); }
void BaseMissionController::OnDestroy() {}
void BaseMissionController::MissionStart() { NotBuilt("BaseMissionController.MissionStart"); }
void BaseMissionController::AddListener() { NotBuilt("BaseMissionController.AddListener"); }
void BaseMissionController::RemoveListener() { NotBuilt("BaseMissionController.RemoveListener"); }
void BaseMissionController::EventCall(uint8_t, const Value&, int) { NotBuilt("BaseMissionController.EventCall"); }
void BaseMissionController::OnUnitDestroy(const Ref<UnitManager>&) { NotBuilt("BaseMissionController.OnUnitDestroy"); }

void BaseMissionController::ShowGameInfo(const std::string&, float) { NotBuilt("BaseMissionController.ShowGameInfo"); }
void BaseMissionController::ShowTaskInfo(const std::string&, float) { NotBuilt("BaseMissionController.ShowTaskInfo"); }
void BaseMissionController::ShowWaveInfo(int, float) { NotBuilt("BaseMissionController.ShowWaveInfo"); }
void BaseMissionController::ShowWaveCompeleteInfo(int, float) {
  NotBuilt("BaseMissionController.ShowWaveCompeleteInfo");
}
void BaseMissionController::ShowMode() { NotBuilt("BaseMissionController.ShowMode"); }
void BaseMissionController::SendCommand(const Dictionary&) { NotBuilt("BaseMissionController.SendCommand"); }
void BaseMissionController::UnitDecreaseHP(const DictionaryRef&) { NotBuilt("BaseMissionController.UnitDecreaseHP"); }
