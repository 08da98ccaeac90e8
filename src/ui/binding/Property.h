#pragma once
#include <atomic>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/type/Func.h"
#include "engine/type/Value.h"

namespace UIBinding {

/// The listeners to a value's changes. They may be added and removed on any thread.
class ChangeEvent {
 public:
  using Handler = Action<bool>;

  void operator+=(Handler handler);
  /// Removes the handler that was added last, if there are several equal ones.
  void operator-=(const Handler& handler);
  /// Calls the handlers in order. An exception from one reaches the code that has set the value.
  void operator()(bool forceChange) const;

 private:
  using Handlers = std::vector<Handler>;
  template <class Change>
  void Replace(Change change);

  std::atomic<std::shared_ptr<const Handlers>> _handlers;
};

/// What bindings see of a property, whatever the type of its value.
class PropertyBase {
 public:
  explicit PropertyBase(ValueKind kind) : Kind(kind) {}
  /// A copy starts without listeners.
  PropertyBase(const PropertyBase& other) : Kind(other.Kind) {}
  virtual ~PropertyBase() = default;

  ChangeEvent OnChange;
  /// The kind of the values that `Read` gives.
  const ValueKind Kind;
  virtual ::Value Read() const = 0;
  /// Converts the value and sets it; false when it can't be converted. For `forceChange` see `Property::SetValue`.
  virtual bool Write(const ::Value& value, bool forceChange) = 0;
};

// What counts as a change. Anything else compares exactly.
bool IsChange(float from, float to);
bool IsChange(double from, double to);
bool IsChange(glm::vec2 from, glm::vec2 to);
bool IsChange(glm::vec3 from, glm::vec3 to);
bool IsChange(const glm::quat& from, const glm::quat& to);
bool IsChange(const Color& from, const Color& to);
template <class T>
bool IsChange(const T& from, const T& to) {
  return !(from == to);
}

/// A value that a page shows. It is used like a plain field, and tells its listeners when it changes:
///   Property<std::string> Title;
///   Title = "Hangar";
/// While its listeners are being told, it takes a further value only by `SetValue(value, true)`.
template <class T>
class Property : public PropertyBase {
  static constexpr bool IsText = std::is_same_v<T, std::string>;
  using Given = std::conditional_t<IsText, std::string_view, const T&>;

 public:
  using Common = PropertyBase;  // see FieldForm

  Property() : PropertyBase(KindOf<T>) {}
  Property(T value) : PropertyBase(KindOf<T>), Value(std::move(value)) {}
  Property(const char* text)
    requires IsText
      : Property(std::string(text)) {}
  Property(const Property& other) = default;

  Property& operator=(const T& value) {
    SetValue(value);
    return *this;
  }
  Property& operator=(const char* text)
    requires IsText
  {
    SetValue(text);
    return *this;
  }
  Property& operator=(const Property& other) { return *this = other.Value; }

  /// Handlers run inside the call, and only when the value differs. `forceChange` reaches them, too.
  void SetValue(Given value, bool forceChange = false) {
    if (_changing && !forceChange) return;
    if (IsSame(value)) return;
    Value = T(value);
    _isSet = true;
    struct Changing {
      bool& flag;
      explicit Changing(bool& f) : flag(f) { flag = true; }
      ~Changing() { flag = false; }
    } changing(_changing);
    OnChange(forceChange);
  }
  const T& GetValue() const { return Value; }
  operator const T&() const { return Value; }
  friend bool operator==(const Property& a, Given b) { return a.Value == b; }

  /// Listeners aren't told of what is written here directly.
  T Value{};

  ::Value Read() const override { return ToValue(Value); }
  bool Write(const ::Value& value, bool forceChange) override {
    auto read = ValueForm<T>::Read(value);
    if (read) SetValue(*read, forceChange);
    return read.has_value();
  }

 private:
  /// A text that was never set differs from an empty one, so the first empty text is a change.
  bool IsSame(Given value) const {
    if constexpr (IsText) {
      return Value == value && (_isSet || !value.empty());
    } else {
      return !IsChange(Value, value);
    }
  }

  bool _changing = false;
  bool _isSet = false;
};

}  // namespace UIBinding

/// Scripts and files read and write the value itself.
template <class T>
struct ValueForm<UIBinding::Property<T>> {
  static constexpr bool Implicit = false;
  static Value Make(const UIBinding::Property<T>& v) { return v.Read(); }
  static std::optional<T> Read(const Value& value) { return ValueForm<T>::Read(value); }
};
