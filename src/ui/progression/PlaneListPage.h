#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"

enum class PlaneCategory;

namespace TarnGUI {

/// A page with a list of planes. Beside it a panel unfolds, where the player chooses one of their classes.
class PlaneListPage : public AbstractPage {
 public:
  /// Which planes the list has.
  Property<std::string> CatIcon, CatLabel;
  Property<bool> Expanded;

  Ref<Box> filter;
  float expandedTime = 0.5f;
  float folderWidth = 35;
  float expandedWidth = 700;
  Ref<ScrollView> scroll;

  void OnTapExpand();

 protected:
  /// `None` stands for the player's own planes.
  void ShowCategory(PlaneCategory category);
};

}  // namespace TarnGUI
