#include "hangar/ShadowManagerV5.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "engine/render/Renderer.h"
#include "hangar/StandingPlane.h"

void ShadowManagerV5::Validate() {
  if (!spriteRenderer) spriteRenderer = Get<Renderer>();
}
void ShadowManagerV5::UpdateShadow(int planeId) {
  if (!spriteRenderer || std::exchange(lastPlaneId, planeId) == planeId) return;
  const auto table = CfgDataCollection::Get<PlaneMiscCfgData>();
  StandingPlane::ShowShadow(spriteRenderer, planeId);
  Owner().SetLocalPosition(table->GetPlaneShadowPosition_Hangar(planeId));
  Owner().SetLocalScale(glm::vec3(table->GetPlaneShadowScale_Hangar(planeId)));
}
