#pragma once
#include <array>
#include <vector>

#include "engine/object/SceneObject.h"

class PlaneMaterialLoader;

/// Stands on the root of every plane's model, and knows the places where weapons and effects hang. They are direct
/// children, found by name when the template is loaded.
class PlanePrefabHierarchyKeeper : public Component {
 public:
  // First the places of missiles against planes, then those against the ground.
  std::array<Ref<SceneObject>, 2> LeftMissiles, RightMissiles;
  Ref<SceneObject> TL, TR;    // wing tips
  Ref<SceneObject> Wheel;     // the landing gear
  Ref<SceneObject> SO, SO2;   // sonic booms
  Ref<SceneObject> WAL, WAR;  // airflow over the wings
  Ref<SceneObject> SP;        // coloured smoke
  Ref<SceneObject> Flag;      // a captured one
  std::vector<Ref<SceneObject>> EngineFlames;
  Ref<::PlaneMaterialLoader> PlaneMaterialLoader;
  Ref<SceneObject> CannonGun, CannonGun2;

  /// Paints the model: with this coat, or as its maker did when that is 0.
  void SetUp(int planeId, int coatId, bool inHangar, bool highQualityTexture, bool showPolit, bool combineMesh);
  /// Hangs a pair of missiles, left first, where that weapon belongs; hides them when there is no such place.
  void SetMissile(int id, const std::vector<Ref<SceneObject>>& missiles);
  /// The material with the model's own name.
  void LoadMaterial();

  void Validate() override;
  void Awake() override;
  void OnDestroy() override;
  void OnQuit() override;

 private:
  bool BindMounts();

  bool _isInBattlefield = false;
  bool _appQuit = false;
};
