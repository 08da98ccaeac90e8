#include "ui/hud/HUDPage.h"

namespace TarnGUI {

void HUDPage::OnCreate() { NotBuilt("HUDPage.OnCreate"); }
void HUDPage::OnBringIn() { NotBuilt("HUDPage.OnBringIn"); }
void HUDPage::CannonBtnRelease() { NotBuilt("HUDPage.CannonBtnRelease"); }

}  // namespace TarnGUI
