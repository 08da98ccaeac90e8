#include "messaging/handlers/ChatRecord.h"

#include "engine/object/Clock.h"
#include "messaging/AV.h"
#include "messaging/MessageHandler.h"
#include "server/player/UserProfile.h"

bool ChatRecord::Add(const Ref<TypedMessage>& message) {
  const bool isBeingSent = message->Id.empty();
  if (!isBeingSent && !_ids.insert(message->Id).second) return false;
  const auto own = message.As<SerialChatMessage>();
  if (own && own->SenderId == UserProfile::Inst()->id && own->MsgSN != 0) {
    const bool isFirstCopy = _ownSerials.insert(own->MsgSN).second;
    if (!isFirstCopy && !TakeUnsent(own->MsgSN)) return false;
  }
  auto place = Lines.end();
  // A line that is being sent or has just been written is the last one in any case: clocks may have been put back.
  const bool isLast = isBeingSent || message->IsNew;
  while (!isLast && place != Lines.begin() && AV::IsNewer(*place[-1], *message)) place--;
  Lines.insert(place, message);
  HasNews = true;
  return true;
}

/// A line that seemed lost has arrived after all: only the service's answer was lost. The service's copy takes its
/// place.
bool ChatRecord::TakeUnsent(int64_t serial) {
  return std::erase_if(Lines, [=](const auto& line) {
           const auto own = line.template As<SerialChatMessage>();
           return own && own->MsgSN == serial && !own->Sent;
         }) > 0;
}

void ChatRecord::Open(const std::string& convId, int64_t since) {
  _isOpen = true;
  _since = since;
  FetchNewest(convId);
}
void ChatRecord::FetchNewest(const std::string& convId) {
  constexpr int kPage = 20;
  if (!AV::Connected() || std::exchange(_isComplete, true)) return;
  const int unread = AV::GetConversation(convId).Unread;
  Fetch(convId, {.Limit = std::max(unread, kPage), .Until = "", .Since = _since});
}

void ChatRecord::Follow(const std::string& convId, bool onlyIfOpened) {
  const auto& conversation = AV::GetConversation(convId);
  Unread = conversation.Unread;
  if (_isOpen) FetchNewest(convId);
  if (Unread == 0 || _fetching || (onlyIfOpened && !_isOpen)) return;
  if (_ids.contains(conversation.LastUnreadId) || MessageHandler::Inst()->Knows(conversation.LastUnreadId)) return;
  // The same line is asked for again only after a pause: the service may not have it any more, or fail.
  constexpr double kPause = 10;
  if (_asked == conversation.LastUnreadId && Clock::Real() < _askAgain) return;
  _asked = conversation.LastUnreadId;
  _askAgain = Clock::Real() + kPause;
  Fetch(convId, {.Limit = Unread, .Until = conversation.LastUnreadId});
}

void ChatRecord::Fetch(const std::string& convId, const MessageClient::Part& part) {
  _fetching = true;
  AV::GetHistoryMessage(convId, part, [self = Ref(this)](const MessageClient::Messages& messages) {
    self->_fetching = false;
    if (MessageHandler::Exist()) MessageHandler::Inst()->ProcessMessages(messages);  // else the program ends
  });
}

void ChatRecord::MarkRead(const std::string& convId) {
  if (Unread == 0 || convId.empty()) return;
  Unread = 0;
  AV::ReadMsg(convId);
}
