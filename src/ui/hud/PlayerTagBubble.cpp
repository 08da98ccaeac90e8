#include "ui/hud/PlayerTagBubble.h"

void PlayerTagBubble::OnBringIn() { Tag = Param["tag"].Text(); }
void PlayerTagBubble::OnDismiss() { Param.Clear(); }
