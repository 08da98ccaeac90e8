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

/// Some kinds of values.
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

/// Connects a widget with what the view model above it has under a path: see `FindContext` and BindingCore. It binds
/// when it starts, or earlier when it stands in a row; what is not there leaves it unbound.
class BaseBinding : public Component {
 public:
  BaseBinding();
  ~BaseBinding() override;

  /// Its view model is another one: binds anew, and shows that one's value.
  void OnContextChange();

  void Start() override;
  void OnDestroy() override;

 protected:
  virtual void Bind() = 0;
  virtual void Unbind();
  /// What to show, read on the thread that has changed it.
  virtual Value Read() const;
  /// On the main thread: after each binding, also when nothing was found, and after each change.
  virtual void Show(const Value& value);

  /// Finds a value and shows its changes until `Unbind`. One of another kind is logged and left alone.
  Bound<PropertyBase> Follow(std::string_view path, Kinds kinds);
  /// Reads and shows.
  void Refresh(bool forceChange);
  /// What the player has done to the widget; it is not shown back. Nothing is written while a value is shown: then the
  /// widget only answers to that.
  void WriteBack(const Bound<PropertyBase>& property, const Value& value);

 private:
  void TryToShow(const Value& value);

  /// Listeners on other threads reach the binding through this; none once it has gone.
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
