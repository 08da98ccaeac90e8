#include "hangar/HangarTutorialPage.h"

void HangarTutorialPage::OnCreate() { NotBuilt("HangarTutorialPage.OnCreate"); }
void HangarTutorialPage::OnBringIn() { NotBuilt("HangarTutorialPage.OnBringIn"); }
void HangarTutorialPage::UpdateClickableArea(const Ref<Box>&, bool, float, float) {
  NotBuilt("HangarTutorialPage.UpdateClickableArea");
}
