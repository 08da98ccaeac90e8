#include "ui/binding/ValueBindings.h"

namespace UIBinding {

/// 0 for what is no number.
static double NumberOf(const Value& value) { return Numbers.Has(value.Kind()) ? *value.To<double>() : 0; }

// ---------------------------------------------------------------- conditions

bool BooleanBinding::Check(const Value& value) const {
  if (value.IsNone()) return DefaultValue;
  const auto* text = value.Peek<std::string>();
  const double number = NumberOf(value);
  switch (CheckType) {
    case CHECK_TYPE::Boolean:
      return value.Kind() == ValueKind::Bool ? value.As<bool>() : DefaultValue;
    case CHECK_TYPE::EqualToReference:
      return number == Reference;
    case CHECK_TYPE::GreaterThanReference:
      return number > Reference;
    case CHECK_TYPE::LessThanReference:
      return number < Reference;
    case CHECK_TYPE::Between:
      return ReferenceMin < number && number < ReferenceMax;
    case CHECK_TYPE::EqualToString:
      return text ? *text == StringReference : DefaultValue;
    case CHECK_TYPE::IsEmpty:
      return text ? text->empty() : DefaultValue;
  }
  return DefaultValue;
}

void BooleanBinding::Show(const Value& value) { ApplyNewValue(Check(value) != Invert); }

void BooleanBinding::ApplyInputValue(bool input) {
  if (CheckType == CHECK_TYPE::Boolean && _property && _property->Kind == ValueKind::Bool) WriteBack(input != Invert);
}

// ---------------------------------------------------------------- numbers

void NumericBinding::Show(const Value& value) { ApplyNewValue(NumberOf(value)); }

void NumericBinding::SetValue(double value) {
  const bool hasFraction = _property && (_property->Kind == ValueKind::Float || _property->Kind == ValueKind::Double);
  WriteBack(hasFraction ? value : std::trunc(value));
}

void CustomBoundsNumericBinding::Bind() {
  NumericBinding::Bind();
  if (!MinPath.empty()) _min = Follow(MinPath, Numbers);
  if (!MaxPath.empty()) _max = Follow(MaxPath, Numbers);
}

void CustomBoundsNumericBinding::Unbind() {
  NumericBinding::Unbind();
  _min = _max = {};
}

void CustomBoundsNumericBinding::ReadBounds() {
  if (!MinPath.empty()) Min = _min ? NumberOf(_min->Read()) : 0;
  if (!MaxPath.empty()) Max = _max ? NumberOf(_max->Read()) : 0;
}

void CustomBoundsNumericBinding::Show(const Value& value) {
  ReadBounds();
  ApplyNewValue(Max == Min ? 0 : (NumberOf(value) - Min) / (Max - Min));
}

void CustomBoundsNumericBinding::SetValue(double share) {
  NumericBinding::SetValue(Max == Min ? 0 : Min + (Max - Min) * share);
}

// ---------------------------------------------------------------- texts, colours, vectors

void StringBinding::Show(const Value& value) { ApplyNewValue(value.Text()); }
void ColorBinding::Show(const Value& value) { ApplyNewValue(value.To(Color{1, 1, 1, 1})); }
void Vector2Binding::Show(const Value& value) { ApplyNewValue(value.To(glm::vec2(0))); }
void Vector3Binding::Show(const Value& value) { ApplyNewValue(value.To(glm::vec3(0))); }
void IndexActiveBinding::Show(const Value& value) { ApplyNewValue(std::max(value.To(0), 0)); }

// ---------------------------------------------------------------- objects

void Place(SceneObject& object, Space space, glm::vec3 position) {
  if (space == Space::Self) {
    object.SetLocalPosition(position);
  } else {
    object.SetPosition(position);
  }
}

void ActiveBinding::ApplyNewValue(bool value) { Owner().SetActive(value); }

void ActivePositionBinding::ApplyNewValue(bool value) {
  Place(Owner(), Space, value ? ActivePosition : DeactivePosition);
}

void IndexActivePositionBinding::ApplyNewValue(int index) {
  if (const auto* position = Choose(Positions, index)) Place(Owner(), Space, *position);
}

}  // namespace UIBinding
