#include "ui/hud/TextManager.h"

void TextManager::Construct() {}
void TextManager::Release() {}

void TextManager::ShowAutoPilotInfo(const std::string&) { NotBuilt("TextManager.ShowAutoPilotInfo"); }
void TextManager::DismissAutoPilotInfo() { NotBuilt("TextManager.DismissAutoPilotInfo"); }
void TextManager::ShowDFMTip(const std::string&) { NotBuilt("TextManager.ShowDFMTip"); }
void TextManager::ShowGameInfo(const std::string&, const std::string&) { NotBuilt("TextManager.ShowGameInfo"); }
