/*
 * Connects controls to the view model in both directions. Toggles and dropdowns report changes
 * through handlers added in `Awake`, while sliders, scroll views and radio buttons supply the read
 * and write that polling calls. Taps and presses end in a command, for single clicks behind a time
 * gate. Each `Awake` runs its base first and then attaches to `Target` if there is one.
 */
#include "ui/binding/UIControlBindings.h"

#include "core/content/SpriteCache.h"
#include "engine/object/Clock.h"
#include "engine/render/Sprite.h"

namespace UIBinding {

// ---------------------------------------------------------------- what is set

void UIToggleBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Changed += {this, &UIToggleBinding::ApplyVal};
}
void UIToggleBinding::ApplyNewValue(bool value) { Target->IsOn = value; }
void UIToggleBinding::ApplyVal(bool isOn) { ApplyInputValue(isOn); }

void UIDropdownBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Changed += {this, &UIDropdownBinding::ApplyVal};
}
void UIDropdownBinding::ApplyNewValue(double value) { Target->Index = static_cast<int>(value); }
void UIDropdownBinding::ApplyVal(int index) { SetValue(index); }

void UIDropdownOptionBinding::Show(const Value& value) {
  const auto options = value.To<std::vector<OptionData>>();
  // Without a readable list the dropdown keeps the options it has.
  if (!Target || value.IsNone() || !options) return;
  std::vector<DropdownOption> shown;
  for (const auto& [text, sprite] : *options) {
    shown.push_back({text, sprite.empty() ? nullptr : SpriteCache::Get(sprite)});
  }
  Target->Options = shown;
}

double UISliderBinding::GetValue() { return Target ? Target->Value : 0.0f; }
void UISliderBinding::ApplyNewPollingValue(double share) { Target->Value = static_cast<float>(share); }

double UIScrollRectNormalizedPositionBinding::GetValue() { return Target ? Target->Position().x : 0; }
void UIScrollRectNormalizedPositionBinding::ApplyNewPollingValue(double position) {
  Target->SetPosition(0, static_cast<float>(position));
}

// Without a target the answer is -1, since 0 would name the first toggle.
double RadioButtonBinding::GetValue() { return Target ? Target->ActiveIndex() : -1; }
void RadioButtonBinding::ApplyNewPollingValue(double index) { Target->SetActiveIndex(static_cast<int>(index)); }

// ---------------------------------------------------------------- what is tapped

bool TapGate::Pass() {
  // The interval runs from the last tap that passed, as a refused one doesn't move `_last`. With
  // 0.5 s, taps at 0, 0.3 and 0.6 s pass, fail and pass.
  if (Block || Clock::Real() - _last < ClickInterval) return false;
  _last = Clock::Real();
  return true;
}

void UIOnClickBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Clicked += {this, &UIOnClickBinding::Click};
}
void UIOnClickBinding::Click() {
  // The command is checked first, so a tap without one doesn't start the interval.
  if (_command && Pass()) _command.Call();
}

void UIOnClickParamsBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Clicked += {this, &UIOnClickParamsBinding::OnClick};
}
void UIOnClickParamsBinding::OnClick() {
  if (_command && Pass()) Call();
}

void UIDoubleClickBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Clicked += {this, &UIDoubleClickBinding::OnClick};
}
void UIDoubleClickBinding::OnClick() {
  if (!_command || Block) return;
  // `exchange` stores this tap's time and gives the previous one, so a slow tap still counts as
  // the first of a new pair. With 0.5 s, taps at 0, 0.7 and 1.0 s call the command at the third.
  const bool isSecond = Clock::Real() - std::exchange(_last, Clock::Real()) < ClickDuration;
  if (!isSecond) return;
  _last = -1e9;  // a third tap begins anew
  _command.Call();
}

void UIAdvancedToggleClickBinding::Awake() {
  OnWidget::Awake();
  // Assigned, not added with `+=` as for the clicks above: it takes the place of an earlier
  // callback.
  if (Target) Target->OnClick = {this, &UIAdvancedToggleClickBinding::Ask};
}
void UIAdvancedDropdownClickBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->OnClick = {this, &UIAdvancedDropdownClickBinding::Ask};
}

void UILongPressBinding::Press(PointerEvent&) { Call(List{1}); }
void UILongPressBinding::Release(PointerEvent&) { Call(List{0}); }

void UIPressBinding::Press(PointerEvent&) {
  if (_command) _command.Call();
}
void UIReleaseBinding::Release(PointerEvent&) {
  if (_command) _command.Call();
}

}  // namespace UIBinding
