#pragma once
#include "ui/widgets/images/UIRenderTexture.h"

/// Stands beside the hangar's camera. Pages can show one picture of it in the place of the moving world; `BKG` is seen
/// only meanwhile.
class HangarRenderTexture : public UIRenderTexture {
 public:
  void DisableCameraAndRenderTexture() override;
  void EnableCamera() override;
};
