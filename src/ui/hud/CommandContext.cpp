#include "ui/hud/CommandContext.h"

#include "core/HashCodeMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "ui/UIDataUtils.h"
#include "ui/hud/HUDPage.h"

namespace TarnGUI {

void CommandContext::SetUp(int id, const Ref<HUDPage>& page) {
  _page = page;
  CommandId = id;
  Icon = UIDataUtils::GetCustomCommandIcon(id);
  Visible = true;
}

void CommandContext::Click() {
  const Dictionary command{{CloudMsgKey::CommandId, CommandId}, {CloudMsgKey::HashCode, HashCodeMgr::PlayerHashCode}};
  RealtimeClient::RaiseEvent(Realtime::EventCode::SendCommand, command);
  if (const auto page = _page.Get()) page->CommandListVisible = false;
}

}  // namespace TarnGUI
