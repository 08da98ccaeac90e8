#pragma once
#include "ui/binding/ValueBindings.h"

namespace UIBinding {

enum class BindingDirection { TwoWay, ModelToViewOnly, ViewToModelOnly };
/// Whether the first value comes from the view model or from the widget.
enum class BindingInitialValue { TakeFromModel, TakeFromView };

/// A binding to a widget that doesn't report its changes: if the direction needs them, it checks the widget each frame.
template <class Family, class T>
class PollingBinding : public Family {
 public:
  BindingDirection Direction = BindingDirection::ModelToViewOnly;
  BindingInitialValue InitialValue = BindingInitialValue::TakeFromModel;

  void Start() override {
    Family::Start();
    if (InitialValue != BindingInitialValue::TakeFromView) return;
    _hasBegun = true;
    _last = GetValue();
    this->SetValue(_last);
  }

  void Update() override {
    if (Direction == BindingDirection::ModelToViewOnly) return;
    const T value = GetValue();
    if (!HasMoved(value)) return;
    _last = value;
    this->SetValue(value);
  }

 protected:
  void ApplyNewValue(T value) override {
    if (!_hasBegun && InitialValue == BindingInitialValue::TakeFromView) return;
    _hasBegun = true;
    if (Direction == BindingDirection::ViewToModelOnly) return;
    ApplyNewPollingValue(value);
    _last = GetValue();
  }

  /// What the widget shows now.
  virtual T GetValue() = 0;
  virtual void ApplyNewPollingValue(T value) = 0;

 private:
  bool HasMoved(const T& value) const {
    if constexpr (std::is_same_v<T, double>) {
      return std::abs(value - _last) > 1e-7;
    } else {
      return glm::dot(value - _last, value - _last) >= 1e-10f;
    }
  }

  bool _hasBegun = false;
  T _last{};
};

/// The object's position.
class PositionBinding : public PollingBinding<Vector3Binding, glm::vec3> {
 public:
  glm::vec3 Offset{0}, Scale{1};
  UIBinding::Space Space = UIBinding::Space::World;

 protected:
  glm::vec3 GetValue() override;
  void ApplyNewPollingValue(glm::vec3 value) override;
};
class LocalPositionBinding : public PositionBinding {
 public:
  LocalPositionBinding() { Space = UIBinding::Space::Self; }
};

/// The object's angles, in degrees.
class RotationBinding : public PollingBinding<Vector3Binding, glm::vec3> {
 public:
  UIBinding::Space Space = UIBinding::Space::World;

 protected:
  glm::vec3 GetValue() override;
  void ApplyNewPollingValue(glm::vec3 value) override;
};
class LocalRotationBinding : public RotationBinding {
 public:
  LocalRotationBinding() { Space = UIBinding::Space::Self; }
};

/// The object's own scale.
class ScaleBinding : public PollingBinding<Vector3Binding, glm::vec3> {
 public:
  glm::vec3 Scale{1};

 protected:
  glm::vec3 GetValue() override;
  void ApplyNewPollingValue(glm::vec3 value) override;
};

}  // namespace UIBinding
