#include "ui/pages/GeneralBubble.h"

#include "engine/type/FindItem.h"
#include "text/TextInterceptionMgr.h"

namespace TarnGUI {

void GeneralBubble::OnBringIn() {
  const auto text = Param.Get<std::string>("msg");
  const glm::vec2 size = TextInterceptionMgr::GetTextPreferredRectSize(text, fixedMsgWidth, 26, 0, 1);
  MsgSize = {size.x, std::max(size.y, bodySize.y - 75)};
  const glm::vec2 body(bodySize.x, std::max(bodySize.y, size.y + 50));
  BodySize = body;
  Title = Param.Get<std::string>("title");
  Msg = text;

  // The arrow's angle, and where the body's middle lies.
  static constexpr std::pair<float, glm::vec2> sides[] = {
      {-90, {-0.5f, 0}}, {0, {0, -0.5f}}, {90, {0.5f, 0}}, {180, {0, 0.5f}}};
  const auto side = FindItem(sides, Param.Get("direction", BubbleDirection::Bottom));
  if (!side) return;
  const auto& [angle, place] = *side;
  ArrowEuler = {0, 0, angle};
  BodyAnchorPos = place * body + Param.Get("bodyOffset", glm::vec2(0));
}

void GeneralBubble::OnDismiss() { Param.Clear(); }

}  // namespace TarnGUI
