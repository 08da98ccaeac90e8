#pragma once
#include "engine/ui/controls/Answer.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/Image.h"
#include "ui/binding/ValueBindings.h"
#include "ui/widgets/effects/OutlineShadow.h"
#include "ui/widgets/images/ProgressBar.h"

// Colours, and whether a widget can be seen and used.

namespace UIBinding {

class UIColorBinding : public OnWidget<ColorBinding, Graphic> {
 protected:
  void ApplyNewValue(const Color& color) override;
};

class UIActiveColorBinding : public OnWidget<BooleanBinding, Graphic> {
 public:
  Color ActiveColor{1, 1, 1, 1}, DeactiveColor{1, 1, 1, 1};

 protected:
  void ApplyNewValue(bool value) override;
};

/// Makes a button usable or not, and gives its graphic another colour while it isn't.
class UIButtonColorInteractableBinding : public UIActiveColorBinding {
 protected:
  void Show(const Value& value) override { BooleanBinding::Show(value); }
  void ApplyNewValue(bool value) override;
};

class UIIndexActiveColorBinding : public OnWidget<IndexActiveBinding, Graphic> {
 public:
  std::vector<Color> Colors;

 protected:
  void ApplyNewValue(int index) override;
};

/// Fades a graphic, whose colour stays what the template has.
class UIGraphicAlphaBinding : public OnWidget<NumericBinding, Graphic> {
 protected:
  void ApplyNewValue(double alpha) override;

 private:
  std::optional<Color> _color;
};

class UICanvasGroupAlphaBinding : public OnWidget<NumericBinding, CanvasGroup> {
 protected:
  void ApplyNewValue(double alpha) override;
};

class UIActiveAlphaBinding : public OnWidget<BooleanBinding, CanvasGroup> {
 public:
  float ActiveAlpha = 1, DeactiveAlpha = 0;

 protected:
  void ApplyNewValue(bool value) override;
};

class UIInteractableBinding : public OnWidget<BooleanBinding, Selectable> {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Whether the first Enter only selects an answer, instead of giving it.
class UIMarksFirstBinding : public OnWidget<BooleanBinding, Answer> {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Whether a graphic is drawn; its object stays.
class UIVisibleBinding : public OnWidget<BooleanBinding, Graphic> {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Whether a graphic catches touches.
class UIActiveGraphicRaycastBinding : public OnWidget<BooleanBinding, Graphic> {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Draws a graphic without its colours. It stays as it is while the binding is switched off.
class UIActiveGrayBinding : public OnWidget<BooleanBinding, Graphic> {
 protected:
  void ApplyNewValue(bool value) override;

 private:
  Ref<Material> _grayMat;  // its own, since the graphic's neighbours keep their colours
};

/// Whether the outline of an `OutlineShadow` is there.
class UIActiveOutlineBinding : public OnWidget<BooleanBinding, OutlineShadow> {
 protected:
  void ApplyNewValue(bool value) override;

 private:
  std::optional<glm::vec2> _distance;  // what the template has
};

/// Plays the animations of its object from their beginning, or puts them back there.
class UIActiveAnimationBinding : public BooleanBinding {
 protected:
  void ApplyNewValue(bool value) override;
};

/// How far an image is filled.
class UIFillAmountBinding : public OnWidget<CustomBoundsNumericBinding, Image> {
 public:
  void Awake() override;

 protected:
  void ApplyNewValue(double share) override;
};

/// The game's bar.
class UIProgressBarBinding : public OnWidget<CustomBoundsNumericBinding, UIExtend::ProgressBar> {
 protected:
  void ApplyNewValue(double share) override;
};

}  // namespace UIBinding
