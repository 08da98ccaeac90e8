#include "ui/pages/PageHepler.h"

#include "core/events/Messenger.h"
#include "engine/object/Scene.h"
#include "server/Client.h"
#include "server/Guarded.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void PageHepler::SetInputEnabled(bool enabled) {
  if (const auto scene = Scenes::Active(); !scene || scene->Name != "Level2") return;
  Guarded("BlockPage", [=] { enabled ? PageMgr::Hide("BlockPage") : PageMgr::ShowBlockPage("BlockPage"); });
}

void PageHepler::ShowDisconnectPage() {
  ConfirmPage::Show("ConnectFailed", "ConnectFailedMsg", "OK", nullptr);
  Messenger::Broadcast("ShowDisconnectPage");
}
void PageHepler::ShowDisconnectPage(const JsonRPCParam& rpcParam, Action<JsonRPCParam, JsonRPCResult> callback) {
  const auto retry = [=] { Client::Request(rpcParam, callback); };
  ConfirmPage::Show("ConnectFailed", "ConnectFailedMsg", "Cancel", nullptr, "Retry", retry, false, false);
  Messenger::Broadcast("ShowDisconnectPage");
}

}  // namespace TarnGUI
