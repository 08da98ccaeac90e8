/*
 * Writes bound colours, numbers and flags into the matching property of a widget. Some bindings
 * remember the template's value at their first value, before they overwrite it, and work from that
 * copy afterwards.
 */
#include "ui/binding/UIStateBindings.h"

#include "engine/render/Material.h"
#include "engine/tween/TweenAnimation.h"
#include "engine/ui/controls/Button.h"

namespace UIBinding {

// Values outside the range are cut off: 1.5 gives 1 and -0.2 gives 0.
static float AlphaOf(double share) { return std::clamp(static_cast<float>(share), 0.0f, 1.0f); }

void UIColorBinding::ApplyNewValue(const Color& color) { Target->Color = color; }
void UIActiveColorBinding::ApplyNewValue(bool value) { Target->Color = value ? ActiveColor : DeactiveColor; }
void UIIndexActiveColorBinding::ApplyNewValue(int index) {
  if (const auto* color = Choose(Colors, index)) Target->Color = *color;
}
void UIButtonColorInteractableBinding::ApplyNewValue(bool value) {
  if (Target) UIActiveColorBinding::ApplyNewValue(value);
  if (const auto button = Get<Button>()) button->Interactable = value;
}

void UIGraphicAlphaBinding::ApplyNewValue(double alpha) {
  // Copied once. Later values change only the alpha of this copy, so a colour set elsewhere in the
  // meantime is overwritten.
  if (!_color) _color = Target->Color;
  _color->a = AlphaOf(alpha);
  Target->Color = *_color;
}
void UICanvasGroupAlphaBinding::ApplyNewValue(double alpha) { Target->Alpha = AlphaOf(alpha); }
void UIActiveAlphaBinding::ApplyNewValue(bool value) { Target->Alpha = value ? ActiveAlpha : DeactiveAlpha; }

void UIInteractableBinding::ApplyNewValue(bool value) { Target->Interactable = value; }
void UIMarksFirstBinding::ApplyNewValue(bool value) { Target->MarksFirst = value; }
void UIVisibleBinding::ApplyNewValue(bool value) { Target->SetEnabled(value); }
void UIActiveGraphicRaycastBinding::ApplyNewValue(bool value) { Target->RaycastTarget = value; }

void UIActiveGrayBinding::ApplyNewValue(bool value) {
  // The material is made with the first value, even while the binding is switched off; only the
  // gray setting is held back then.
  if (!_grayMat) Target->Material = _grayMat = New<Material>("UI/CustomGray");
  if (!Enabled()) return;
  _grayMat->Set("_GrayEnable", value ? 1.0f : 0.0f);
  // The material was changed in place and Target still holds the same one, so the graphic has to
  // be told.
  Target->MarkMaterial();
}

void UIActiveOutlineBinding::ApplyNewValue(bool value) {
  // Must be read before the first false writes zero, or there would be nothing to restore.
  if (!_distance) _distance = Target->outlineEffectDistance;
  Target->outlineEffectDistance = value ? *_distance : glm::vec2(0);
}

void UIActiveAnimationBinding::ApplyNewValue(bool value) {
  for (const auto& animation : Owner().GetAll<TweenAnimation>()) {
    if (value) {
      animation->Restart();
    } else {
      animation->Rewind();
    }
  }
}

void UIProgressBarBinding::ApplyNewValue(double share) { Target->SetValue(static_cast<float>(share)); }

void UIFillAmountBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Type = ImageType::Filled;
}
void UIFillAmountBinding::ApplyNewValue(double share) {
  Target->FillAmount = std::clamp(static_cast<float>(share), 0.0f, 1.0f);
}

}  // namespace UIBinding
