#include "ui/social/chat/ChatPage.h"

#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "messaging/MessageHandler.h"
#include "server/calls/Reports.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

enum ChatTab { kWorld, kTeam, kFriends, kGroups, kTabCount };
static constexpr const char* kIcons[] = {"Sign_Globe", "Sign_Team", "Sign_Friends", "Sign_Plane"};

// ---------------------------------------------------------------- opening and closing

void ChatPage::OnCreate() { SetBtnList(); }
void ChatPage::SetBtnList() {
  for (int tab = 0; tab < kTabCount; tab++) {
    const auto button = UIBindingHelper::GetItem(tab, BtnList);
    button->BtnName = LanguageManager::GetValue("OnlinePage_" + std::to_string(tab));
    button->BtnIcon = kIcons[tab];
  }
}

void ChatPage::OnRefresh() {
  const int tab = Param.GetInt("BtnId", IsOpen() ? _last->PositionIndex : kWorld);
  Param.Remove("BtnId");
  if (!OpenTab(tab) && !IsOpen()) OpenTab(kWorld);
}

void ChatPage::OnBringIn() {
  CoverHall();
  fromBasePage = Param.Get<std::string>("fromBasePage", "MainPage");
  fromBaseTabPage = Param.Get<std::string>("fromBaseTabPage");
  fromPopPage = Param.Get<std::string>("fromPopPage");
  BtnList.OnItemSelect += WhileOpen(&ChatPage::BtnSelect);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&ChatPage::OnUserProfileUpdate));
  CallWhileOpen(&ChatPage::RefreshMark, 0, 1);
}

void ChatPage::OnDismiss() {
  Param.Clear();
  ReportSendMsgCount();
}

void ChatPage::OnTapReturn() { PageHepler::ReturnToPage(fromBasePage, fromBaseTabPage, fromPopPage); }

/// Tasks count what the player has written to his team and his friends.
void ChatPage::ReportSendMsgCount() {
  using Tarn::DataScope, Tarn::SGData;
  constexpr int kToTeam = 555, kToFriends = 556;
  Dictionary counts;
  for (const auto& [task, counter] : {std::pair(kToTeam, "@sendTeamMsgCount"), {kToFriends, "@sendFriendMsgCount"}}) {
    const int count = SGData::PopInt(counter, 0, DataScope::Game);
    if (count > 0) counts.Add(std::to_string(task), count);
  }
  if (counts.Size() == 0) return;
  Reports::Keep("ReportSendMsgTask", {Json::Write(counts)});
  Reports::Send();
}

// ---------------------------------------------------------------- tabs

void ChatPage::BtnSelect(Ref<ItemContext> button) {
  const auto tab = button.As<CommonTabBtnContext>();
  if (tab && !tab->BtnActive) OpenTab(tab->PositionIndex);
  BtnList.SelectedItem = nullptr;
}

bool ChatPage::OpenTab(int tab) {
  constexpr int kTeamLevel = 6, kFriendLevel = 8;
  const auto user = UserProfile::Inst();
  const auto isLocked = [&](int level, const char* tip) {
    if (user->Level >= level) return false;
    TipsMar::Create(LanguageManager::GetValue(tip, level), TipsType::Warning);
    return true;
  };
  if (tab == kTeam && isLocked(kTeamLevel, "TeamChatLockedTip")) return false;
  if (tab == kFriends && isLocked(kFriendLevel, "FriendLockedTip")) return false;

  const char* const pages[] = {"Chat_WorldPage", user->InTeam() ? "Chat_TeamPage" : "Chat_NoTeamPage",
                               "Chat_FriendPage", "Chat_GroupPage"};
  const auto button = BtnList.GetItem(tab);
  if (!button) return false;
  ShowTabPage(pages[tab], tab == kFriends ? Dictionary{{"id", Param.GetInt("id")}} : Dictionary());
  if (_last) _last->BtnActive = false;
  button->BtnActive = true;
  _last = button;
  return true;
}

void ChatPage::OnUserProfileUpdate() {
  const char* const wrong = UserProfile::Inst()->InTeam() ? "Chat_NoTeamPage" : "Chat_TeamPage";
  if (PageMgr::IsPageActice(wrong)) OpenTab(kTeam);
}

void ChatPage::RefreshMark() {
  const auto dot = [this](int tab, bool hasNews) {
    const auto button = BtnList.GetItem(tab);
    button->MarkVisible = hasNews && !button->BtnActive;
  };
  dot(kTeam, UserProfile::Inst()->InTeam() && MessageHandler::Inst()->TeamMessageHandler->UnreadMsgCount() > 0);
  dot(kFriends, HasUnreadMsgFromFriends());
}
bool ChatPage::HasUnreadMsgFromFriends() { return MessageHandler::Inst()->FriendChatMessageHandler->HasUnreadMsg(); }

}  // namespace TarnGUI
