/*
 * Finds the children of a plane's model where missiles, smoke and flames hang, and scales the
 * missile mounts to the plane. Validate fills the references that the other methods rely on, and
 * it may stop early, so those methods test mounts and material loader before use. Painting goes
 * through the material loader, while SetMissile puts a pair of missiles on the mounts. Whether a
 * battle was running at waking decides if hanging missiles are let go when the model is destroyed.
 */
#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"

#include <map>

#include "battle/flow/BattleManager.h"
#include "battle/presentation/effects/plane/PlaneMaterialLoader.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "engine/type/Log.h"

namespace {

// A model need not have all of these. Missing ones are skipped, so an index in EngineFlames
// doesn't tell which place it is.
constexpr const char* FlamePlaces[] = {"EL", "ER", "EL2", "ER2", "EM", "EM2", "ELS", "ERS"};

/// Missiles would be too large on small planes: those against planes, and those against the ground.
const std::map<std::string, std::array<float, 2>> MountScales = {
    {"F2201", {0.9f, 0.9f}},  {"H20", {0.7f, 0.7f}},  {"YF-23", {0.8f, 0.8f}}, {"J5", {1, 0.9f}},
    {"F35", {0.8f, 0.8f}},    {"SR71", {0.7f, 0.5f}}, {"F22-2", {0.9f, 0.9f}}, {"Q5", {1, 0.9f}},
    {"F35K", {0.75f, 0.75f}}, {"SR72", {0.7f, 0.5f}}, {"J20K", {0.7f, 0.7f}},  {"F22", {0.9f, 0.9f}},
    {"F22K", {0.9f, 0.9f}},   {"MIG19", {1, 0.9f}},   {"B2A", {0.5f, 0.5f}},
};

}  // namespace

void PlanePrefabHierarchyKeeper::Validate() {
  SceneObject& model = Owner();
  TL = model.Find("TL");
  TR = model.Find("TR");
  SP = model.Find("SP");
  const auto findOrMake = [&](const char* name) {
    const auto found = model.Find(name);
    // A missing place is made only when OwnScene() yields something; otherwise it stays null.
    return found || !model.OwnScene() ? found : SceneObject::Create(name, &model);
  };
  Flag = findOrMake("Flag");
  WAL = findOrMake("WAL");
  WAR = findOrMake("WAR");
  SO = findOrMake("SO");
  SO2 = model.Find("SO2");
  // Both wing tips are required. Without them the mounts, flames and material loader are not
  // looked up.
  if (!TL || !TR) return Log::Error(model.Name + " 拉烟点有问题");
  for (const auto& tip : {TL, TR}) {
    tip->SetLocalScale({1, 1, 1});
    tip->SetLocalRotation({1, 0, 0, 0});
  }
  if (!BindMounts()) return Log::Error(model.Name + " 导弹位置有问题");
  // Emptied first, so that validating twice doesn't list a flame twice.
  EngineFlames.clear();
  for (const char* name : FlamePlaces) {
    if (const auto place = model.Find(name)) EngineFlames.push_back(place);
  }
  PlaneMaterialLoader = model.GetInChildren<::PlaneMaterialLoader>(true);
}

bool PlanePrefabHierarchyKeeper::BindMounts() {
  // The model's name must match a key exactly, or both scales are 1. SR71 gives 0.7 to the mounts
  // of index 0 and 0.5 to those of index 1.
  const auto own = MountScales.find(Owner().Name);
  const std::array<float, 2> scales = own == MountScales.end() ? std::array{1.f, 1.f} : own->second;
  for (const int index : {0, 1}) {
    LeftMissiles[index] = Owner().Find("ML" + std::to_string(index));
    RightMissiles[index] = Owner().Find("MR" + std::to_string(index));
    // Only the first pair is required. ML1 or MR1 may be missing and is then skipped below.
    if (index == 0 && (!LeftMissiles[0] || !RightMissiles[0])) return false;
    for (const auto& mount : {LeftMissiles[index], RightMissiles[index]}) {
      if (!mount) continue;
      mount->SetLocalScale(glm::vec3(scales[index]));
      mount->SetLocalRotation({1, 0, 0, 0});
    }
  }
  return true;
}

void PlanePrefabHierarchyKeeper::SetUp(int planeId, int coatId, bool inHangar, bool highQualityTexture, bool showPolit,
                                       bool combineMesh) {
  if (!PlaneMaterialLoader) return;
  // Coat 0 stands for the plane's own look, whose id is the plane's times 100: plane 12 gives
  // 1200.
  const std::string name =
      CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlaneMaterialName(coatId ? coatId : planeId * 100);
  PlaneMaterialLoader->Load(name, highQualityTexture, showPolit, combineMesh);
  PlaneMaterialLoader->LoadGlass(name + "_Glass", inHangar);
}
void PlanePrefabHierarchyKeeper::LoadMaterial() {
  if (PlaneMaterialLoader) PlaneMaterialLoader->Load(Owner().Name, true, true, false);
}

void PlanePrefabHierarchyKeeper::SetMissile(int id, const std::vector<Ref<SceneObject>>& missiles) {
  const auto weapon = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(id);
  // An id without weapon data also counts as index 1.
  const int index = weapon && weapon->WType == WeaponType::Missile ? 0 : 1;
  const std::array mounts = {LeftMissiles[index], RightMissiles[index]};
  const bool hangs = mounts[0] && mounts[1];
  if (missiles.size() < mounts.size()) throw ArgumentError("A plane carries two missiles of a kind.");
  for (size_t side = 0; side < mounts.size(); side++) {
    // One missing mount hides both missiles, and they keep the parent they had.
    missiles[side]->SetActive(hangs);
    if (!hangs) continue;
    missiles[side]->SetParent(mounts[side]);
    missiles[side]->SetLocalEuler({0, 0, 0});
    missiles[side]->SetLocalPosition({0, 0, 0});
    // Cancels the model's own scale: at 2 the missile gets 0.5, so only the mount's scale still
    // shapes it. Only x is read, so the model must be scaled evenly and not by 0.
    missiles[side]->SetLocalScale(glm::vec3(1 / Owner().LocalScale().x));
  }
}

// Asked once and kept, so OnDestroy doesn't depend on the battle manager still being there.
void PlanePrefabHierarchyKeeper::Awake() { _isInBattlefield = BattleManager::Exist(); }
void PlanePrefabHierarchyKeeper::OnQuit() { _appQuit = true; }
void PlanePrefabHierarchyKeeper::OnDestroy() {
  if (_appQuit || _isInBattlefield) return;
  // What the hangar has hung there outlives the model.
  for (const auto& mount : {LeftMissiles[0], LeftMissiles[1], RightMissiles[0], RightMissiles[1]}) {
    if (!mount) continue;
    for (const auto& missile : mount->Children()) missile->SetParent(nullptr);
  }
}
