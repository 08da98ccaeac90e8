#include "ui/pages/UIMonoContext.h"

void TarnGUI::UIMonoContext::Awake() {
  const auto view = Get<UIBinding::RootModelView>();
  if (view) {
    view->SetContext(this);
  } else {
    Log::Error("RootModelView not exit");
  }
}
