#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// One technology in the tree.
class TechItemContext : public ItemContext {
 public:
  Property<int> TechPos;  // from 1 on
  Property<glm::vec2> AnchorPos;
  Property<std::string> TechIcon;
  Property<bool> IsOpen, IsMax;
  Property<std::string> ProgressStr;
  Property<std::string> LineIcon;

  void Refresh();
  void Click() override;
};

/// The technologies of the plane in the hangar, as a tree that grows downwards.
class Refit_TechPage : public AbstractPage {
 public:
  Property<float> Progress;
  Property<std::string> ProgressStr;
  Collection<TechItemContext> TechTree;

  float paddingTop = 130, offsetX = 110, offestY = 200;
  Ref<ScrollView> scroll;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void Refresh(int planeId);

 private:
  void OnTechnologyUpdate();
  void TellSuccess();
  void ScrollToNext();

  bool allowAutoMove = false;
  int currentPlaneId = 0;
};

}  // namespace TarnGUI
