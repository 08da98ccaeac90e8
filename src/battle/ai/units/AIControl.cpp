#include "battle/ai/units/AIControl.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/missions/BossAnimation.h"
#include "battle/units/UnitManager.h"
#include "core/Guarded.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"

static constexpr int kFirstStateMachine = 20001;  // pilots with lower ids fly by moves

void AIControl::Validate() {
  if (!UnitManager) UnitManager = Get<::UnitManager>();
}
void AIControl::Awake() { Messenger::AddListener("ApplyDamage", this, &AIControl::OnApplyDamage); }

void AIControl::InitOnBuild() {
  PlaneAction = UnitManager->Action.As<AIPlaneAction>();
  InitAiEntity(PlaneAction->AiID);
}
void AIControl::InitAiEntity(int aiID) {
  ClearEntity();
  iEntity = nullptr;
  if (aiID < kFirstStateMachine) {
    iEntity = New<AIEntity>(PlaneAction);
  } else {
    const auto pilot = New<AIPlaneEntity>(PlaneAction);
    BattleContext::AddAiPlaneEntity(pilot);
    iEntity = pilot;
  }
}
void AIControl::ClearEntity() {
  const auto pilot = iEntity.As<AIPlaneEntity>();
  if (!pilot) return;
  pilot->MajorStateMachine->ClearAllState();
  BattleContext::RemoveAiPlaneEntity(pilot);
}
/// An error in one pilot's reaction neither undoes the hit nor keeps the other pilots from hearing of it.
void AIControl::OnApplyDamage(int sufferHashCode, int attackerHashCode) {
  Guarded("AIControl.OnApplyDamage", [&] {
    if (iEntity) iEntity->OnApplyDamage(sufferHashCode, attackerHashCode);
  });
}

float AIControl::GetCurrentSpeed() const { return iEntity ? iEntity->CurrentSpeed : 0; }

void AIControl::Update() {
  if (!BattleContext::IsMasterClient() || Tarn::TimeEx::IsPaused() || BattleManager::IsGameOver()) return;
  // The pilot's own shot may start the next round, which replaces him while he still runs.
  if (const auto pilot = iEntity) pilot->ExecuteMachine();
  if (const auto entry = Get<BossAnimation>(); entry && entry->Enabled()) return;  // the clip moves the boss
  Owner().SetPosition(Owner().Position() + Owner().Forward() * (GetCurrentSpeed() * Clock::Frame()));
}

void AIControl::OnDestroy() {
  ClearEntity();
  iEntity = nullptr;
}
