#include "battle/presentation/camera/CameraManager.h"

#include "engine/render/Camera.h"

void CameraManager::Construct() {}
void CameraManager::Release() {}

Ref<Camera> CameraManager::CurrentCamera() const { return NotBuilt("CameraManager.CurrentCamera"); }
bool CameraManager::IsCurCam(CameraType) const { return NotBuilt("CameraManager.IsCurCam"); }
void CameraManager::ChangToCamera(const Ref<Camera>&) { NotBuilt("CameraManager.ChangToCamera"); }
