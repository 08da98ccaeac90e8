#include "battle/presentation/effects/small/FingerTipGlowCreator.h"

void FingerTipGlowCreator::Start() {
  if (!Glow) return;
  const auto glow = Instantiate(Glow, Ref<SceneObject>(&Owner()));
  glow->SetSiblingIndex(0);
  glow->SetLocalScale({1, 1, 1});
  glow->SetLocalPosition({0, 0, 0});
}
