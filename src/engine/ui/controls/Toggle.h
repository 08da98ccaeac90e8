#pragma once
#include "engine/ui/controls/Selectable.h"

class ToggleGroup;

/// Is on or off.
class Toggle : public Selectable, public ClickHandler {
 public:
  void Switch();

  Marked<bool, &Toggle::Switch> IsOn{this, false};
  Event<bool> Changed;
  /// The group, of whose toggles one is on at a time: the nearest one above, unless it is set.
  Ref<ToggleGroup> Group;
  /// Shown while it is on: the child "Check", unless it is set.
  Ref<SceneObject> Check;

  void Click(PointerEvent& event) override;
  void Submit() override;

  void Validate() override;
  void Awake() override;
  void OnDestroy() override;

 private:
  friend class ToggleGroup;

  bool _isAwake = false;  // until then a copy's fields are being filled
};

/// Switches its other toggles off when one goes on.
class ToggleGroup : public Component {
 public:
  /// The last one may be switched off, too.
  bool AllowNone = false;

  /// The toggles whose group this is.
  std::vector<Ref<Toggle>> Toggles() const;
  /// The first that is on.
  Ref<Toggle> Active() const;
};
