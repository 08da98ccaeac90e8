#include "ui/hud/TextManager.h"

void TextManager::Construct() {}
void TextManager::Release() {}

void TextManager::ShowAutoPilotInfo(const std::string&) { NotBuilt("TextManager.ShowAutoPilotInfo"); }
void TextManager::DismissAutoPilotInfo() { NotBuilt("TextManager.DismissAutoPilotInfo"); }
void TextManager::ShowDFMTip(const std::string&) { NotBuilt("TextManager.ShowDFMTip"); }
void TextManager::ShowGameInfo(const std::string&, const std::string&) { NotBuilt("TextManager.ShowGameInfo"); }
void TextManager::ShowNavalBattleTitle(const std::string&) { NotBuilt("TextManager.ShowNavalBattleTitle"); }
void TextManager::ShowTaskInfo(const std::string&) { NotBuilt("TextManager.ShowTaskInfo"); }
void TextManager::ShowBossText(const std::string&) { NotBuilt("TextManager.ShowBossText"); }
void TextManager::ShowRewardInfo(const std::string&, int) { NotBuilt("TextManager.ShowRewardInfo"); }
void TextManager::ShowX2damange(const std::string&) { NotBuilt("TextManager.ShowX2damange"); }
void TextManager::ShowReduceDamge(const std::string&) { NotBuilt("TextManager.ShowReduceDamge"); }
void TextManager::ShowWarningTime(const std::string&, float) { NotBuilt("TextManager.ShowWarningTime"); }
void TextManager::HideWarningTime() { NotBuilt("TextManager.HideWarningTime"); }
void TextManager::ShowCountdownTime(float) { NotBuilt("TextManager.ShowCountdownTime"); }
void TextManager::HideCountdownTime() { NotBuilt("TextManager.HideCountdownTime"); }
void TextManager::ShowKillInfo(const std::string&, const std::string&, bool, bool, bool) {
  NotBuilt("TextManager.ShowKillInfo");
}
void TextManager::ShowFieldPlayerStateInfo(const std::string&) { NotBuilt("TextManager.ShowFieldPlayerStateInfo"); }
void TextManager::ShowCommandInfo(const std::string&, int) { NotBuilt("TextManager.ShowCommandInfo"); }
void TextManager::ShowFlagInfo(const std::string&) { NotBuilt("TextManager.ShowFlagInfo"); }
