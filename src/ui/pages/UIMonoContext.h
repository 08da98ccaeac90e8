#pragma once
#include "ui/binding/ModelView.h"

namespace TarnGUI {

/// The base of panels that are their own view model without being pages. They need a RootModelView on their object.
class UIMonoContext : public UIBinding::ComponentContext {
 public:
  /// An error is logged if there is none.
  Ref<UIBinding::RootModelView> View() const;
  void Awake() override;
};

}  // namespace TarnGUI
