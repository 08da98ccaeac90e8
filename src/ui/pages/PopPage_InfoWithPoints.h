#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

class InfoWithPointsContext : public ItemContext {
 public:
  Property<std::string> Msg;
};

/// Shows a text as a list, one point a line. Parameters: "title", a key or a ready text, and "msg".
class PopPage_InfoWithPoints : public AbstractPage {
 public:
  Property<std::string> Title;
  Collection<InfoWithPointsContext> MsgList;

  void OnBringIn() override;
};

}  // namespace TarnGUI
