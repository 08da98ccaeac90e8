#pragma once
#include "engine/object/Component.h"
#include "engine/type/Func.h"

namespace UIBinding {

/// A view model. Bindings find values, lists and commands by its members' names, private ones too: see BindingCore.
class IContext {
 public:
  virtual ~IContext() = default;
};

/// The base of view models that are plain objects: page models and rows.
class Context : public Object, public IContext {};

/// The base of view models that are components: pages and parts of them.
class ComponentContext : public Component, public IContext {};

/// The view model of one row in a list.
class ItemContext : public Context {
 public:
  /// Raised before `Click`. The list that the row stands in selects it then.
  Event<Ref<ItemContext>> OnItemClick;
  /// Where the row was inserted; later changes of the list don't count.
  int PositionIndex = 0;

  /// What a tap on the row is bound to.
  void ClickItem();
  virtual void Click();
};

}  // namespace UIBinding
