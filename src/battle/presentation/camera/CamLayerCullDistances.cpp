#include "battle/presentation/camera/CamLayerCullDistances.h"

#include "engine/render/Camera.h"

void CamLayerCullDistances::Awake() {
  _camera = Get<Camera>();
  SetCullDistances();
}
void CamLayerCullDistances::SetCullDistances() {
  if (_camera) _camera->CullDistances = LayerCullDistances;
}
