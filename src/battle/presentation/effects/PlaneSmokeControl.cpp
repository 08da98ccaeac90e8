#include "battle/presentation/effects/PlaneSmokeControl.h"

void PlaneSmokeControl::Update() {
  if (Target) Owner().SetPosition(Target->PointToWorld(Offset));
}
