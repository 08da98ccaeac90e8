#pragma once
#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "ui/binding/BindingCore.h"
#include "ui/binding/ModelView.h"
#include "ui/binding/Property.h"

namespace UIBinding {

/// A set of kinds of values.
class Kinds {
 public:
  constexpr Kinds(std::initializer_list<ValueKind> kinds) {
    for (const ValueKind kind : kinds) _bits |= 1u << static_cast<int>(kind);
  }
  constexpr bool Has(ValueKind kind) const { return _bits >> static_cast<int>(kind) & 1; }

 private:
  uint32_t _bits = 0;
};
constexpr Kinds Numbers{ValueKind::Byte,  ValueKind::Int16, ValueKind::Int32,
                        ValueKind::Int64, ValueKind::Float, ValueKind::Double};
constexpr Kinds Texts{ValueKind::Byte,  ValueKind::Int16,  ValueKind::Int32, ValueKind::Int64,
                      ValueKind::Float, ValueKind::Double, ValueKind::Text};
constexpr Kinds Conditions{ValueKind::Byte,  ValueKind::Int16,  ValueKind::Int32, ValueKind::Int64,
                           ValueKind::Float, ValueKind::Double, ValueKind::Text,  ValueKind::Bool};

/// Connects a widget with the member that a path names in the view model above it: see `FindContext` and BindingCore.
/// It binds when it starts, or earlier when it stands in a row. If there is no such member, it stays unbound.
class BaseBinding : public Component {
 public:
  BaseBinding();
  ~BaseBinding() override;

  /// Called when the view model above has been replaced: binds again, and shows the new value.
  void OnContextChange();

  void Start() override;
  void OnDestroy() override;

 protected:
  virtual void Bind() = 0;
  virtual void Unbind();
  /// Gives the value to show. Runs on the thread that has changed it.
  virtual Value Read() const;
  /// Shows the value. Runs on the main thread after each binding, also when nothing was found, and after each change.
  virtual void Show(const Value& value);

  /// Finds a value and shows its changes until `Unbind`. A value of another kind is logged and not followed.
  Bound<PropertyBase> Follow(std::string_view path, Kinds kinds);
  /// Reads and shows.
  void Refresh(bool forceChange);
  /// Writes the player's change of the widget into the view model, without showing it again. Does nothing while a value
  /// is being shown: the widget then changes because of that, not because of the player.
  void WriteBack(const Bound<PropertyBase>& property, const Value& value);

 private:
  void TryToShow(const Value& value);

  /// Listeners on other threads reach the binding through this; it holds none once the binding is gone.
  std::shared_ptr<std::atomic<BaseBinding*>> _self;
  ChangeEvent::Handler _refresh;
  std::vector<Bound<PropertyBase>> _followed;
  bool _bound = false;
  bool _shows = false, _writesBack = false;
};

/// Follows one value.
class SingleBinding : public BaseBinding {
 public:
  explicit SingleBinding(Kinds kinds) : _kinds(kinds) {}

  std::string Path;

  void Validate() override;

 protected:
  void Bind() override;
  void Unbind() override;
  Value Read() const override;
  void WriteBack(const Value& value) { BaseBinding::WriteBack(_property, value); }

  Bound<PropertyBase> _property;

 private:
  const Kinds _kinds;
};

/// A binding to one widget: that on its own object, unless the template names another. Without one it does nothing.
template <class Family, class Widget>
class OnWidget : public Family {
 public:
  using Family::Family;

  Ref<Widget> Target;

  void Validate() override {
    Family::Validate();
    if (!Target) Target = this->template Get<Widget>();
  }
  void Awake() override {
    if (!Target) Target = this->template Get<Widget>();
    Family::Awake();
  }

 protected:
  void Show(const Value& value) override {
    if (Target) Family::Show(value);
  }
};

/// The names of an object and those above it, for messages.
std::string HierarchyOf(const SceneObject& object);

}  // namespace UIBinding
