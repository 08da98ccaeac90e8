#include "app/scenes/Back.h"

#include "battle/flow/BattleManager.h"
#include "core/content/ABManager.h"
#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/ObbManager.h"
#include "platform/sdk/Channel.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageCache.h"

void Back::Update() {
  const bool isKey = Input::KeyDown(Key::Back);
  if (!isKey && !Input::ButtonDown(PadButton::B)) return;
  if (!ObbManager::ObbLoaded || !GameFramework::ABManager::Loaded) return;
  if (BattleManager::Exist() && !BattleManager::Inst()->OverPageReady) return;
  if (TutorialMgr::IsWork()) return;
  // The page that the player wants to leave still opens, or waits for the server.
  const auto base = PageCache::Exist() ? PageCache::Inst()->CurrentBasePage.Get() : nullptr;
  if (PageMgr::IsPageActice("BlockPage") || (base && base->Shown && !base->IsOpen())) return;
  // A question that is already there stays what it is: the key takes it back, if the player may leave it open.
  if (const auto question = FindOpenPage<TarnGUI::ConfirmPage>()) return question->OnTapClose();
  if (const auto main = FindOpenPage<TarnGUI::MainPage>(); main && main->fightAreaExpanded) {
    return main->CloseAreaExpanded();
  }
  if (!isKey) return;
  // Some stores ask the player themselves, and then tell the game.
  if (const auto store = Channel::Inst(); store->IsSupported("exit")) return store->Call("exit", "");
  TarnGUI::ConfirmPage::Show("Quit", "ExitInfo", "Cancel", nullptr, "Quit", [] { Frame::Quit(); });
}
