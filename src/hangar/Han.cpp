#include "hangar/Han.h"

#include "app/content/Loader.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "engine/object/Maths.h"
#include "engine/render/Renderer.h"

void Han::Construct() {
  constexpr float kMetres = 16;  // of the ground, in a plane's shadow picture
  Shadow->Mesh = Mesh::Quad(kMetres, kMetres);
}
void Han::Release() {}

void Han::Start() {
  if (CurrentPlaneId == 0) FocusPlane(CfgDataCollection::GetPlaneEtcInfoCfgData()->GetBasicPlane(), 0);
}

void Han::FocusPlane(int planeId, int coatId) {
  if (const auto shown = _planes.find(CurrentPlaneId); shown != _planes.end()) shown->second->SetActive(false);
  Ref<SceneObject>& plane = _planes[planeId];
  if (!plane) plane = CreatePlane(planeId);
  plane->SetActive(true);
  Paint(plane, coatId ? coatId : planeId * 100);
  CurrentPlaneId = planeId;

  const auto table = CfgDataCollection::GetPlaneMiscCfgData();
  Stand->SetLocalEuler(table->GetPlaneDisplayRotation(planeId));
  Shadow->Owner().SetLocalPosition(table->GetPlaneShadowPosition_Hangar(planeId));
  Shadow->Owner().SetLocalScale(glm::vec3(table->GetPlaneShadowScale_Hangar(planeId)));
  Shadow->Values.Set("_MainTex", Loader::TextureLoader("shadow/sprites:" + table->GetPlaneShadowTexture(planeId)));
}

void Han::NotifyNewPlaneParticleReady(int, bool) { NotBuilt("Han.NotifyNewPlaneParticleReady"); }

Ref<SceneObject> Han::CreatePlane(int planeId) {
  const auto table = CfgDataCollection::GetPlaneMiscCfgData();
  const std::string name = table->GetPlanePrefabName(planeId);
  auto source = Loader::PlayerPlanePrefabLoader(name);
  if (!source) {
    constexpr int kStandIn = 101;
    Log::Error(name + "Not Exist");
    source = Loader::PlayerPlanePrefabLoader(table->GetPlanePrefabName(kStandIn));
  }
  auto plane = Instantiate(source, Stand);
  plane->SetLocalPosition(table->GetPlaneDisplayPosition(planeId));
  plane->SetLocalScale(source->LocalScale() * table->GetHangarPlaneScale(planeId));
  return plane;
}

void Han::Paint(const Ref<SceneObject>& plane, int coatId) {
  const std::string name = CfgDataCollection::GetPlaneMiscCfgData()->GetPlaneMaterialName(coatId);
  const auto paint = Loader::PlaneMaterialLoader(name, true),
             glass = Loader::GlassMaterialLoader(name + "_Glass", true);
  if (!paint || !glass) return Log::Error("The coat \"" + name + "\" has no paint.");
  for (const auto& renderer : plane->GetAllInChildren<Renderer>(true)) {
    const std::string& now = renderer->Material->Name;
    if (now != "Parts") renderer->Material = now.ends_with("_Glass") ? glass : paint;
  }
}
