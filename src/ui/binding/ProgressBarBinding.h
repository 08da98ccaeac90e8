#pragma once
#include "engine/ui/graphics/Image.h"
#include "ui/binding/ValueBindings.h"

namespace UIBinding {

enum class ProgressBarDirection { Horizontal = 0, Vertival = 1 };

/// A bar that shows a share from 0 to 1.
class AbstractProgressBar : public Component {
 public:
  ProgressBarDirection Direction = ProgressBarDirection::Horizontal;

  float Value() const { return _value; }
  void SetValue(float value);

 protected:
  virtual void Show() = 0;

 private:
  float _value = 0;
};

/// Moves its right anchor, or its lower one.
class AnchorProgressBar : public AbstractProgressBar {
 protected:
  void Show() override;
};

/// Fills the image beside it, if that is a filled one.
class FillAmountProgressBar : public AbstractProgressBar {
 protected:
  void Show() override;
};

class ProgressBarBinding : public OnWidget<CustomBoundsNumericBinding, AbstractProgressBar> {
 protected:
  void ApplyNewValue(double share) override;
};

}  // namespace UIBinding
