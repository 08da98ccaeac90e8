/*
 * Shows a battery and passes on how it is aimed. Build makes the bridge; the sending side writes
 * two angles from it, the receiving side checks and buffers them, and the bridge is then turned
 * either between two buffered states or towards the latest one.
 */
#include "net/realtime/sync/BatteryAgent.h"

#include "battle/units/GameObjectCreator.h"
#include "battle/units/batteries/CannonBatteryHierarchyKeeper.h"
#include "battle/units/batteries/MissileBatteryHierarchyKeeper.h"
#include "battle/units/bridges/BatteryBridge.h"
#include "core/math/VectorUtils.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "net/realtime/group/RealtimeParams.h"

Ref<UnitBridge> BatteryAgent::Build() {
  const Ref<Tarn::UnitHierarchyKeeper> keeper =
      UnitType == Tarn::UnitType::CannonBattery
          ? Ref<Tarn::UnitHierarchyKeeper>(GameObjectCreator::CreateNpcCannonBattery(UnitData))
          : Ref<Tarn::UnitHierarchyKeeper>(GameObjectCreator::CreateNpcMissileBattery(UnitData));
  // No keeper, no bridge: both bridge members stay as they were.
  if (!keeper) return nullptr;
  OffensiveUnitBridge = BatteryBridge = New<::BatteryBridge>(this, keeper);
  return BatteryBridge;
}

void BatteryAgent::StreamSend(StateStream& stream) {
  // StreamGet reads in this order, barrel before muzzle, so change both together.
  stream.Send(BatteryBridge->BarrelAngle());
  stream.Send(BatteryBridge->MuzzleAngle());
}
bool BatteryAgent::StreamGet(StateStream& stream, const State& state) {
  const glm::vec3 barrel = stream.NextVector(), muzzle = stream.NextVector();
  // Both vectors have been taken from the stream by now, so a refused state leaves nothing of
  // itself behind.
  if (!VectorUtils::IsValid(barrel) || !VectorUtils::IsValid(muzzle)) return false;
  constexpr int kNoPing = 0;  // batteries turn slowly
  BufferedState.Add({{state.SentAt, kNoPing}, Euler(barrel), Euler(muzzle)}, _timestampCount);
  return true;
}
SyncAgent::State BatteryAgent::StateAt(int index) const { return BufferedState[index]; }

void BatteryAgent::Interpolation(int older, int newer, float share) {
  const BatteryState &from = BufferedState[older], &to = BufferedState[newer];
  const float t = std::clamp(share, 0.f, 1.f);
  // Turning goes by quaternions, because slerp takes the short way where angles wrap round from a
  // full turn to zero.
  BatteryBridge->SetRotation(glm::slerp(from.Barrel, to.Barrel, t), glm::slerp(from.Muzzle, to.Muzzle, t));
}
void BatteryAgent::Extrapolation() {
  // A frame of 0.02 with the default modulus of 10 closes 0.2 of the remaining gap. The clamp
  // keeps a long frame from turning past the last state.
  const float t = std::clamp(Clock::Frame() * Params->ExtrapolationLerpModulus, 0.f, 1.f);
  const BatteryState& last = BufferedState[0];
  BatteryBridge->SetRotation(glm::slerp(Euler(BatteryBridge->BarrelAngle()), last.Barrel, t),
                             glm::slerp(Euler(BatteryBridge->MuzzleAngle()), last.Muzzle, t));
}
