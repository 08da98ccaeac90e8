#pragma once
#include "core/MonoSingleton.h"

class Camera;

/// Through which camera a battle is seen.
class CameraManager : public MonoSingleton<CameraManager> {
 public:
  Ref<Camera> CurrentCamera() const;

 protected:
  void Construct() override;
  void Release() override;
};
