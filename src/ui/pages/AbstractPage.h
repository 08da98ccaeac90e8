#pragma once
#include "ui/binding/Collection.h"
#include "ui/binding/ModelView.h"
#include "ui/binding/Property.h"
#include "ui/pages/PageParam.h"

namespace TarnGUI {

using namespace UIBinding;  // every page is made of it

/// The base of all pages. A page is its own view model; see ModelPage for those that have a separate one.
class AbstractPage : public ComponentContext {
 public:
  /// What the page was shown with. Entries add up over the shows.
  PageParam Param;

  /// The model view on the page's own object; none is logged.
  Ref<RootModelView> View();
  void Awake() override;

 private:
  Ref<RootModelView> _view;
};

/// The base of page models.
class AbstractMode : public Context {
 public:
  explicit AbstractMode(const Ref<AbstractPage>& page);

  Weak<AbstractPage> Page;
};

/// A page whose view model is an object of its own, which keeps what the page shows apart from what it does.
template <class Model>
class ModelPage : public AbstractPage {
 public:
  Ref<Model> StandardModel;

  void Awake() override {
    const auto view = View();
    if (!view) return;
    if (!StandardModel) StandardModel = New<Model>(Ref<AbstractPage>(this));
    view->SetContext(StandardModel);
  }
};

}  // namespace TarnGUI
