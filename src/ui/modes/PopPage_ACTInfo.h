#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Tells what a mode is about. Parameters: "Mode"; and "Title" and "Info", ready texts, for those that have none of
/// their own.
class PopPage_ACTInfo : public AbstractPage {
 public:
  Property<std::string> Title, InfoTip;
  Property<glm::vec2> InfoSize;  // of the text
  // Which picture explains the mode's targets.
  Property<bool> IsShow, IsFlag;

  void OnBringIn() override;

 private:
  void RefreshPage();
};

}  // namespace TarnGUI
