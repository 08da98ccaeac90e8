#include "battle/presentation/effects/plane/AppearanceControl.h"

#include <map>
#include <span>

#include "battle/presentation/effects/plane/IEngineFlame.h"
#include "battle/presentation/effects/plane/SonicBoom.h"
#include "battle/presentation/effects/plane/TrailRender.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "core/content/Loader.h"
#include "engine/type/Log.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"

namespace {

constexpr const char* EnginePlaces[] = {"EL", "ER", "EL2", "ER2", "EM", "EM2", "ELS", "ERS", "ELX", "ERX"};
constexpr size_t PlacesInMenu = 8;

// The planes whose effects are their own.
const std::map<int, std::string> SpecialWingAirflowDic = {
    {101, "WingAirflow_J7"},    {118, "WingAirflow_J7"},  {214, "WingAirflow_B2A"},
    {304, "WingAirflow_F16XL"}, {309, "WingAirflow_X31"}, {417, "WingAirflow_H20"},
};
const std::map<int, std::string> SpecialEngineDic = {
    {213, "Attack_F117"}, {214, "Attack_B2A"},  {301, "Attack_F22"},  {310, "Agility_SR71"},
    {401, "Attack_YF23"}, {409, "Agility_F22"}, {411, "Attack_SR72"}, {412, "Attack_FY37"},
    {413, "Attack_F22"},  {416, "Agility_F22"}, {417, "Attack_H20"},
};

std::string EngineFlameOf(int planeId) {
  const auto special = SpecialEngineDic.find(planeId);
  if (special != SpecialEngineDic.end()) return "EngineFlameV5_" + special->second;
  const auto parameter = CfgDataCollection::Get<PlaneParameterCfgData>()->GetPlaneParameter(planeId);
  return "EngineFlameV5_" + (parameter ? EnumName(parameter->Nature) : "Agility");
}

/// None, and an entry in the log, when the content lacks it.
Ref<SceneObject> Hang(const std::string& effect, const Ref<SceneObject>& place) {
  const auto source = Loader::GameEctPrefabLoader(effect);
  if (!source) {
    Log::Error("The effect " + effect + " has no template.");
    return nullptr;
  }
  const auto object = Instantiate(source, place);
  object->SetLocalPosition({0, 0, 0});
  object->SetLocalRotation({1, 0, 0, 0});
  return object;
}

}  // namespace

// ---------------------------------------------------------------- flames

Ref<SceneObject> AppearanceControl::EquipEngine(int planeId, const Ref<SceneObject>& modelTrans,
                                                const std::string& engineFlag) {
  const auto place = modelTrans->Find(engineFlag);
  const auto flame = place ? Hang(EngineFlameOf(planeId), place) : nullptr;
  if (!flame) return nullptr;
  const auto looks = CfgDataCollection::Get<PlaneMiscCfgData>();
  flame->SetLocalPosition(looks->GetPlaneEngineFlamePosition(planeId));
  flame->SetLocalScale({1, 1, 1});
  place->SetLocalScale(place->LocalScale() * looks->GetPlaneEngineFlameScale(planeId));
  return flame;
}

std::vector<Ref<SceneObject>> AppearanceControl::EquipEngineInBattlefield(int planeId,
                                                                          const Ref<SceneObject>& modelTrans) {
  std::vector<Ref<SceneObject>> flames;
  for (const char* place : EnginePlaces) {
    if (const auto flame = EquipEngine(planeId, modelTrans, place)) flames.push_back(flame);
  }
  return flames;
}

void AppearanceControl::EquipEngineInMenu(int planeId, const Ref<SceneObject>& modelTrans) {
  const bool isOwned = ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId);
  for (const char* place : std::span(EnginePlaces).first(PlacesInMenu)) {
    const auto flame = EquipEngine(planeId, modelTrans, place);
    if (!flame) continue;
    flame->SetLocalScale(IdleFlame);
    flame->SetActive(isOwned);
  }
}
void AppearanceControl::ActiveEngineInMenu(const Ref<SceneObject>& modelTrans, bool active) {
  for (const auto& flame : modelTrans->GetAllInChildren<IEngineFlame>(true)) flame->Owner().SetActive(active);
}

// ---------------------------------------------------------------- air

std::vector<Ref<TrailRender>> AppearanceControl::EquipTrail(const Ref<SceneObject>& modelTrans, bool isPlayer) {
  std::vector<Ref<TrailRender>> trails;
  for (const char* place : {"TL", "TR"}) {
    if (const auto trail = EquipTrail(modelTrans, place, isPlayer)) trails.push_back(trail);
  }
  return trails;
}
Ref<TrailRender> AppearanceControl::EquipTrail(const Ref<SceneObject>& modelTrans, const std::string& trailFlag,
                                               bool isPlayer) {
  const auto place = modelTrans->Find(trailFlag);
  const auto object = place ? Hang("Trail", place) : nullptr;
  const auto trail = object ? object->Get<TrailRender>() : nullptr;
  if (trail) trail->Init(isPlayer);
  return trail;
}

void AppearanceControl::EquipWingAirflow(int planeId, const Ref<SceneObject>& modelTrans) {
  const auto special = SpecialWingAirflowDic.find(planeId);
  const std::string& effect = special == SpecialWingAirflowDic.end() ? "WingAirflow" : special->second;
  for (const char* name : {"WAL", "WAR"}) {
    const auto place = modelTrans->Find(name);
    const auto airflow = place ? Hang(effect, place) : nullptr;
    if (airflow) airflow->SetLocalScale(airflow->LocalScale() * place->LocalScale());
  }
}
Ref<SceneObject> AppearanceControl::EquipAirFlow(const Ref<SceneObject>& parentTrans) {
  return Hang("AirFlow", parentTrans);
}
Ref<SonicBoom> AppearanceControl::EquipSonicBoombEffect(const Ref<SceneObject>& parentTrans) {
  const auto object = Hang("SonicBoom", parentTrans);
  return object ? object->Get<SonicBoom>() : nullptr;
}
