#include "ui/social/chat/Chat_WorldPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "messaging/ChatEtcProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/goods/VipProfile.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void Chat_WorldPage::OnCreate() {
  Chat_Message::OnCreate();
  const auto& limits = CfgDataCollection::Get<MiscCfgData>();
  ChatInterval = Interval("WorldChatTimeLimit", 10);
  TotalFreeCount = limits->Get("WorldChatFreeCount", 20);
  _chatCost = ResCost(limits->Get("WorldChatCost", std::string()));
  ChatCostIcon = UIDataUtils::GetResIcon(_chatCost.CostType);
  ChatCostValue = _chatCost.CostValue;
  Messenger::AddListener("UpdateWorldMsg", this, &Chat_WorldPage::UpdateMsg);
}

static std::string LockedTip() {
  constexpr int kLevel = 10;
  return LanguageManager::GetValue("WorldChatLockedTip", kLevel);
}

void Chat_WorldPage::OnBringIn() {
  Hint = GameFuncMgr::IsWorldChatUnlocked() ? LanguageManager::GetValue("ChatHint") : LockedTip();
  ShowNewest();
  MessageHandler::Inst()->GlobalChatMessageHandler->Join();
  Messenger::Broadcast("MSG_PageBringIn", "Chat_WorldPage");
}

void Chat_WorldPage::UpdateRealyMsg(int& index) {
  AddLines(MessageHandler::Inst()->GlobalChatMessageHandler->Msgs(), index);
}
bool Chat_WorldPage::IsComplete() const { return MessageHandler::Inst()->GlobalChatMessageHandler->IsComplete(); }

void Chat_WorldPage::Update() {
  Chat_Message::Update();
  FreeCount = ProfileMgr::Get<ChatEtcProfile>()->TodayLeftFreeChatCount();
  IsFree = FreeCount > 0;
  IsEnoughMoney = IsFree || ResHelper::IsResEnough(_chatCost, false);
}

// ---------------------------------------------------------------- sending

void Chat_WorldPage::OnTapSend() {
  const std::string text = TextToSend();
  const auto user = UserProfile::Inst();
  const double silence = static_cast<double>(user->ForbiddenChatTime) - Tarn::TimeManager::Inst()->ServerTimestamp();
  using Tarn::TimeFormatter;
  const std::string wait = TimeFormatter::FormatTime(std::ceil(silence), TimeFormatter::TimeUnitType::t1);
  if (Refuse(!Online(), "OfflineTip", TipsType::Common) || Refuse(!GameFuncMgr::IsWorldChatUnlocked(), LockedTip()) ||
      Refuse(silence > 0, LanguageManager::GetValue("ForbiddenTextMsg", wait)) || Refuse(!CanSend, "messageTooOften") ||
      Refuse(text.empty(), "MessageIsNull")) {
    return;
  }
  const bool pays = FreeCount < 1;
  if (pays && !ResHelper::IsResEnough(_chatCost, false)) {
    PageMgr::ShowPopPage("PopPage_NeedMoreMoney",
                         {{"missingResId", "diamond"}, {"missingResAmt", _chatCost.CostValue}});
    return;
  }
  const auto message = New<GlobalChatMessage>();
  message->TextContent = text;
  message->SenderId = user->id;
  message->SenderAlias = user->UserAlias;
  message->SenderAvatar = user->UserAvatar();
  message->SenderTeamId = user->TeamId;
  message->IsVip = ProfileMgr::Get<VipProfile>()->IsVip();
  if (user->InTeam()) {
    message->SenderTeamName = ProfileMgr::Get<TeamProfile>()->TeamName;
    message->SenderTeamAvatar = ProfileMgr::Get<TeamProfile>()->TeamAvatar;
  }
  const auto finish = [self = Ref(this), pays, typed = Message.GetValue()](const JsonRPCResult& result) {
    if (result.Success()) {
      if (pays) GA::GameAnalysis::GA_PurchaseChat(self->_chatCost);
      return;
    }
    // For banned players the same code has another message.
    Refuse(result.Code() == RPCCode::ForbiddenCode, "messageTooOften");
    if (self->Message.GetValue().empty()) self->Message = typed;
  };
  Client::Request("SendWordlMsg", {message->ToJson()}).Then(finish);
  FinishSending();
}

}  // namespace TarnGUI
