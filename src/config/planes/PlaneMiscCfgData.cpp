/*
 * Loads tables of asset names, positions, turns and sizes from one config, each section into its
 * own map, and answers lookups from them. The getters share the Find helper and differ in what
 * they give for a missing entry: a default or related name, the common entry 0, or a constant.
 * LoadConfig has to run first, since on empty maps only the last fallbacks are left. Results are
 * returned by value, so callers hold nothing that points into the maps.
 */
#include "config/planes/PlaneMiscCfgData.h"

#include "config/CfgRows.h"

void PlaneMiscCfgData::LoadConfig() {
  const CfgRows file("planeMiscCfg");
  // Leaving here keeps the maps as they were, so after a failed first load the getters answer with
  // their fallbacks.
  if (!file) return;
  file.Section("planePrefab").Fill(_planePrefab);
  file.Section("planeMaterial").Fill(_planeMaterial);
  file.Section("planeTexture").Fill(_planeTexture);
  file.Section("planeShadow").Fill(_planeShadow);
  file.Section("weaponName").Fill(_weaponName);
  // This section is nested, so it is filled by hand. The outer key is the plane's prefab name, not
  // its id, and the inner one the missile's name. A pair that comes again replaces the earlier
  // model.
  file.Section("missilePrefab").Each<std::string>([&](const std::string& plane, const Value& missiles) {
    for (const auto& [missile, model] : missiles.Entries()) _missilePrefab[plane][missile.Text] = model.Text();
  });
  file.Section("planeShadowDisplayScale").Fill(_planeShadowDisplayScale);
  file.Section("airportPlaneScale").Fill(_airportPlaneScale);
  file.Section("hangarPlaneScale").Fill(_hangarPlaneScale);
  file.Section("planeDisplayPosition").Fill(_planeDisplayPosition);
  file.Section("planeDisplayRotation").Fill(_planeDisplayRotation);
  file.Section("planeShadowDisplayPosition").Fill(_planeShadowDisplayPosition);
  file.Section("planeEngineFlamePosition").Fill(_planeEngineFlamePosition);
  file.Section("planeEngineFlameScale").Fill(_planeEngineFlameScale);
  file.Section("planeShadowPositionDic_Hangar").Fill(_planeShadowPositionHangar);
  file.Section("planeShadowScaleDic_Hangar").Fill(_planeShadowScaleHangar);
  file.Section("planeShadowPositionDic_Airport").Fill(_planeShadowPositionAirport);
  file.Section("planeShadowScaleDic_Airport").Fill(_planeShadowScaleAirport);
  file.Section("planeDisplayPositionDic_Airport").Fill(_planeDisplayPositionAirport);
}

// ---------------------------------------------------------------- assets

template <class K, class V>
static const V* Find(const std::map<K, V>& map, const K& key) {
  // Null stands for a missing key, which keeps it apart from an entry that is empty or 0. The
  // pointer leads into the map and must not outlive the entry.
  const auto entry = map.find(key);
  return entry == map.end() ? nullptr : &entry->second;
}
static std::string NameOr(const std::map<int, std::string>& names, int id, const std::string& otherwise) {
  const std::string* name = Find(names, id);
  return name ? *name : otherwise;
}

// A plane without a shadow of its own uses its prefab name, and only when that is missing too does
// "A10" come out.
std::string PlaneMiscCfgData::GetPlaneShadowTexture(int planeId) const {
  return NameOr(_planeShadow, planeId, GetPlanePrefabName(planeId));
}
std::string PlaneMiscCfgData::GetPlanePrefabName(int planeId) const { return NameOr(_planePrefab, planeId, "A10"); }
std::string PlaneMiscCfgData::GetPlaneTextureName(int coatId) const { return NameOr(_planeTexture, coatId, "A10"); }
std::string PlaneMiscCfgData::GetPlaneMaterialName(int coatId) const { return NameOr(_planeMaterial, coatId, "A10"); }
// Both steps may fail: a plane without a table and a missile missing from the plane's table each
// give missileName back unchanged.
std::string PlaneMiscCfgData::GetMissilePrefabNameWithPlanePrefabName(const std::string& planePrefabName,
                                                                      const std::string& missileName) const {
  const auto* missiles = Find(_missilePrefab, planePrefabName);
  const std::string* model = missiles ? Find(*missiles, missileName) : nullptr;
  return model ? *model : missileName;
}
// A planeId without a prefab counts as "A10" here, so it gets the missiles listed for that name.
std::string PlaneMiscCfgData::GetMissilePrefabPathWithPlaneName(int planeId, const std::string& missileName) const {
  return GetMissilePrefabNameWithPlanePrefabName(GetPlanePrefabName(planeId), missileName);
}
// Has no default name, so the caller must handle the empty result.
std::optional<std::string> PlaneMiscCfgData::GetWeaponId2Name(int weaponId) const {
  const std::string* name = Find(_weaponName, weaponId);
  return name ? std::optional(*name) : std::nullopt;
}

// ---------------------------------------------------------------- places, turns and sizes

template <class V>
static V OwnOrCommon(const std::map<int, V>& map, int planeId, V otherwise) {
  // With entries 0 -> 2 and 7 -> 3, plane 7 gets 3 and plane 8 gets 2. Only when entry 0 is
  // missing as well does `otherwise` count.
  const V* value = Find(map, planeId);
  if (!value) value = Find(map, 0);
  return value ? *value : otherwise;
}
// The last resort is (1, 1, 1), for positions and rotations as well as for scales.
static glm::vec3 Vector(const std::map<int, glm::vec3>& map, int planeId) {
  return OwnOrCommon(map, planeId, glm::vec3(1));
}
// Unlike the vectors, a plain scale ends at 0 when neither the plane nor entry 0 has one.
static float Scale(const std::map<int, float>& map, int planeId) { return OwnOrCommon(map, planeId, 0.f); }

glm::vec3 PlaneMiscCfgData::GetPlaneDisplayPosition(int planeId) const {
  return Vector(_planeDisplayPosition, planeId);
}
glm::vec3 PlaneMiscCfgData::GetPlaneDisplayRotation(int planeId) const {
  return Vector(_planeDisplayRotation, planeId);
}
// Here entry 0 is a base and not a substitute: a common (0, -1, 0) and an own (2, 0, 0) give (2,
// -1, 0). A missing part adds nothing.
glm::vec3 PlaneMiscCfgData::GetPlaneShadowDisplayPosition(int planeId) const {
  const glm::vec3* common = Find(_planeShadowDisplayPosition, 0);
  const glm::vec3* own = Find(_planeShadowDisplayPosition, planeId);
  return (common ? *common : glm::vec3(0)) + (own ? *own : glm::vec3(0));
}
// Entry 0 is not looked up here: a plane without its own row gets 1. The one number is used for
// all three axes.
glm::vec3 PlaneMiscCfgData::GetPlaneShadowDisplayScale(int planeId) const {
  const float* scale = Find(_planeShadowDisplayScale, planeId);
  return glm::vec3(scale ? *scale : 1);
}
glm::vec3 PlaneMiscCfgData::GetPlaneEngineFlamePosition(int planeId) const {
  return Vector(_planeEngineFlamePosition, planeId);
}
glm::vec3 PlaneMiscCfgData::GetPlaneEngineFlameScale(int planeId) const {
  return Vector(_planeEngineFlameScale, planeId);
}
float PlaneMiscCfgData::GetHangarPlaneScale(int planeId) const { return Scale(_hangarPlaneScale, planeId); }
float PlaneMiscCfgData::GetAirportPlaneScale(int planeId) const { return Scale(_airportPlaneScale, planeId); }
glm::vec3 PlaneMiscCfgData::GetPlaneShadowPosition_Hangar(int planeId) const {
  return Vector(_planeShadowPositionHangar, planeId);
}
float PlaneMiscCfgData::GetPlaneShadowScale_Hangar(int planeId) const {
  return Scale(_planeShadowScaleHangar, planeId);
}
glm::vec3 PlaneMiscCfgData::GetPlaneShadowPosition_Airport(int planeId) const {
  return Vector(_planeShadowPositionAirport, planeId);
}
float PlaneMiscCfgData::GetPlaneShadowScale_Airport(int planeId) const {
  return Scale(_planeShadowScaleAirport, planeId);
}
glm::vec3 PlaneMiscCfgData::GetPlaneDisplayPosition_Airport(int planeId) const {
  return Vector(_planeDisplayPositionAirport, planeId);
}
