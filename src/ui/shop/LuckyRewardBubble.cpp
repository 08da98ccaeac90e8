#include "ui/shop/LuckyRewardBubble.h"

#include "engine/type/FindItem.h"
#include "text/LocalizeUtils.h"
#include "text/TextInterceptionMgr.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/BubbleManager.h"

namespace TarnGUI {

void LuckyRewardBubble::OnBringIn() {
  rewardId = Param.Get<std::string>("rewardId");
  glm::vec3 euler(0), scale(1);
  RewardIcon = UIDataUtils::GetRewardIcon(rewardId, euler, scale, 0, true);
  IconEuler = euler;
  IconScale = scale;
  RewardName = LocalizeUtils::GetRewardName(rewardId);
  const auto description = LocalizeUtils::GetRewardDes(rewardId);
  const glm::vec2 text = TextInterceptionMgr::GetTextPreferredRectSize(description, fixedMsgWidth, 28, 0, 0.8f);
  const glm::vec2 size(bodySize.x, std::max(bodySize.y, text.y + fixedHeight));
  MsgSize = text;
  BodySize = size;
  RewardDes = description;
  if (!body) return;

  // The body lies on the side of the control that the bubble was given, or else above it.
  static constexpr glm::vec2 sides[] = {{-1, 0}, {0, -1}, {1, 0}, {0, 1}};
  const glm::vec2 side = FindItem(sides, Param.Get("direction", BubbleDirection::Top)).value_or(sides[3]);
  body->AnchoredPosition = Param.Get("bodyOffset", glm::vec2(0)) + side * (size / 2.f + gapSize);
}

void LuckyRewardBubble::OnDismiss() { Param.Clear(); }

}  // namespace TarnGUI
