#pragma once
#include <span>
#include <string_view>

#include "engine/type/Type.h"
#include "ui/binding/Context.h"

namespace UIBinding {

class CollectionBase;
class PropertyBase;

/// A value or list that a path names. It reads as none once its view model is gone.
template <class T>
class Bound {
 public:
  Bound() = default;
  Bound(const Ref<Object>& owner, T* member) : _owner(owner), _member(member) {}

  T* Get() const { return _owner ? _member : nullptr; }
  explicit operator bool() const { return Get(); }
  T* operator->() const { return _member; }
  /// Keeps the view model alive meanwhile, since a listener may empty the list that it stands in.
  void Write(const Value& value, bool forceChange = false) const {
    if (const Ref<Object> kept = _owner.Get()) _member->Write(value, forceChange);
  }

 private:
  Weak<Object> _owner;
  T* _member = nullptr;
};

/// A method that a path names. Calling it does nothing once its view model is gone.
class BoundCommand {
 public:
  BoundCommand() = default;
  BoundCommand(const Ref<Object>& owner, const Found<Method>& method) : _owner(owner), _method(method) {}

  explicit operator bool() const { return _owner && _method; }
  /// Calls the method as any caller does, so a script's replacement runs, too.
  Value Call(std::span<Value> arguments = {}) const;

 private:
  Weak<Object> _owner;
  Found<Method> _method;
};

/// Finds what a path names: names joined by dots, of which all but the last must be view models. The class descriptions
/// know the members, private and inherited ones too. What is not there gives none; what can't be used is logged.
///   "Title", "Info.Title", "OnTapBuy"
class BindingCore {
 public:
  static Bound<PropertyBase> FindProperty(const Ref<IContext>& context, std::string_view path);
  static Bound<CollectionBase> FindCollection(const Ref<IContext>& context, std::string_view path);
  /// A method with as many arguments as `count`.
  static BoundCommand FindCommand(const Ref<IContext>& context, std::string_view path, int count);
};

}  // namespace UIBinding
