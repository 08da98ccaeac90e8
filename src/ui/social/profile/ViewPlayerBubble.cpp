#include "ui/social/profile/ViewPlayerBubble.h"

#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void ViewPlayerBubble::OnBringIn() {
  PlayerBubble::OnBringIn();
  ShowFriendBtn = Param["showFriendBtn"].To(false) && !IsFriend;
}

void ViewPlayerBubble::HideShown() {
  constexpr const char* kName = "ViewPlayerBubble";
  if (PageMgr::IsPageActice(kName)) BubbleManager::Inst()->Hide(kName);
}

}  // namespace TarnGUI
