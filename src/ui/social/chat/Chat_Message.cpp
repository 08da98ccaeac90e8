#include "ui/social/chat/Chat_Message.h"

#include <unordered_map>

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/time/TimeFormatter.h"
#include "engine/object/Clock.h"
#include "messaging/AV.h"
#include "messaging/FriendSysProfile.h"
#include "platform/Utility.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "ui/social/lists/FakeChatMgr.h"

namespace TarnGUI {

void Chat_Message::OnCreate() {
  Chat_Abstract::OnCreate();
  ChatWordLimit = CfgDataCollection::Get<MiscCfgData>()->Get("ChatTextLimit", InputFilter::LongestLine);
}
float Chat_Message::Interval(const char* key, float otherwise) {
  return CfgDataCollection::Get<MiscCfgData>()->Get(key, otherwise);
}

// ---------------------------------------------------------------- lines

/// Remembers the sizes, since the same lines are measured again whenever there is a new one.
static glm::vec2 Measure(const Text& label, const std::string& text) {
  static std::unordered_map<std::string, glm::vec2> known;
  const auto [size, isNew] = known.try_emplace(text);
  if (isNew) {
    const float width = std::min(label.PreferredWidth(text), Box::Of(label.Owner())->Size().x);
    size->second = {width, label.PreferredHeight(text, width)};
  }
  return size->second;
}

void Chat_Message::AddLine(const Ref<ChatMessage>& message, int& index) {
  constexpr glm::vec2 kAround(171, 87);  // avatar and header
  constexpr float kNote = 36;            // that it was not sent
  const bool isOwn = message->SenderId == UserProfile::Inst()->id;
  if ((!message->Sent && !isOwn) || ProfileMgr::Get<FriendSysProfile>()->IsInBlackList(message->SenderId)) return;
  const glm::vec2 size = Measure(*MsgTextComponent, message->TextContent);
  const glm::vec2 row = size + kAround + glm::vec2(0, message->Sent ? 0 : kNote);
  static_cast<FakeChatMgr&>(*FakeMgr).AddFakeItem(index++, isOwn ? ChatAlignment::Right : ChatAlignment::Left, row,
                                                  size, message);
}
void Chat_Message::AddLines(const ChatLines& lines, int& index) {
  for (const auto& line : lines) AddLine(line.As<ChatMessage>(), index);
}

// ---------------------------------------------------------------- sending

float& Chat_Message::ChatLeftTime() { return _lastSent; }

void Chat_Message::Update() {
  Chat_Abstract::Update();
  const float left = ChatInterval - (static_cast<float>(Clock::Real()) - ChatLeftTime());
  CanSend = left <= 0;
  using Tarn::TimeFormatter;
  SendTip = CanSend ? LanguageManager::GetValue("Send")
                    : TimeFormatter::FormatTime(std::ceil(left), TimeFormatter::TimeUnitType::t3);
}

bool Chat_Message::Online() { return Common::Utility::InternetReachabe() && AV::Connected(); }

bool Chat_Message::Refuse(bool isWrong, const std::string& tip, TipsType type) {
  if (isWrong) TipsMar::Create(tip, type);
  return isWrong;
}

std::string Chat_Message::TextToSend() const { return InputFilter::Filter(Message, ChatWordLimit, true); }

void Chat_Message::FinishSending() {
  Message = "";
  ChatLeftTime() = static_cast<float>(Clock::Real());
}

}  // namespace TarnGUI
