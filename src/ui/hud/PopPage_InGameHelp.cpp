#include "ui/hud/PopPage_InGameHelp.h"

#include "text/LanguageManager.h"

void PopPage_InGameHelp::OnCreate() { Title = LanguageManager::GetValue("HELP"); }
