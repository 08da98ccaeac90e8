#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"

namespace Tarn {

Ref<::PlayerPlaneAction> PlayerPlaneHierarchyKeeper::PlayerPlaneAction() const {
  return NotBuilt("PlayerPlaneHierarchyKeeper.PlayerPlaneAction");
}
void PlayerPlaneHierarchyKeeper::SetUp(int, int, int, int, const Ref<PlayerPlanePrefabHierarchyKeeper>&) {
  NotBuilt("PlayerPlaneHierarchyKeeper.SetUp");
}
void PlayerPlaneHierarchyKeeper::Validate() {}
void PlayerPlaneHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) {
  NotBuilt("PlayerPlaneHierarchyKeeper.BuildUnit");
}
void PlayerPlaneHierarchyKeeper::ResetUnit() { NotBuilt("PlayerPlaneHierarchyKeeper.ResetUnit"); }
void PlayerPlaneHierarchyKeeper::DestroyUnit() { NotBuilt("PlayerPlaneHierarchyKeeper.DestroyUnit"); }
void PlayerPlaneHierarchyKeeper::Update() {}
void PlayerPlaneHierarchyKeeper::ResetPosition() { NotBuilt("PlayerPlaneHierarchyKeeper.ResetPosition"); }
void PlayerPlaneHierarchyKeeper::ResetFighter() { NotBuilt("PlayerPlaneHierarchyKeeper.ResetFighter"); }
void PlayerPlaneHierarchyKeeper::PlayFlyAudio() { NotBuilt("PlayerPlaneHierarchyKeeper.PlayFlyAudio"); }
void PlayerPlaneHierarchyKeeper::LoadModel(const DictionaryRef&) { NotBuilt("PlayerPlaneHierarchyKeeper.LoadModel"); }

}  // namespace Tarn
