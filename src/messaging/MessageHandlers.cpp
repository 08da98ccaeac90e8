#include "messaging/MessageHandlers.h"

#include "engine/type/Log.h"

void GlobalChatMessageHandler::Join() { NotBuilt("GlobalChatMessageHandler.Join"); }
std::vector<Ref<BattleInviteMessage>> BattleInviteMessageHandler::Msgs() {
  return NotBuilt("BattleInviteMessageHandler.Msgs");
}
