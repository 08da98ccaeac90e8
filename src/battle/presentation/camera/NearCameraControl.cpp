#include "battle/presentation/camera/NearCameraControl.h"

#include "engine/render/Camera.h"

void NearCameraControl::Awake() { _camera = Get<Camera>(); }
void NearCameraControl::LateUpdate() {
  if (!_camera || !farCamera) return;
  _camera->SetEnabled(farCamera->Enabled());
  _camera->FieldOfView = farCamera->FieldOfView;
  _camera->Depth = farCamera->Depth + 1;
}
