#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/pages/BubbleManager.h"

namespace TarnGUI {

/// A bubble with a title and a text.
class GeneralBubble : public AbstractPage {
 public:
  Property<glm::vec3> ArrowEuler;
  /// The body's place, counted from the tip of the arrow.
  Property<glm::vec2> BodyAnchorPos, BodySize;
  Property<std::string> Title, Msg;
  Property<glm::vec2> MsgSize;
  /// The smallest size of the body.
  glm::vec2 bodySize{100};
  /// The text is broken at this width.
  float fixedMsgWidth = 490;

  void OnBringIn() override;
  void OnDismiss() override;
};

}  // namespace TarnGUI
