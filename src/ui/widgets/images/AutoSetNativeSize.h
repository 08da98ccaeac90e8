#pragma once
#include "engine/object/SceneObject.h"

class Image;

/// Keeps an image as large as its sprite, times a factor, whichever sprite it gets.
class AutoSetNativeSize : public Component {
 public:
  /// Defaults to the image on the same object.
  Ref<::Image> Image;
  float Scale = 1;

  void Validate() override;
  void Awake() override;
  void Update() override;
};
