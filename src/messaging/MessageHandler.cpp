#include "messaging/MessageHandler.h"

#include "engine/type/Log.h"

void MessageHandler::Clear() { NotBuilt("MessageHandler.Clear"); }
void MessageHandler::UpdateSetting(const Dictionary&) { NotBuilt("MessageHandler.UpdateSetting"); }
void MessageHandler::SendLuckyChestMsg(const std::string&, int, int) { NotBuilt("MessageHandler.SendLuckyChestMsg"); }
