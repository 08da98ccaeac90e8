#pragma once
#include "engine/ui/graphics/Image.h"

namespace UIExtend {

enum class Direction { Horizontal = 0, Vertival = 1 };

/// A bar whose image grows with its value.
class ProgressBar : public Component {
 public:
  /// 0..1
  void SetValue(float value);
  float GetValue() const;

  /// Defaults to the image on the same object. A filled image fills; others change their size.
  Ref<::Image> Image;
  UIExtend::Direction Direction = UIExtend::Direction::Horizontal;
  float ProtectedValue = 1;
  /// The size of the full bar. Defaults to that of the image.
  glm::vec2 Size{0};

  void Awake() override;

 protected:
  virtual void Show();

 private:
  bool _isAwake = false;
};

}  // namespace UIExtend

/// A bar whose right edge follows the value.
class LoadingProgressBar : public UIExtend::ProgressBar {
 public:
  /// Defaults to the box on the same object.
  Ref<Box> RectTransform;

  void Awake() override;

 protected:
  void Show() override;
};
