#include "battle/flow/missions/CannonOnlyController.h"

#include <algorithm>

#include "battle/flow/BattleContext.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/presentation/BattleUIAgent.h"
#include "config/CfgDataCollection.h"
#include "config/modes/CoModeCfgData.h"
#include "core/events/Messenger.h"

void CannonOnlyController::AddListener() {
  WaveMissionController::AddListener();
  Messenger::AddListener("PlayerFireCannon", this, &CannonOnlyController::OnFire);
  Messenger::AddListener("PlayerCannonHitTarget", this, &CannonOnlyController::OnHit);
}

void CannonOnlyController::MissionStart() {
  waveData = CfgDataCollection::Get<CoModeCfgData>()->GetCOWaveData(BattleContext::MissionIndex);
  if (!Exists(waveData)) return;
  WaveMissionController::MissionStart();
  UpdateHitRate();
  BattleUIAgent::Inst()->UpdateWave_CannonOnly(1, MaxWave());
}

int CannonOnlyController::MaxWave() const { return waveData->MaxWave(); }
std::vector<NPCWaveItem> CannonOnlyController::GetNpcs() const { return waveData->GetNpcList(currentWave); }
glm::vec3 CannonOnlyController::NpcPlace(bool second) const { return BirthPlace(2000, second) + Aside(); }
void CannonOnlyController::BeginWave() {
  ShowWaveInfo(currentWave, 0);
  CallLater(&CannonOnlyController::CreateAI, 0.5f);
  BattleUIAgent::Inst()->UpdateWave_CannonOnly(currentWave, MaxWave());
}

// ---------------------------------------------------------------- hits

void CannonOnlyController::OnFire(int) {
  fireCannonNum += 1;
  UpdateHitRate();
}
void CannonOnlyController::OnHit() {
  hitTargetCannonNum += 1;
  UpdateHitRate();
}
void CannonOnlyController::UpdateHitRate() {
  if (!isFighting) return;
  const float rate = static_cast<float>(hitTargetCannonNum) / static_cast<float>(std::max(fireCannonNum, 1));
  Record<BattleStatus_Career>()->cannonHitRate = std::min(rate, 1.f);
  BattleUIAgent::Inst()->UpdateHitRate_CannonOnly(std::min(rate, 1.f));
}
