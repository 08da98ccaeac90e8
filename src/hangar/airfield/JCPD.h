#pragma once
#include "engine/object/SceneObject.h"

class Camera;

/// Opens the page of the airfield.
class JCPD : public Component {
 public:
  Ref<SceneObject> UIParent, BlockParent;
  Ref<Camera> uiCam;

  void Start() override;
};
