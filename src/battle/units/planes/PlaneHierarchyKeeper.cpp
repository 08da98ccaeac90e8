#include "battle/units/planes/PlaneHierarchyKeeper.h"

namespace Tarn {

Ref<SceneObject> PlaneHierarchyKeeper::LeftMissile(int) const { return NotBuilt("PlaneHierarchyKeeper.LeftMissile"); }
Ref<SceneObject> PlaneHierarchyKeeper::RightMissile(int) const { return NotBuilt("PlaneHierarchyKeeper.RightMissile"); }
Ref<SceneObject> PlaneHierarchyKeeper::TL() const { return NotBuilt("PlaneHierarchyKeeper.TL"); }
Ref<SceneObject> PlaneHierarchyKeeper::TR() const { return NotBuilt("PlaneHierarchyKeeper.TR"); }
Ref<SceneObject> PlaneHierarchyKeeper::SP() const { return NotBuilt("PlaneHierarchyKeeper.SP"); }
Ref<SceneObject> PlaneHierarchyKeeper::Flag() const { return NotBuilt("PlaneHierarchyKeeper.Flag"); }
Ref<SceneObject> PlaneHierarchyKeeper::CannonGun() const { return NotBuilt("PlaneHierarchyKeeper.CannonGun"); }
Ref<SceneObject> PlaneHierarchyKeeper::CannonGun2() const { return NotBuilt("PlaneHierarchyKeeper.CannonGun2"); }
void PlaneHierarchyKeeper::Validate() {}
void PlaneHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) { NotBuilt("PlaneHierarchyKeeper.BuildUnit"); }
void PlaneHierarchyKeeper::DestroyUnit() { NotBuilt("PlaneHierarchyKeeper.DestroyUnit"); }
void PlaneHierarchyKeeper::ResetUnit() { NotBuilt("PlaneHierarchyKeeper.ResetUnit"); }
void PlaneHierarchyKeeper::PlayFlySound() { NotBuilt("PlaneHierarchyKeeper.PlayFlySound"); }
void PlaneHierarchyKeeper::StopFlySound() { NotBuilt("PlaneHierarchyKeeper.StopFlySound"); }
void PlaneHierarchyKeeper::SetMissileModeVisible(bool, int, bool) {
  NotBuilt("PlaneHierarchyKeeper.SetMissileModeVisible");
}
void PlaneHierarchyKeeper::SwithGunFire(bool) { NotBuilt("PlaneHierarchyKeeper.SwithGunFire"); }
void PlaneHierarchyKeeper::AssemblyGunFire(int, int) { NotBuilt("PlaneHierarchyKeeper.AssemblyGunFire"); }
void PlaneHierarchyKeeper::AssemblyMissile(int, int, bool) { NotBuilt("PlaneHierarchyKeeper.AssemblyMissile"); }
void PlaneHierarchyKeeper::AssemblyMissileGr(int, int, bool) { NotBuilt("PlaneHierarchyKeeper.AssemblyMissileGr"); }
Ref<SceneObject> PlaneHierarchyKeeper::CreatMissileMode(const std::string&, const Ref<SceneObject>&) {
  return NotBuilt("PlaneHierarchyKeeper.CreatMissileMode");
}
void PlaneHierarchyKeeper::DetachMissile() { NotBuilt("PlaneHierarchyKeeper.DetachMissile"); }
void PlaneHierarchyKeeper::ShowWheel(bool) { NotBuilt("PlaneHierarchyKeeper.ShowWheel"); }
void PlaneHierarchyKeeper::ClearPlaneEngineFlame() { NotBuilt("PlaneHierarchyKeeper.ClearPlaneEngineFlame"); }
void PlaneHierarchyKeeper::DisplayEngineFlame(bool, int, bool) { NotBuilt("PlaneHierarchyKeeper.DisplayEngineFlame"); }
void PlaneHierarchyKeeper::DisplayCurrentPlaneEngineFlame(bool) {
  NotBuilt("PlaneHierarchyKeeper.DisplayCurrentPlaneEngineFlame");
}
void PlaneHierarchyKeeper::HangMissiles(int, int, bool) { NotBuilt("PlaneHierarchyKeeper.HangMissiles"); }
Ref<SceneObject> PlaneHierarchyKeeper::HangGunFire(const Ref<SceneObject>&, const Ref<SceneObject>&, int) {
  return NotBuilt("PlaneHierarchyKeeper.HangGunFire");
}

}  // namespace Tarn
