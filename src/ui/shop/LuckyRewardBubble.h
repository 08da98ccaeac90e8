#pragma once
#include "engine/ui/layout/Box.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A bubble that tells what a reward is. Parameters: "rewardId", and "bodyOffset".
class LuckyRewardBubble : public AbstractPage {
 public:
  Property<std::string> RewardIcon, RewardName, RewardDes;
  Property<glm::vec3> IconEuler, IconScale;
  Property<glm::vec2> BodySize, MsgSize;

  Ref<Box> body;
  /// The distance between the control and the body.
  float gapSize = 50;
  /// How much higher the body is than the description.
  float fixedHeight = 170;
  /// The description is broken at this width.
  float fixedMsgWidth = 490;
  /// The smallest size of the body.
  glm::vec2 bodySize{520, 300};

  void OnBringIn() override;
  void OnDismiss() override;

 private:
  std::string rewardId;
};

}  // namespace TarnGUI
