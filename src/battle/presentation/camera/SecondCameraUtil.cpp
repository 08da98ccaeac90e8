#include "battle/presentation/camera/SecondCameraUtil.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "core/events/Messenger.h"
#include "engine/input/Gestures.h"
#include "engine/object/Maths.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

void SecondCameraUtil::OnEnable() {
  Gestures::OnDrag += WhileEnabled(&SecondCameraUtil::OnFingerDrag);
  Messenger::AddListener("MSG_SwitchCamera", WhileEnabled(&SecondCameraUtil::OnSwitchCamera));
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
  _orbit.Distance = initDistance;
  _orbit.Dragging = false;
}
void SecondCameraUtil::OnSwitchCamera() {
  if (!IsShown()) return;
  ResetPos();
  LateUpdate();  // or one frame would show its last place
}
bool SecondCameraUtil::IsShown() const {
  return planeTf && secCameraTf && CameraManager::Exist() && CameraManager::Inst()->IsCurCam(CameraType::SecCam);
}

// ---------------------------------------------------------------- where it stands

glm::vec3 SecondCameraUtil::FocusPos() const { return planeTf->Position() + focusOffset; }

void SecondCameraUtil::LateUpdate() {
  if (!IsShown()) return;
  const glm::quat turn = rotateTf->Rotation() * Euler(_offsetEuler.x, _offsetEuler.y, 0);
  secCameraTf->SetRotation(turn);
  _orbit.GoTo(initDistance);
  secCameraTf->SetPosition(_orbit.Place(FocusPos(), turn));
}

void SecondCameraUtil::OnFingerDrag(DragGesture& drag) {
  if (IsShown()) _orbit.Drag(drag, _offsetEuler, speedScale);
}

void SecondCameraUtil::PrintParams() const {
  Log::Info(Format("focusOffset {0}", focusOffset));
  Log::Info(Format("initDistance {0}", initDistance));
  Log::Info(Format("initEuler {0}", initEuler));
  Log::Info(Format("speedScale {0}", speedScale));
}
