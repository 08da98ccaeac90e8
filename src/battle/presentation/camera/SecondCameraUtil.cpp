#include "battle/presentation/camera/SecondCameraUtil.h"

#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/flight/controls/TouchJoyStick.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "core/LayerMgr.h"
#include "core/events/Messenger.h"
#include "engine/input/Gestures.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/physics/Raycast.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Pointers.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

void SecondCameraUtil::OnEnable() {
  Gestures::OnDrag += {this, &SecondCameraUtil::OnFingerDrag};
  Messenger::AddListener("MSG_SwitchCamera", this, &SecondCameraUtil::OnSwitchCamera);
}
void SecondCameraUtil::OnDisable() {
  Gestures::OnDrag -= {this, &SecondCameraUtil::OnFingerDrag};
  Messenger::RemoveListener("MSG_SwitchCamera", this, &SecondCameraUtil::OnSwitchCamera);
}

void SecondCameraUtil::Init(const Ref<SceneObject>& airplane, const Ref<SceneObject>& secondCamera) {
  if (!airplane || !secondCamera) return;
  planeTf = airplane;
  secCameraTf = secondCamera;
  const auto keeper = airplane->Get<Tarn::PlayerPlaneHierarchyKeeper>();
  rotateTf = keeper && keeper->FighterRotate ? keeper->FighterRotate : airplane;
  ResetPos();
}
void SecondCameraUtil::ResetPos() {
  _offsetEuler = initEuler;
  _dragging = false;
}
void SecondCameraUtil::OnSwitchCamera() {
  if (!IsShown()) return;
  ResetPos();
  LateUpdate();  // not a frame from where it was last
}
bool SecondCameraUtil::IsShown() const {
  return planeTf && secCameraTf && CameraManager::Exist() && CameraManager::Inst()->IsCurCam(CameraType::SecCam);
}

// ---------------------------------------------------------------- where it stands

glm::vec3 SecondCameraUtil::FocusPos() const { return planeTf->Position() + focusOffset; }

glm::vec3 SecondCameraUtil::CollisionDetection(glm::vec3 direction) const {
  constexpr int kLayers = Tarn::LayerMgr::LayerMask_Terrain | Tarn::LayerMgr::LayerMask_Water;
  const RayHit hit = Raycast(FocusPos(), direction, initDistance, kLayers);
  return direction * (hit && hit.Distance > 0 ? hit.Distance : initDistance);
}

void SecondCameraUtil::LateUpdate() {
  if (!IsShown()) return;
  const glm::quat turn = rotateTf->Rotation() * Euler(_offsetEuler.x, _offsetEuler.y, 0);
  secCameraTf->SetRotation(turn);
  secCameraTf->SetPosition(FocusPos() + CollisionDetection(turn * glm::vec3(0, 0, -1)));
}

// ---------------------------------------------------------------- the finger

bool SecondCameraUtil::MayTurn(const DragGesture& drag) {
  if (!IsShown() || EnterAnimMgr::IsAnimPlaying() || Clock::Scale < 1) return false;
  if (BattleManager::Exist() && BattleManager::Inst()->IsInMovie) return false;
  if (!ProfileMgr::LocalUserProfile()->IsControlPad) return true;
  if (!TouchJoyStick) TouchJoyStick = FindFirst<::TouchJoyStick>();
  return !TouchJoyStick || !TouchJoyStick->RestrictRect().Contains(drag.StartPosition);
}

/// Across the whole screen is once around.
void SecondCameraUtil::OnFingerDrag(DragGesture& drag) {
  if (!MayTurn(drag)) return;
  if (drag.Phase == GesturePhase::Started) _dragging = !Pointers::IsOverInterface(drag.ClusterId);
  if (drag.Phase == GesturePhase::Ended) _dragging = false;
  if (!_dragging || drag.Phase != GesturePhase::Updated) return;
  const glm::vec2 turn = drag.Movement * speedScale * 360.f / glm::vec2(Screen::Width(), Screen::Height());
  _offsetEuler += glm::vec3(-turn.y, turn.x, 0);
}
