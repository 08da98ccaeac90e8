#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "ui/binding/CommandBindings.h"
#include "ui/binding/PollingBinding.h"
#include "ui/widgets/buttons/CustomToggle.h"

// What the player sets and taps.

namespace UIBinding {

class UIToggleBinding : public OnWidget<BooleanBinding, Toggle> {
 public:
  void Awake() override;

 protected:
  void ApplyNewValue(bool value) override;
  void ApplyVal(bool isOn);
};

/// The number of the chosen option.
class UIDropdownBinding : public OnWidget<NumericBinding, Dropdown> {
 public:
  void Awake() override;

 protected:
  void ApplyNewValue(double value) override;
  void ApplyVal(int index);
};

/// One option as a view model has it.
struct OptionData {
  std::string Text;
  std::string Sprite = {};  // its name, if it has one
  friend bool operator==(const OptionData&, const OptionData&) = default;
};

/// What there is to choose from: a Property<std::vector<OptionData>>.
class UIDropdownOptionBinding : public OnWidget<SingleBinding, Dropdown> {
 public:
  UIDropdownOptionBinding() : OnWidget({ValueKind::None}) {}  // no ValueKind stands for a list of options

 protected:
  void Show(const Value& value) override;
};

class UISliderBinding : public OnWidget<PollingBinding<CustomBoundsNumericBinding, double>, Slider> {
 protected:
  double GetValue() override;
  void ApplyNewPollingValue(double share) override;
};

/// How far a list is scrolled horizontally.
class UIScrollRectNormalizedPositionBinding : public OnWidget<PollingBinding<NumericBinding, double>, ScrollView> {
 protected:
  double GetValue() override;
  void ApplyNewPollingValue(double position) override;
};

/// Which one of several toggles is on.
class RadioButtonBinding : public OnWidget<PollingBinding<NumericBinding, double>, UIExtend::RadioButton> {
 protected:
  double GetValue() override;
  void ApplyNewPollingValue(double index) override;
};

// ---------------------------------------------------------------- taps

/// Lets one tap through in each `ClickInterval`: a quick second one would buy the same thing twice.
class TapGate {
 public:
  float ClickInterval = 0.5f;
  /// Lets none through.
  bool Block = false;

 protected:
  bool Pass();

 private:
  double _last = -1e9;
};

class UIOnClickBinding : public OnWidget<ActionBinding, Button>, public TapGate {
 public:
  void Awake() override;

 protected:
  void Click();
};

class UIOnClickParamsBinding : public OnWidget<ParamsActionBinding, Button>, public TapGate {
 public:
  void Awake() override;

 protected:
  void OnClick();
};

/// Calls the view model at the second of two quick taps.
class UIDoubleClickBinding : public OnWidget<ActionBinding, Button> {
 public:
  float ClickDuration = 0.5f;
  bool Block = false;

  void Awake() override;

 protected:
  void OnClick();

 private:
  double _last = -1e9;
};

/// Lets the view model refuse the change of a toggle.
class UIAdvancedToggleClickBinding : public OnWidget<FuncBinding, AdvancedToggle> {
 public:
  void Awake() override;
};

/// Lets the view model refuse to open a dropdown.
class UIAdvancedDropdownClickBinding : public OnWidget<FuncBinding, UIExtend::AdvancedDropdown> {
 public:
  void Awake() override;
};

/// Tells the view model 1 when the finger goes down and 0 when it leaves.
class UILongPressBinding : public ParamsActionBinding, public PressHandler {
 public:
  void Press(PointerEvent& event) override;
  void Release(PointerEvent& event) override;
};

/// For buttons that must not wait for the finger to leave.
class UIPressBinding : public ActionBinding, public PressHandler {
 public:
  void Press(PointerEvent& event) override;
  void Release(PointerEvent&) override {}
};

/// Calls the view model when the finger leaves. It can stand beside a `UIPressBinding`, or alone.
class UIReleaseBinding : public ActionBinding, public PressHandler {
 public:
  void Press(PointerEvent&) override {}
  void Release(PointerEvent& event) override;
};

}  // namespace UIBinding
