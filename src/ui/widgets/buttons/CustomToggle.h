#pragma once
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Toggle.h"

/// The game's toggle: it clicks.
class CustomToggle : public Toggle {
 public:
  void Click(PointerEvent& event) override;

 protected:
  void InternalToggle();
};

/// Asks before it changes.
class AdvancedToggle : public CustomToggle {
 public:
  /// False leaves it as it is.
  Func<bool()> OnClick;

  void Click(PointerEvent& event) override;
  void Submit() override;
};

namespace UIExtend {

/// Asks before it opens.
class AdvancedDropdown : public Dropdown {
 public:
  /// False leaves it closed.
  Func<bool()> OnClick;

  void Click(PointerEvent& event) override;
  void Submit() override;
};

/// The group of the toggles on its children.
class AdvancedToggleGroup : public ToggleGroup {
 public:
  void Awake() override;

 protected:
  std::vector<Ref<Toggle>> _toggles;
};

/// One of its toggles is always on; at first it is the first one.
class RadioButton : public AdvancedToggleGroup {
 public:
  /// -1 when there are none.
  int ActiveIndex() const;
  /// A number that no toggle has changes nothing.
  void SetActiveIndex(int index);

  void Awake() override;
};

}  // namespace UIExtend
