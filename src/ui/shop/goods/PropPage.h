#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// An item for the repository.
class PropItem : public ItemContext {
 public:
  int mId = 0;
  Property<std::string> PropName, PropIcon, MoneyNum, PriceIcon;
  Property<glm::vec3> IconRotation, IconScale;
  Property<bool> MoneyEnough;

  void Click() override;
};

class PropModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;
  Collection<PropItem> ItemList;
};

/// The shop's tab of items.
class PropPage : public ModelPage<PropModel> {
 public:
  Ref<ScrollView> rect;

  void OnBringIn() override;
  void InitPage();
};

}  // namespace TarnGUI
