#include "app/scenes/Back.h"

#include "app/content/ABManager.h"
#include "battle/flow/BattleManager.h"
#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/ObbManager.h"
#include "ui/pages/ConfirmPage.h"

void Back::Update() {
  if (!Input::KeyDown(Key::Back) || !ObbManager::ObbLoaded || !GameFramework::ABManager::Loaded) return;
  if (BattleManager::Exist() && !BattleManager::Inst()->OverPageReady) return;
  if (TutorialMgr::IsWork()) return;
  TarnGUI::ConfirmPage::Show("Quit", "ExitInfo", "Cancel", nullptr, "Quit", [] { Frame::Quit(); });
}
