#pragma once
#include "engine/type/Type.h"

class Component;

/// A method without parameters that its own component calls later: &ShopPage::Refresh. Scripts give its name.
class OwnMethod {
 public:
  template <class C>
  OwnMethod(void (C::*method)()) : _member(static_cast<void (Component::*)()>(method)) {}
  explicit OwnMethod(std::string_view name) : _name(name) {}

  /// None when the component has no method of this name.
  Found<Method> Of(const Component& component) const;
  /// Empty when it was made from a method.
  std::string_view Name() const { return _name; }

 private:
  void (Component::*_member)() = nullptr;  // none: it is found by its name
  std::string_view _name;
};

template <>
struct Argument<OwnMethod> {
  using Storage = std::string;
  static OwnMethod Pass(const std::string& kept) { return OwnMethod(kept); }
  static Value Make(const OwnMethod&) { return {}; }  // methods that take one can't be replaced
};
