#include "battle/presentation/camera/CameraManager.h"

#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "ui/hud/BattleUIAgent.h"

void CameraManager::Construct() {}
void CameraManager::Release() {}

Ref<Camera> CameraManager::CurrentCamera() {
  if (!currentCamera) ChangToCamera(tempCamera ? tempCamera : mainCamera);
  return currentCamera;
}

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

void CameraManager::ChangToCamera(const Ref<Camera>& camera) {
  if (currentCamera && currentCamera == tempCamera) {
    if (camera != tempCamera) tempCamera->Owner().SetParent(&Owner());
    KillTweens(&tempCamera->Owner());
  }
  for (const auto& other : {tempCamera, mainCamera, movieCamera, secCamera, watchCamera}) {
    if (other) other->SetEnabled(false);
  }
  currentCamera = camera;
  if (camera) camera->SetEnabled(true);
}

void CameraManager::ShowMovieCamera(bool bringOutHUD) {
  movieCamera->FieldOfView = 55;
  if (bringOutHUD) BattleUIAgent::BringOutHUD();
  movieCamera->Owner().SetActive(true);
  ChangToCamera(movieCamera);
}
void CameraManager::UnShowMovieCamera(bool bringInHUD) {
  movieCamera->SetEnabled(false);
  movieCamera->Owner().SetParent(&Owner());
  if (mainCamera && mainCamera->Owner().Active()) ChangToCamera(mainCamera);
  if (bringInHUD) BattleUIAgent::BringInHUD();
}
