/*
 * Setting `IsOn` runs `Switch`, which settles the group, shows or hides the check and raises
 * `Changed`; a group finds its toggles in the list of awakened ones.
 */
#include "engine/ui/controls/Toggle.h"

static auto& awakened = *new std::vector<Toggle*>;

void Toggle::Switch() {
  if (_isAwake && Group) {
    // Puts the group's last toggle back on, and returns before the check and `Changed` are
    // reached.
    if (!IsOn && !Group->AllowNone && !Group->Active()) return IsOn.Keep(true);
    if (IsOn) {
      for (const auto& other : Group->Toggles()) {
        // This toggle is on already, so the others find an active one in their own `Switch` and
        // stay off.
        if (other.Get() != this) other->IsOn = false;
      }
    }
  }
  if (_isAwake && Check) Check->SetActive(IsOn);
  Changed(IsOn);
}

void Toggle::Click(PointerEvent&) { Toggle::Submit(); }
void Toggle::Submit() {
  if (CanInteract()) IsOn = !IsOn;
}

void Toggle::Validate() {
  if (!Check) Check = Owner().Find("Check");
  if (!Group) Group = Owner().GetInParents<ToggleGroup>();
}
void Toggle::Awake() {
  Validate();
  _isAwake = true;
  awakened.push_back(this);
  if (Check) Check->SetActive(IsOn);
}
void Toggle::OnDestroy() { std::erase(awakened, this); }

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
  std::vector<Ref<Toggle>> own;
  for (Toggle* toggle : awakened) {
    if (toggle->Group.Get() == this) own.emplace_back(toggle);
  }
  return own;
}
Ref<Toggle> ToggleGroup::Active() const {
  for (const auto& toggle : Toggles()) {
    if (toggle->IsOn) return toggle;
  }
  return nullptr;
}
