#include "ui/social/profile/PlayerRow.h"

#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageParam.h"

namespace TarnGUI {

void PlayerRow::OnTapAvatar() {
  BubbleManager::Inst()->Show("ViewPlayerBubble", BubbleDirection::Right,
                              PageParam::Hash("playerId", playerId, "teamId", teamId, "userAlias", Alias.GetValue()));
}

}  // namespace TarnGUI
