#include "ui/activities/Helmet_RewardPage.h"

namespace TarnGUI {

void Helmet_RewardPage::OnCreate() { NotBuilt("Helmet_RewardPage.OnCreate"); }
void Helmet_RewardPage::OnBringIn() { NotBuilt("Helmet_RewardPage.OnBringIn"); }
void Helmet_RewardPage::OnPlayUnlockAni(bool, bool) { NotBuilt("Helmet_RewardPage.OnPlayUnlockAni"); }

}  // namespace TarnGUI
