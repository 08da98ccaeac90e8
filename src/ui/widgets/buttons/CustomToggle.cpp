#include "ui/widgets/buttons/CustomToggle.h"

#include "ui/widgets/buttons/CustomButton.h"

void CustomToggle::InternalToggle() {
  if (!CanInteract()) return;
  CustomButton::PlayDefaultButtonSound();
  IsOn = !IsOn;
}
void CustomToggle::Click(PointerEvent&) { InternalToggle(); }

void AdvancedToggle::Click(PointerEvent&) { AdvancedToggle::Submit(); }
void AdvancedToggle::Submit() {
  if (!OnClick || OnClick()) InternalToggle();
}

namespace UIExtend {

void AdvancedDropdown::Click(PointerEvent&) { AdvancedDropdown::Submit(); }
void AdvancedDropdown::Submit() {
  if (!CanInteract() || (OnClick && !OnClick())) return;
  CustomButton::PlayDefaultButtonSound();
  Dropdown::Submit();
}

void AdvancedToggleGroup::Awake() {
  for (const auto& child : Owner().Children()) {
    const auto toggle = child->Get<Toggle>();
    if (!toggle) continue;
    toggle->Group = this;
    _toggles.push_back(toggle);
  }
}

void RadioButton::Awake() {
  AdvancedToggleGroup::Awake();
  for (const auto& toggle : _toggles) toggle->IsOn = toggle->Owner().SiblingIndex() == 0;
}

int RadioButton::ActiveIndex() const {
  const auto active = std::ranges::find_if(_toggles, [](const auto& toggle) { return toggle && toggle->IsOn; });
  return active == _toggles.end() ? -1 : static_cast<int>(active - _toggles.begin());
}

void RadioButton::SetActiveIndex(int index) {
  if (index >= 0 && index < static_cast<int>(_toggles.size())) _toggles[index]->IsOn = true;
}

}  // namespace UIExtend
