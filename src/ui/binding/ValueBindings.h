#pragma once
#include "ui/binding/BaseBinding.h"

// The families of bindings that show one value: each converts it, and derived classes decide what a widget does with
// the result. While nothing is bound, they show 0, an empty text, white or the zero vector.

namespace UIBinding {

enum class CHECK_TYPE {
  Boolean,
  EqualToReference,
  GreaterThanReference,
  LessThanReference,
  Between,  // without the two ends
  EqualToString,
  IsEmpty
};

/// Shows whether a condition holds. If the value can't be checked, `DefaultValue` counts.
class BooleanBinding : public SingleBinding {
 public:
  BooleanBinding() : SingleBinding(Conditions) {}

  CHECK_TYPE CheckType = CHECK_TYPE::Boolean;
  bool DefaultValue = false;
  /// Turns every answer round, that of `DefaultValue` too.
  bool Invert = false;
  double Reference = 0, ReferenceMin = 0, ReferenceMax = 0;
  std::string StringReference;

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(bool value) = 0;
  /// Writes back what the player has chosen, if the value is a plain bool.
  void ApplyInputValue(bool input);

 private:
  bool Check(const Value& value) const;
};

class NumericBinding : public SingleBinding {
 public:
  NumericBinding() : SingleBinding(Numbers) {}

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(double value) = 0;
  /// Writes back what the player has set. Whole numbers lose the fraction.
  void SetValue(double value);
};

/// Shows where a number lies between two others, which may be values of the view model themselves: 0 at `Min`, 1 at
/// `Max`, and less or more beyond them.
class CustomBoundsNumericBinding : public NumericBinding {
 public:
  double Min = 0, Max = 1;
  std::string MinPath, MaxPath;

 protected:
  void Bind() override;
  void Unbind() override;
  void Show(const Value& value) override;
  /// Writes back the number that lies at this share.
  void SetValue(double share);
  /// Takes the bounds from the view model.
  void ReadBounds();

 private:
  Bound<PropertyBase> _min, _max;
};

/// Shows the text form of a value.
class StringBinding : public SingleBinding {
 public:
  StringBinding() : SingleBinding(Texts) {}

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(const std::string& text) = 0;
};

class ColorBinding : public SingleBinding {
 public:
  ColorBinding() : SingleBinding({ValueKind::Color}) {}

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(const Color& color) = 0;
};

class Vector2Binding : public SingleBinding {
 public:
  Vector2Binding() : SingleBinding({ValueKind::Vector2}) {}

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(glm::vec2 value) = 0;
  void SetValue(glm::vec2 value) { WriteBack(value); }
};

class Vector3Binding : public SingleBinding {
 public:
  Vector3Binding() : SingleBinding({ValueKind::Vector}) {}

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(glm::vec3 value) = 0;
  void SetValue(glm::vec3 value) { WriteBack(value); }
};

/// Shows one of several things, by its number. Numbers below 0 are the first; beyond the end it is the last.
class IndexActiveBinding : public SingleBinding {
 public:
  IndexActiveBinding() : SingleBinding({ValueKind::Int32}) {}

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(int index) = 0;
  /// None when there is nothing to choose from.
  template <class T>
  static const T* Choose(const std::vector<T>& things, int index) {
    return things.empty() ? nullptr : &things[std::min(static_cast<size_t>(index), things.size() - 1)];
  }
};

enum class Space { World, Self };
void Place(SceneObject& object, Space space, glm::vec3 position);

/// Activates its object, or deactivates it.
class ActiveBinding : public BooleanBinding {
 protected:
  void ApplyNewValue(bool value) override;
};

/// Its object stands in one of two places.
class ActivePositionBinding : public BooleanBinding {
 public:
  glm::vec3 ActivePosition{0}, DeactivePosition{0};
  UIBinding::Space Space = UIBinding::Space::Self;

 protected:
  void ApplyNewValue(bool value) override;
};

/// Its object stands in one of several places.
class IndexActivePositionBinding : public IndexActiveBinding {
 public:
  std::vector<glm::vec3> Positions;
  UIBinding::Space Space = UIBinding::Space::Self;

 protected:
  void ApplyNewValue(int index) override;
};

}  // namespace UIBinding
