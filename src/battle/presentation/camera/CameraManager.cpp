#include "battle/presentation/camera/CameraManager.h"

#include <glm/gtc/matrix_transform.hpp>

#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/camera/DFMStateMachine.h"
#include "battle/presentation/camera/LookAtCamera.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "core/events/Messenger.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"

void CameraManager::Construct() {
  for (const auto& camera : {tempCamera, movieCamera}) {
    if (!camera) continue;
    camera->Far = farClipPlane;
    camera->Near = nearClipPlane;
  }
  Messenger::AddListener("MSG_SwitchWatchCamera", this, &CameraManager::OnSwitchWatchCamera);
}
float CameraManager::nearClipPlaneForDfm() { return CfgDataCollection::Get<AppCfgData>()->DfmCameraNCP_Android; }

// ---------------------------------------------------------------- the one that draws

Ref<Camera> CameraManager::CurrentCamera() {
  if (!currentCamera) ChangToCamera(tempCamera ? tempCamera : mainCamera);
  return currentCamera;
}

Ref<Camera> CameraManager::Viewer() {
  const auto current = Exist() ? Inst()->CurrentCamera() : nullptr;
  return current ? current : Camera::Main();
}
void CameraManager::FaceViewer(SceneObject& sprite) { LookAtCamera::Turn(sprite, Viewer(), sprite.Up()); }

bool CameraManager::IsCurCam(CameraType type) const {
  const auto of = [&]() -> Ref<Camera> {
    switch (type) {
      case CameraType::TempCam:
        return tempCamera;
      case CameraType::MainCam:
        return mainCamera;
      case CameraType::HUDCam:
        return HUDCamera;
      case CameraType::MovieCam:
        return movieCamera;
      case CameraType::SecCam:
        return secCamera;
      case CameraType::WatchCam:
        return watchCamera;
      default:
        return nullptr;
    }
  }();
  return of && of == currentCamera;
}

void CameraManager::Park(const Ref<Camera>& camera) {
  if (camera) camera->Owner().SetParent(&Owner());
}

void CameraManager::ChangToCamera(const Ref<Camera>& camera) {
  if (currentCamera && currentCamera == tempCamera) {
    if (camera != tempCamera) Park(tempCamera);
    KillTweens(&tempCamera->Owner());
  }
  for (const auto& other : {tempCamera, mainCamera, movieCamera, secCamera, watchCamera}) {
    if (other) other->SetEnabled(false);
  }
  currentCamera = camera;
  if (camera) camera->SetEnabled(true);
}

// ---------------------------------------------------------------- each of them

void CameraManager::ShowTempCamera() {
  ChangToCamera(tempCamera);
  tempCamera->Depth = -1;
}
void CameraManager::UnShowTempCamera() {
  if (mainCamera) {
    ChangToCamera(mainCamera);
    Messenger::Broadcast("MSG_SwitchCamera", MessengerMode::DontRequireListener);
  }
  if (!tempCamera) return;
  KillTweens(&tempCamera->Owner());
  Park(tempCamera);
  tempCamera->Depth = -3;
}

void CameraManager::ShowHUDCamera() { HUDCamera->SetEnabled(true); }
void CameraManager::UnShowHUDCamera() { HUDCamera->SetEnabled(false); }

static void EndFollowing() {
  if (DFMStateMachine::dfmStateEnum == DfmStateEnum::None) return;
  Messenger::Broadcast("DfmExit", MessengerMode::DontRequireListener);
}

void CameraManager::ShowMovieCamera(bool bringOutHUD) {
  movieCamera->FieldOfView = normalFieldView;
  if (HUDCamera) movieCamera->Depth = HUDCamera->Depth - 1;
  EndFollowing();
  if (bringOutHUD) BattleUIAgent::BringOutHUD();
  movieCamera->Owner().SetActive(true);
  ChangToCamera(movieCamera);
}
void CameraManager::UnShowMovieCamera(bool bringInHUD) {
  movieCamera->SetEnabled(false);
  movieCamera->Depth = -100;
  Park(movieCamera);
  // A player who was shot down meanwhile goes on watching: the main camera goes with his plane.
  const bool isFlying = mainCamera && mainCamera->Owner().Active() && !IsCurCam(CameraType::WatchCam);
  if (isFlying) ChangToCamera(mainCamera);
  if (bringInHUD) BattleUIAgent::BringInHUD();
}

void CameraManager::OnSwitchWatchCamera() {
  if (!Exist()) return;  // the game ends
  EndFollowing();
  if (IsCurCam(CameraType::SecCam) && mainCamera) ChangToCamera(mainCamera);
  if (!watchCamera) return;
  Park(watchCamera);
  if (const auto last = CurrentCamera(); last && last != watchCamera) {
    watchCamera->FieldOfView = last->FieldOfView;
    watchCamera->Owner().SetPosition(last->Owner().Position());
    watchCamera->Owner().SetRotation(last->Owner().Rotation());
  }
  ChangToCamera(watchCamera);
  Park(movieCamera);
}

void CameraManager::LeavePlane(const Ref<SceneObject>& plane) {
  for (const auto& camera : {tempCamera, movieCamera, watchCamera}) {
    if (!camera) continue;
    const auto parent = camera->Owner().Parent();
    const bool isOnCamera = mainCamera && parent == &mainCamera->Owner();
    if (isOnCamera || camera->Owner().Root() == plane) Park(camera);
  }
}

// ---------------------------------------------------------------- shakes

/// Shakes change the camera's view, not its place, which others set.
void CameraManager::Update() {
  if (const auto last = _shaking.Get()) last->ResetView();
  _shaking = nullptr;
}
void CameraManager::LateUpdate() {
  if (!Shaken || !currentCamera) return;
  const glm::vec3 offset = Shaken->Position() - Owner().Position();
  if (offset == glm::vec3(0)) return;
  currentCamera->SetView(glm::translate(glm::mat4(1), -offset) * currentCamera->View());
  _shaking = currentCamera;
}
