#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/tween/Tween.h"
#include "engine/ui/text/Text.h"
#include "ui/binding/TextBinding.h"
#include "ui/binding/ValueBindings.h"

// Numbers that are shown in the game's own ways.

namespace UIBinding {

/// A whole number that counts its way to each new value: money, points. The picture beside it may wobble.
class UIRollTextBinding : public OnWidget<SingleBinding, Text> {
 public:
  UIRollTextBinding() : OnWidget({ValueKind::Int32}) {}

  std::string Format = "{0}";
  /// It counts while the game is paused, too.
  bool ignoreTimeScale = true;
  /// Values that come before its first frame are shown without counting, since pages fill their rows after making them.
  bool ignoreFirst = true;
  /// 1 is 20 steps a second.
  float rollSpeed = 1;
  /// Shows every value without counting.
  bool isForbidden = false;
  /// Wobbles when the value changes, if it is set.
  Ref<SceneObject> targetImg;
  float deformDuration = 1;
  KeyCurve deformEase = Wobble();

  void OnEnable() override;
  void Update() override;

 protected:
  void Show(const Value& value) override;

 private:
  static KeyCurve Wobble();
  double Now() const;
  void ApplyNewIntValue(int value);
  int CalcStep(int from, int to) const;
  void PlayImageTween();

  int _target = 0, _shown = 0;
  bool _hasBegun = false, _mayWobble = false;
  double _lastStep = 0, _lastValue = 0;
  std::optional<std::string> _localizedFormat;
};

/// Ammunition.
class UIWeaponAmountTextBinding : public OnWidget<NumericBinding, Text> {
 public:
  /// Larger numbers are shown as this one with a "+".
  double Max = 99999999;
  /// Shown for 0 and less.
  std::string UnlimitedSymbol = "∞";

 protected:
  void ApplyNewValue(double amount) override;
};

/// Colours a text by the first of the values that the number reaches.
class ReputationColorBinding : public OnWidget<NumericBinding, Text> {
 public:
  std::vector<Color> Colors{{1, 1, 1, 1}, {1, 144 / 255.0f, 0, 1}, {1, 70 / 255.0f, 50 / 255.0f, 1}};
  std::vector<float> Values{80, 60, -2147483648.0f};

 protected:
  void ApplyNewValue(double value) override;
};

/// The lines from one place of the technology tree to the next ones.
class TechTreeLineBinding : public NumericBinding {
 public:
  Ref<SceneObject> linePrefab;

 protected:
  void ApplyNewValue(double place) override;

 private:
  void AddLine(float angle, float length);

  bool _hasLines = false;
};

}  // namespace UIBinding
