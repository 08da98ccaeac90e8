#include "battle/presentation/camera/TrailCameraMgr.h"

#include "engine/render/Camera.h"

void TrailCameraMgr::Update() {
  if (MainCamera && TrailCamera) TrailCamera->SetEnabled(MainCamera->Enabled());
}
