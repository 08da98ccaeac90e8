#pragma once
#include "core/MonoSingleton.h"

/// The camera that shows a plane from nearby, behind some pages.
class CameraCloseUp : public MonoSingleton<CameraCloseUp> {
 protected:
  void Construct() override;
  void Release() override;
};
