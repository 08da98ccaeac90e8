#include "battle/presentation/effects/small/PlaneSpin.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "ui/pages/PageMgr.h"

void PlaneSpin::Update() {
  if (canSpin) ApplyDelta(Clock::Frame());
}
void PlaneSpin::ApplyDelta(float delta) {
  Owner().SetRotation(Owner().Rotation() * Euler(rotationsPerSecond * delta * 360.f));
}

void PlaneSpin::OnPress(bool isPressed) {
  CancelCalls(&PlaneSpin::Spin);
  if (isPressed) {
    canSpin = false;
  } else {
    CallLater(&PlaneSpin::Spin, delayTime);
  }
}
void PlaneSpin::Spin() { canSpin = true; }
void PlaneSpin::SetPlaneSpin() { delayTime *= 2; }

void PlaneSpin::OnDoubleClick() {
  if (const auto camera = PageMgr::UICam.Get()) camera->SetEnabled(!camera->Enabled());
}
