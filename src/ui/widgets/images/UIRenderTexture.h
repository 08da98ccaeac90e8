#pragma once
#include "engine/object/SceneObject.h"
#include "engine/render/RenderTexture.h"

class Camera;
class RawImage;

/// Freezes what a camera sees, so that the scene behind a page costs nothing.
class UIRenderTexture : public Component {
 public:
  /// Defaults to the camera on the same object.
  Ref<::Camera> Camera;
  /// Shows the frozen picture, if it is set.
  Ref<RawImage> BKG;
  /// The size of the frozen picture, as a share of the screen's.
  float Scale = 1;

  void Awake() override;
  virtual void DisableCameraAndRenderTexture();
  virtual void EnableCamera();

 private:
  Ref<RenderTexture> _renderTexture;
};
