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

/// The toggles on its children, of which always one is on: the first to begin with.
class RadioButton : public ToggleGroup {
 public:
  /// -1 when there are none.
  int ActiveIndex() const;
  /// A number that no toggle has changes nothing.
  void SetActiveIndex(int index);

  void Awake() override;

 private:
  std::vector<Ref<Toggle>> _toggles;
};

}  // namespace UIExtend
