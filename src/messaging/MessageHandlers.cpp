/*
 * Each of these static accessors passes its own qualified name to `NotBuilt` and gives back
 * whatever that yields, so they neither read nor keep any message state.
 */
#include "messaging/MessageHandlers.h"

#include "engine/type/Log.h"

void GlobalChatMessageHandler::Join() { NotBuilt("GlobalChatMessageHandler.Join"); }
Ref<GlobalChatMessage> GlobalChatMessageHandler::LastChatMsg() {
  return NotBuilt("GlobalChatMessageHandler.LastChatMsg");
}
Ref<TypedMessage> TeamMessageHandler::LastMsg() { return NotBuilt("TeamMessageHandler.LastMsg"); }
Ref<GroupBattleMessage> GroupBattleMessageHandler::LastMsg() { return NotBuilt("GroupBattleMessageHandler.LastMsg"); }
std::vector<Ref<BattleInviteMessage>> BattleInviteMessageHandler::Msgs() {
  return NotBuilt("BattleInviteMessageHandler.Msgs");
}
