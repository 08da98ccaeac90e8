#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

Ref<RootModelView> AbstractPage::View() {
  if (!_view) _view = Get<RootModelView>();
  if (!_view) Log::Error("RootModelView not exit");
  return _view;
}

void AbstractPage::Awake() {
  if (const auto view = View()) view->SetContext(this);
}

AbstractMode::AbstractMode(const Ref<AbstractPage>& page) : Page(page) {}

}  // namespace TarnGUI
