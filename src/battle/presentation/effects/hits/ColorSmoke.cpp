#include "battle/presentation/effects/hits/ColorSmoke.h"

#include "battle/presentation/effects/plane/AppearanceData.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneActionBase.h"
#include "core/content/Loader.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/render/effects/ParticleSystem.h"

using ObjectPooling::GenericPoolManager;

bool ColorSmoke::IsActive() const { return time2Exit > 0; }
bool ColorSmoke::IsPause() const { return isPause; }
float ColorSmoke::Remain() const { return time2Exit; }

Color ColorSmoke::GetColor(int id) {
  const auto look = Loader::SettingsOrDefaults<AppearanceData>("AppearanceData");
  const auto& colors = look->ColorSmokeColor;
  const auto found = colors.contains(id) ? colors.find(id) : colors.find(0);
  return found == colors.end() ? Color{1, 1, 1, 1} : found->second;
}

void ColorSmoke::StartEffect(const Ref<UnitManager>& unitManager, const Ref<SceneObject>& flowTrans, int id,
                             float effectSustain) {
  Id = id;
  this->flowTrans = flowTrans;
  this->unitManager = unitManager;
  DoFlow();
  for (const auto& system : psArr) {
    system->Clear();
    system->Play();
    system->StartColor = GetColor(id);
  }
  time2Exit = effectSustain;
  isPause = false;
  CancelCalls(&ColorSmoke::DestroyPooled);
}
void ColorSmoke::ResetEffectSustain(float effectSustain) { time2Exit = effectSustain; }

void ColorSmoke::PauseEffect(bool pause) {
  if (!IsActive()) return;
  isPause = pause;
  for (const auto& system : psArr) pause ? system->Stop() : system->Play();
}

void ColorSmoke::StopEffect() {
  time2Exit = -1;
  for (const auto& system : psArr) system->Stop();
  CallLater(&ColorSmoke::DestroyPooled, psArr.empty() ? 0 : psArr.front()->StartLifetime);
  const auto plane = unitManager ? unitManager->Action.As<PlaneActionBase>() : nullptr;
  if (plane) plane->ClearColorSmoke(Id);
}
void ColorSmoke::DestroyPooled() {
  GenericPoolManager<ColorSmoke>::Inst()->DestroyPooled(this);
  isPause = false;
}

void ColorSmoke::LateUpdate() {
  if (IsActive() && (!unitManager || !unitManager->IsAlive())) return StopEffect();
  if (isPause || !IsActive()) return;
  time2Exit -= Clock::Frame();
  time2Exit > 0 ? DoFlow() : StopEffect();
}
void ColorSmoke::DoFlow() {
  if (flowTrans) Owner().SetPosition(flowTrans->Position());
}
