#include "ui/social/chat/Chat_FriendPage.h"

#include "app/lua/LuaEnvManager.h"
#include "core/RealTimeInvoker.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "core/math/Sort.h"
#include "engine/script/LuaState.h"
#include "messaging/MessageHandler.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static FriendSysProfile::Players& Friends() { return ProfileMgr::Get<FriendSysProfile>()->GetFriendList(); }

void Chat_FriendPage::OnCreate() {
  Chat_Message::OnCreate();
  ChatInterval = Interval("FriendChatTimeLimit", 5);
  Messenger::AddListener("UpdateFriendMsg", this, &Chat_FriendPage::UpdateMsg);
  FriendItemList.OnItemSelect += {this, &Chat_FriendPage::SelectFriend};
}

void Chat_FriendPage::OnRefresh() {
  if (!IsOpen()) return;
  mUserId = Param.GetInt("id");
  AutoMove();
}

void Chat_FriendPage::OnBringIn() {
  mUserId = Param.GetInt("id");
  Sort::QuikSort(Friends(), [](const auto& a, const auto& b) { return a->lastLoginTime < b->lastLoginTime; });
  OnlineCount = LocalNumbers::Format("0/{0}", std::ssize(Friends()));
  IsHaveFriend = Friends().empty();
  // The selected row may belong to another friend now. Until `AutoMove` selects one, no line counts as read.
  if (const auto last = std::exchange(_selected, nullptr)) last->Select(false);
  DisplayFriendList(Friends());
  if (!IsHaveFriend) return;
  OnlineWith = "";
  NoLines = LanguageManager::GetValue("ChatNoFriends");
  UpdateMsg();
}

void Chat_FriendPage::OnFinishBringIn() {
  constexpr float kPause = 0.5f;
  RealTimeInvoker::InvokeDelay({this, &Chat_FriendPage::AutoMove}, kPause);
  CallWhileOpen(&Chat_FriendPage::RefreshMark, 0, 1);
}

// ---------------------------------------------------------------- friends

void Chat_FriendPage::DisplayFriendList(const FriendSysProfile::Players& friends) {
  int index = 0;
  for (const auto& player : friends) {
    const auto row = UIBindingHelper::GetItem(index++, FriendItemList);
    row->mUserId = player->id;
    row->convId = player->convId;
    row->AvatarIcon = player->Avatar;
    row->Name = player->UserAlias;
    row->Visible = true;
  }
  for (; index < FriendItemList.Count(); index++) FriendItemList.GetItem(index)->Visible = false;
}

void Chat_FriendPage::SelectFriend(Ref<ItemContext> item) {
  const auto row = item.As<FriendListItem>();
  if (!row) return;
  _isFirstShown |= !_selected || mConvId != row->convId;
  mUserId = row->mUserId;
  mConvId = row->convId;
  if (_selected) _selected->Select(false);
  row->Select(true);
  _selected = row;
  SetOnlineInfo();
  FriendItemList.SelectedItem = nullptr;
}

void Chat_FriendPage::SetOnlineInfo() {
  const auto player = ProfileMgr::Get<FriendSysProfile>()->GetFriendInfo(mUserId);
  if (!player) return;
  OnlineWith = LanguageManager::GetValue("CommunicateWith", "<color=#27D7FFFF>" + player->UserAlias + "</color>");
  NoLines = LanguageManager::GetValue("ChatNoLines");
  UpdateMsg();
}

/// Searches the rows, since the list of friends may have come again in another order. Hidden ones belong to nobody.
int Chat_FriendPage::CommunicatWithNow(int playerId) const {
  const auto rows = FriendItemList.Items();
  const auto row = std::ranges::find_if(rows, [=](const auto& r) { return r->Visible && r->mUserId == playerId; });
  return row == rows.end() ? 0 : static_cast<int>(row - rows.begin());
}

void Chat_FriendPage::AutoMove() {
  if (IsHaveFriend) return;
  const int index = CommunicatWithNow(mUserId);
  SelectFriend(FriendItemList.GetItem(index));
  mFriendRect->SetPosition(1, 1 - static_cast<float>(index) / static_cast<float>(Friends().size()));
}

void Chat_FriendPage::RefreshMark() {
  const auto messages = MessageHandler::Inst()->FriendChatMessageHandler;
  for (const auto& row : FriendItemList.Items()) {
    const bool isHeard = !row->IsSelected && !ProfileMgr::Get<FriendSysProfile>()->IsInBlackList(row->mUserId);
    if (row->Visible) row->HasUnreadMsg = isHeard && messages->HasUnreadMsg(row->convId);
  }
}

void Chat_FriendPage::AddFriend() { PageMgr::ShowBasePage("FriendPage", {{"id", 2}}); }

// ---------------------------------------------------------------- the chat with one of them

void Chat_FriendPage::UpdateRealyMsg(int& index) {
  if (!_selected) return;
  const auto messages = MessageHandler::Inst()->FriendChatMessageHandler;
  AddLines(messages->GetFriendChatMessage(_selected->convId), index);
  if (Owner().Active()) messages->ReadMsg(mConvId);
}

/// Without friends the list counts as complete, so that the player reads why it is empty.
bool Chat_FriendPage::IsComplete() const {
  return IsHaveFriend || MessageHandler::Inst()->FriendChatMessageHandler->IsComplete(mConvId);
}

float& Chat_FriendPage::ChatLeftTime() { return chatLeftTimes.try_emplace(mUserId, Never).first->second; }

void Chat_FriendPage::OnTapSend() {
  // From the settings, developers come here to run a script.
  if (Tarn::SGData::PopBool("#SettingDebug", false, Tarn::DataScope::Scene)) {
    LuaEnvManager::RunForGameServer(Message.GetValue());
    Message = "";
    return;
  }
  const std::string text = TextToSend();
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  if (Refuse(!Online(), "OfflineTip", TipsType::Common) || Refuse(text.empty(), "MessageIsNull") ||
      Refuse(mUserId == 0, "SelectAFriendToChat") || Refuse(!friends->IsFriend(mUserId), "AlreadyNotFriendTip") ||
      Refuse(!CanSend, "messageTooOften")) {
    return;
  }
  MessageHandler::Inst()->SendFriendChatMsg(text, mUserId);
  FinishSending();

  // This friend comes first now.
  const auto player = std::ranges::find(Friends(), mUserId, [](const auto& known) { return known->id; });
  std::rotate(Friends().begin(), player, player + 1);
  DisplayFriendList(Friends());
  SelectFriend(FriendItemList.GetItem(0));
}

}  // namespace TarnGUI
