/*
 * Keeps the view model that bindings below an object start from. FindContext climbs from a binding
 * to the nearest model view, or further for each slash, and ItemModelView tells its bindings when
 * the row changes.
 */
#include "ui/binding/ModelView.h"

#include "ui/binding/BaseBinding.h"

namespace UIBinding {

Ref<IContext> FindContext(const SceneObject& from, std::string_view& path) {
  auto view = from.GetInParents<ModelView>();
  for (; path.starts_with('/'); path.remove_prefix(1)) {
    // The search goes on from the parent, so that it can't find the same view again.
    const auto above = view ? view->Owner().Parent() : nullptr;
    view = above ? above->GetInParents<ModelView>() : nullptr;
  }
  return view ? view->Context.Get() : nullptr;
}

void RootModelView::Awake() {
  if (DefaultContext) SetContext(DefaultContext);
}

void RootModelView::SetContext(const Ref<IContext>& context, bool rewrite) {
  if (rewrite || !Context) Context = context;
}

ItemModelView& ItemModelView::Need(SceneObject& row) {
  const auto view = row.Get<ItemModelView>();
  return view ? *view : row.Add<ItemModelView>();
}

void ItemModelView::Toggle(bool value) {
  for (const auto& binding : Owner().GetAllInChildren<BaseBinding>(true)) binding->SetEnabled(value);
}

void ItemModelView::SetContext(const Ref<ItemContext>& row) {
  // Set first, since bindings look their context up here.
  Context = row;
  for (const auto& binding : Owner().GetAllInChildren<BaseBinding>(true)) {
    if (binding) binding->OnContextChange();  // a list may have replaced the rows below it
  }
}

}  // namespace UIBinding
