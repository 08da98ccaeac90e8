#include "ui/hud/PlayerTagBubble.h"

namespace TarnGUI {

void PlayerTagBubble::OnBringIn() { Tag = Param["tag"].Text(); }
void PlayerTagBubble::OnDismiss() { Param.Clear(); }

}  // namespace TarnGUI
