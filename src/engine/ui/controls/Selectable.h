#pragma once
#include "engine/render/Sprite.h"
#include "engine/type/Marked.h"
#include "engine/ui/controls/PointerEvent.h"
#include "engine/ui/layout/Box.h"

/// A control that the player can press and select. One that can't be used still catches the touch. Overrides of the
/// hooks call those of this class.
class Selectable : public Component, public PressHandler {
 public:
  void ShowState();

  Marked<bool, &Selectable::ShowState> Interactable{this, true};
  /// Whether this and all groups above it are interactable.
  bool CanInteract() const;
  /// Shown in place of the image's own sprite while the control is not interactable. Without one the control fades.
  Ref<Sprite> DisabledSprite;

  void Press(PointerEvent& event) override;
  void Release(PointerEvent& event) override;
  /// The enter key was pressed while this is selected.
  virtual void Submit();
  virtual void OnSelect();
  virtual void OnDeselect();

  void OnEnable() override;
  void OnDisable() override;
};
