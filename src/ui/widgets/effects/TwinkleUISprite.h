#pragma once
#include "engine/object/SceneObject.h"

class Image;

/// Dims an image for a moment, whenever it is asked to.
class TwinkleUISprite : public Component {
 public:
  /// How much alpha changes in a second.
  float speed = 20;
  /// Defaults to the image on the same object.
  Ref<Image> tarImage;

  /// Does nothing while the image is still twinkling.
  void Twinkle();

  void Awake() override;
  void Update() override;

 private:
  enum class State : uint8_t { None, Lighting, Darking };

  void ApplyColor();

  State _state = State::None;
  float _alpha = 1;
};
