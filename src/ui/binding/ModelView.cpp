#include "ui/binding/ModelView.h"

namespace UIBinding {

void RootModelView::Awake() {
  if (DefaultContext) SetContext(DefaultContext);
}

void RootModelView::SetContext(const Ref<IContext>& context, bool rewrite) {
  if (rewrite || !Context) Context = context;
}

void ItemModelView::SetContext(const Ref<ItemContext>& row) { Context = row; }

}  // namespace UIBinding
