#include "hangar/Han.h"

#include "app/content/Loader.h"
#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/events/Messenger.h"
#include "engine/object/Maths.h"
#include "engine/render/Renderer.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/lobby/MainPage.h"

void Han::Construct() {}
void Han::Release() {}

void Han::Start() {
  for (const auto& place : Parked->Children()) {
    const int planeId = std::stoi(place->Name);
    const auto plane = CreatePlane(planeId, place);
    for (const auto& renderer : plane->GetAllInChildren<Renderer>()) {
      renderer->Values.Set("_TintColor", ParkedTint);
      // Neither glints nor shadows reach into the dark: looking for them costs time only.
      for (const auto* keyword : {"_SMOOTH", "_SHADOW"}) renderer->Values.Keyword(keyword, false);
    }
    ShowShadow(place->GetInChildren<Renderer>(), planeId);
  }
  if (CurrentPlaneId == 0) FocusPlane(ProfileMgr::PlaneProfile()->CurrentPlane, 0);
}

void Han::FocusPlane(int planeId, int coatId) {
  if (const auto shown = _planes.find(CurrentPlaneId); shown != _planes.end()) shown->second->SetActive(false);
  Ref<SceneObject>& plane = _planes[planeId];
  if (!plane) plane = CreatePlane(planeId, Stand);
  plane->SetActive(true);
  if (!coatId) coatId = ProfileMgr::CoatProfile()->GetActiveCoat(planeId);
  plane->Get<PlanePrefabHierarchyKeeper>()->SetUp(planeId, coatId, true, true, false, true);
  const bool isOther = std::exchange(CurrentPlaneId, planeId) != planeId;

  Stand->SetLocalEuler(CfgDataCollection::GetPlaneMiscCfgData()->GetPlaneDisplayRotation(planeId));
  ShowShadow(Shadow, planeId);

  const auto planes = ProfileMgr::PlaneProfile();
  if (planes->ContainsPlane(planeId)) planes->SetCurrentPlane(planeId);
  if (isOther) Messenger::Broadcast("ChangePlane", planeId);
}

void Han::UpdateShowPlane(const std::vector<int>&) { NotBuilt("Han.UpdateShowPlane"); }

void Han::NotifyNewPlaneParticleReady(int planeId, bool isDuplicate) {
  ProfileMgr::PlaneProfile()->LastGotPlane = planeId;
  TarnGUI::MainPage::RecordNewPlane(planeId, isDuplicate);
}
void Han::NewPlaneParticleBeReady(bool) { NotBuilt("Han.NewPlaneParticleBeReady"); }
void Han::PlayNewPlaneParticle() { NotBuilt("Han.PlayNewPlaneParticle"); }

Ref<SceneObject> Han::CreatePlane(int planeId, const Ref<SceneObject>& place) {
  const auto table = CfgDataCollection::GetPlaneMiscCfgData();
  const std::string name = table->GetPlanePrefabName(planeId);
  auto source = Loader::PlayerPlanePrefabLoader(name);
  if (!source) {
    constexpr int kStandIn = 101;
    Log::Error(name + "Not Exist");
    source = Loader::PlayerPlanePrefabLoader(table->GetPlanePrefabName(kStandIn));
  }
  auto plane = Instantiate(source, place);
  plane->SetLocalPosition(table->GetPlaneDisplayPosition(planeId));
  plane->SetLocalScale(source->LocalScale() * table->GetHangarPlaneScale(planeId));
  return plane;
}

void Han::ShowShadow(const Ref<Renderer>& shadow, int planeId) {
  constexpr float kMetres = 16;  // of the ground, in a plane's shadow picture
  static const auto ground = Mesh::Quad(kMetres, kMetres);
  const auto table = CfgDataCollection::GetPlaneMiscCfgData();
  shadow->Mesh = ground;
  shadow->Owner().SetLocalPosition(table->GetPlaneShadowPosition_Hangar(planeId));
  shadow->Owner().SetLocalScale(glm::vec3(table->GetPlaneShadowScale_Hangar(planeId)));
  shadow->Values.Set("_MainTex", Loader::TextureLoader("shadow/sprites:" + table->GetPlaneShadowTexture(planeId)));
}
