#pragma once
#include <string_view>

#include "ui/binding/Context.h"

namespace UIBinding {

/// Stands at the top of a part of the interface and holds the view model for all bindings below it.
class ModelView : public Component {
 public:
  Weak<IContext> Context;
};

/// The view model that a path begins at, seen from this object: each "/" goes one model view further up, and is taken
/// from the path. None when there is none.
Ref<IContext> FindContext(const SceneObject& from, std::string_view& path);

/// The model view of a page.
class RootModelView : public ModelView {
 public:
  /// Set by templates whose view model is one of their own components. Pages set theirs themselves.
  Ref<ComponentContext> DefaultContext;

  void Awake() override;
  /// Must be called before the bindings start, since they don't bind again. A context that was set before stays, unless
  /// `rewrite` is true.
  void SetContext(const Ref<IContext>& context, bool rewrite = false);
};

/// The model view of one row. Unlike a page it changes its view model, since rows are reused.
class ItemModelView : public ModelView {
 public:
  /// The model view on this object, which is added if there is none.
  static ItemModelView& Need(SceneObject& row);

  /// All bindings below show the new row at once, also while it is inactive.
  void SetContext(const Ref<ItemContext>& row);
  /// Switches the bindings here and below on or off.
  void Toggle(bool value);
  void EnableBinding() { Toggle(true); }
  void DisableBinding() { Toggle(false); }
};

}  // namespace UIBinding
