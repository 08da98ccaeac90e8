#include "ui/hud/PopPage_InGameHelp.h"

#include "text/LanguageManager.h"

namespace TarnGUI {

void PopPage_InGameHelp::OnCreate() { Title = LanguageManager::GetValue("HELP"); }

}  // namespace TarnGUI
