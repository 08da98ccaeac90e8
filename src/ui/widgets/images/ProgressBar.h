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

  /// The one of the own object, unless it is set. A filled one fills; others change their size.
  Ref<::Image> Image;
  UIExtend::Direction Direction = UIExtend::Direction::Horizontal;
  float ProtectedValue = 1;
  /// Of the full bar; the image's own, unless it is set.
  glm::vec2 Size{0};

  void Awake() override;

 protected:
  virtual void Show();

 private:
  bool _isAwake = false;
};

}  // namespace UIExtend

/// Its right edge follows the value.
class LoadingProgressBar : public UIExtend::ProgressBar {
 public:
  /// The own one, unless it is set.
  Ref<Box> RectTransform;

  void Awake() override;

 protected:
  void Show() override;
};
