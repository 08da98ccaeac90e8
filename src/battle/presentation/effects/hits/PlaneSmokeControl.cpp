#include "battle/presentation/effects/hits/PlaneSmokeControl.h"

void PlaneSmokeControl::Update() {
  if (Target) Owner().SetPosition(Target->PointToWorld(Offset));
}
