#include "ui/modes/single/PopPage_LevelRaceData.h"

#include "server/player/UserProfile.h"

namespace TarnGUI {

void PopPage_LevelRaceData::OnBringIn() { UserAlias = UserProfile::Inst()->UserAlias; }

}  // namespace TarnGUI
