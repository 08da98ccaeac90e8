#pragma once
#include "engine/render/Camera.h"

class RawImage;

/// Beside a camera: keeps one picture of what it sees, so that a page can show that in place of the moving world.
class HangarRenderTexture : public Component {
 public:
  /// Shows the picture, in the place of the camera.
  Ref<RawImage> BKG;
  /// Of the screen's resolution.
  float Scale = 1;

  void DisableCameraAndRenderTexture();
  void EnableCamera();

 private:
  Ref<RenderTexture> _renderTexture;
};
