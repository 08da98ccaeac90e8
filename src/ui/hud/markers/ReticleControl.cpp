#include "ui/hud/markers/ReticleControl.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/ui/graphics/Image.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/widgets/screen/ScreenHelper.h"

static constexpr glm::vec2 kInvisable{0, -100000};

void ReticleControl::Start() {
  Owner().SetPosition({0, 0, 0});
  AimDFM->SetEnabled(false);
}

bool ReticleControl::IsShown() const {
  const auto& player = BattleContext::PlayerUnitManager;
  return player && player->IsAlive() && !BattleManager::IsMoviePlaying() && CameraManager::Exist() &&
         CameraManager::Inst()->CurrentCamera();
}

void ReticleControl::LateUpdate() {
  const auto place = Get<Box>();
  if (!IsShown()) {
    if (place->AnchoredPosition != kInvisable) place->AnchoredPosition = kInvisable;
    return;
  }
  Owner().SetLocalPosition({0, 0, 0});
  if (!_keeper) _keeper = BattleContext::PlayerUnitManager->Keeper.As<Tarn::PlayerPlaneHierarchyKeeper>();
  if (!_keeper) return;

  constexpr float kAboveNose = 22;
  const auto cameras = CameraManager::Inst();
  Place(AimReticleTrans, Pos1, 0);
  Place(AimCenter, Pos2, cameras->IsCurCam(CameraType::SecCam) ? 0 : kAboveNose);

  const float roll = _keeper->FighterRotate->LocalEuler().z + _keeper->AeroRotate->LocalEuler().z;
  AimReticleTrans->Owner().SetLocalEuler({0, 0, roll});
  AimCenter->Owner().SetLocalEuler({0, 0, roll});
  AimLevelTrans->Owner().SetEuler({0, 0, -cameras->CurrentCamera()->Owner().Euler().z});
}

void ReticleControl::Place(const Ref<Box>& part, glm::vec3 ahead, float higher) const {
  const glm::vec3 screen = CameraManager::Inst()->CurrentCamera()->WorldToScreen(_keeper->LayerX->PointToWorld(ahead));
  part->AnchoredPosition =
      screen.z > 0 ? ScreenHelper::Inst()->ScreenToUISpace(screen) + glm::vec2(0, higher) : kInvisable;
}

// ---------------------------------------------------------------- following a target

void ReticleControl::RotateAim() {
  const auto& player = BattleContext::PlayerUnitManager;
  const auto plane = player ? player->Action.As<PlayerPlaneAction>() : nullptr;
  if (!ProfileMgr::LocalUserProfile()->IsOpenDFM) {
    _lastCanDFM = false;
    return;
  }
  if (!plane) return;
  const bool canDFM = plane->CanDFM();
  if (std::exchange(_lastCanDFM, canDFM) == canDFM) return;
  StopAllTasks();
  Run(RotateAim_Real(canDFM));
}

/// The mark shrinks, turns and becomes visible, or the reverse.
Routine ReticleControl::RotateAim_Real(bool canDFM) {
  constexpr float kDuration = 0.5f;
  AimDFM->SetEnabled(true);
  for (float passed = 0; passed < kDuration;) {
    passed = std::min(passed + Clock::Frame(), kDuration);
    const float share = passed / kDuration;
    AimDFM->Owner().SetLocalEuler({0, 0, canDFM ? -90 * share : 90 * (1 - share)});
    AimDFM->Owner().SetLocalScale(glm::vec3(canDFM ? 2 - share : 1 + share));
    const Color color = AimDFM->Color;
    AimDFM->Color = Color{color.r, color.g, color.b, canDFM ? share : 1 - share};
    co_await NextFrame;
  }
  if (!canDFM) AimDFM->SetEnabled(false);
}
