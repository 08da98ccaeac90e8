/*
 * Packs a store's answer into one text and takes it apart again: Tell writes it and delivers it on
 * the main thread, and ChannelResult parses it.
 */
#include "platform/sdk/Channel.h"

#include "engine/net/Threads.h"
#include "engine/text/Text.h"

ChannelResult::ChannelResult(const std::string& text) {
  constexpr std::string_view kCode = "code=", kMessage = "&msg=", kExtra = "&ext=";
  const size_t message = text.find(kMessage);
  if (!text.starts_with(kCode) || message == text.npos) return;
  Code = ParseNumber<int>(text.substr(kCode.size(), message - kCode.size())).value_or(0);
  Message = text.substr(message + kMessage.size());
  // "code=4&msg=a&ext=b" gives 4, "a" and "b". The last "&ext=" splits, so the message may contain
  // one itself.
  if (const size_t extra = Message.rfind(kExtra); extra != Message.npos) {
    Extra = Message.substr(extra + kExtra.size());
    Message.resize(extra);
  }
}

void Channel::Tell(Request kind, int code, const std::string& message) {
  PostToMain([self = Ref(this), kind, text = Format("code={0}&msg={1}", code, message)] {
    // Looked up only on the main thread; without a callback the answer is dropped.
    const auto callback = self->_callbacks.find(kind);
    if (callback != self->_callbacks.end()) callback->second(text);
  });
}
