#pragma once
#include "engine/ui/controls/Selectable.h"

/// Sets a value from 0 to 1, from left to right.
class Slider : public Selectable, public ClickHandler, public DragHandler, public KeyHandler {
 public:
  void Follow();

  Marked<float, &Slider::Follow> Value{this, 0.0f};
  Event<float> Changed;
  /// What the value fills, and what stands at its end: the children "Fill" and "Handle", unless they are set. Both move
  /// by their anchors.
  Ref<SceneObject> Fill, Handle;

  void Click(PointerEvent& event) override;
  bool WantsDrag(const PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  bool TakeKey(const KeyStroke& stroke) override;

  void Validate() override;
  void Awake() override;

 private:
  void Show();

  float _told = 0;
  bool _isAwake = false;  // until then a copy's fields are being filled
};
