#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "battle/units/UnitHierarchyKeeper.h"

class AudioSource;
class PlanePrefabHierarchyKeeper;

namespace Tarn {

/// The keeper of every plane: missiles below the wings, muzzle flashes, engine flames, wheels and the engine's sound.
class PlaneHierarchyKeeper : public UnitHierarchyKeeper {
 public:
  // The weapons and the plane for which the hanging parts were last chosen.
  int CannonId = 0, MissileAirId = 0, MissileGrId = 0, PlaneId = 0;
  // First the missile against planes, then the one against the ground.
  std::array<Ref<SceneObject>, 2> LeftMissileModes, RightMissileModes;
  Ref<::PlanePrefabHierarchyKeeper> PrefabHierarchyKeeper;
  Ref<AudioSource> FlyAudioSource;
  Ref<SceneObject> GunFire, GunFire2;
  Ref<SceneObject> Wheel;
  bool isCurrenPlayerPlane = false;  // the player flies or watches it

  // ---- the model's places; none without a model
  Ref<SceneObject> LeftMissile(int index) const;
  Ref<SceneObject> RightMissile(int index) const;
  Ref<SceneObject> TL() const;
  Ref<SceneObject> TR() const;
  Ref<SceneObject> SP() const;
  Ref<SceneObject> Flag() const;
  Ref<SceneObject> CannonGun() const;
  Ref<SceneObject> CannonGun2() const;

  void Validate() override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  void ResetUnit() override;

  void PlayFlySound();
  void StopFlySound();

  // ---- weapons
  void SetMissileModeVisible(bool visible, int index, bool isLeft);
  void SwithGunFire(bool enable);
  void AssemblyGunFire(int cannonId, int planeId);
  void AssemblyMissile(int missileId, int planeId, bool isAI);
  void AssemblyMissileGr(int missileGrId, int planeId, bool isAI);
  static Ref<SceneObject> CreatMissileMode(const std::string& missileName, const Ref<SceneObject>& prefab);
  /// Takes the missiles off the model, since they outlive it.
  void DetachMissile();

  void ShowWheel(bool shown);

  // ---- flames
  void ClearPlaneEngineFlame();
  void DisplayEngineFlame(bool display, int planeId, bool isCurrenPlayerPlane);
  void DisplayCurrentPlaneEngineFlame(bool display);

 private:
  void HangMissiles(int index, int weaponId, bool isAI);
  /// Lets go of a captured flag, which outlives its carrier.
  void ReleaseFlag();

  std::optional<std::vector<Ref<SceneObject>>> _engineFlames;  // none until they are shown
};

}  // namespace Tarn
