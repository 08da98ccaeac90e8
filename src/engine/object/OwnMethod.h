#pragma once
#include "engine/type/Type.h"

class Component;

/// A component's method without parameters, which it calls later: &ShopPage::Refresh. Scripts tell its name.
class OwnMethod {
 public:
  template <class C>
  OwnMethod(void (C::*method)()) : _member(static_cast<void (Component::*)()>(method)) {}
  explicit OwnMethod(std::string_view name) : _name(name) {}

  /// None when the component has no method of this name.
  Found<Method> Of(const Component& component) const;
  /// Empty for a member.
  std::string_view Name() const { return _name; }

 private:
  void (Component::*_member)() = nullptr;  // none: it goes by its name
  std::string_view _name;
};

template <>
struct Argument<OwnMethod> {
  using Storage = std::string;
  static OwnMethod Pass(const std::string& kept) { return OwnMethod(kept); }
  static Value Make(const OwnMethod&) { return {}; }  // what takes one can't be replaced
};
