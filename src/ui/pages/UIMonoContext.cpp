#include "ui/pages/UIMonoContext.h"

namespace TarnGUI {

Ref<UIBinding::RootModelView> UIMonoContext::View() const {
  const auto view = Get<UIBinding::RootModelView>();
  if (!view) Log::Error("RootModelView not exit");
  return view;
}

void UIMonoContext::Awake() {
  if (const auto view = View()) view->SetContext(this);
}

}  // namespace TarnGUI
