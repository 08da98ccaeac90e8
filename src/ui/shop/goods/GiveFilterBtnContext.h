#pragma once
#include "config/planes/PlaneCategory.h"
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// The button of one class of planes, or of all.
class GiveFilterBtnContext : public UIBinding::ItemContext {
 public:
  PlaneCategory cat = PlaneCategory::None;
  UIBinding::Property<bool> Selected;
  UIBinding::Property<std::string> CatIcon, CatLabel;
};

}  // namespace TarnGUI
