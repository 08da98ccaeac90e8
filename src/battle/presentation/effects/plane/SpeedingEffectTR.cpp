#include "battle/presentation/effects/plane/SpeedingEffectTR.h"

#include "battle/presentation/effects/plane/SonicBoom.h"
#include "battle/presentation/effects/plane/SpeedLineManager.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "engine/object/Clock.h"

void SpeedingEffectTR::Init(FlyController& controller) {
  flyController = &controller;
  keeper = controller.Get<Tarn::PlayerPlaneHierarchyKeeper>();
  speedLineManager = controller.Owner().GetInChildren<SpeedLineManager>(true);
}

void SpeedingEffectTR::StartSpeedUpEffect() {
  if (flyController->isAerobatic) return StopSpeedUpEffect();
  if (speedLineManager && !speedLineManager->IsActive) speedLineManager->BeginSpeedLine();
}
void SpeedingEffectTR::StopSpeedUpEffect() {
  if (speedLineManager && speedLineManager->IsActive) speedLineManager->StopSpeedLine();
}

void SpeedingEffectTR::UpdateSpeed(PowerState powerState, float speed) {
  constexpr float kSound = 180, kPause = 5;  // seconds between two booms
  const bool breaksThrough = std::exchange(lastSpeed, speed) < kSound && speed >= kSound;
  if (!breaksThrough || powerState != PowerState::SpeedUp || !keeper) return;
  const auto &main = keeper->SonicBoom1, &second = keeper->SonicBoom2;
  if (!main || main->IsDisplaying || Clock::Game() - lastDisplaySonicBoomEffectTime <= kPause) return;
  lastDisplaySonicBoomEffectTime = Clock::Game();
  main->MakeEffect();
  if (second) second->MakeEffect();
}
