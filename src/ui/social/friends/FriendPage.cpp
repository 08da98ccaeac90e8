#include "ui/social/friends/FriendPage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "messaging/FriendSysProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static constexpr const char* kTabs[] = {"Friend_My", "Friend_Apply", "Friend_Add", "Friend_Match", "Friend_Black"};
static constexpr const char* kIcons[] = {"Sign_Friends", "Sign_Mail", "Sign_AddUser", "Sign_Versus", "Sign_No"};
constexpr int kApplications = 1;

// ---------------------------------------------------------------- opening and closing

void FriendPage::OnCreate() { InitBtnList(); }

void FriendPage::OnRefresh() {
  SelectTab(Param.GetInt("id", IsOpen() ? SelectedIndex.Value : 0));
  Param.Clear();
}

void FriendPage::OnBringIn() {
  CoverHall();
  RefreshMyFriendCount();
  RefreshMark();
  BtnList.OnItemSelect += WhileOpen(&FriendPage::BtnList_OnItemSelect);
  Messenger::AddListener("FriendMyListUpdate", WhileOpen(&FriendPage::RefreshMyFriendCount));
  Messenger::AddListener("FriendOthersApplyListUpdate", WhileOpen(&FriendPage::RefreshMark));
  Messenger::Broadcast("MSG_PageBringIn", "FriendPage");
}
void FriendPage::OnTapReturn() {
  if (IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

// ---------------------------------------------------------------- tabs

void FriendPage::InitBtnList() {
  for (int i = 0; i < static_cast<int>(std::size(kTabs)); i++) {
    const auto button = UIBindingHelper::GetItem(i, BtnList);
    button->BtnName = LanguageManager::GetValue(kTabs[i]);
    button->BtnIcon = kIcons[i];
  }
}

void FriendPage::SelectTab(int index) {
  BtnList_OnItemSelect(BtnList.GetItem(std::clamp(index, 0, BtnList.Count() - 1)));
}
void FriendPage::BtnList_OnItemSelect(Ref<ItemContext> item) {
  const auto button = item.As<CommonTabBtnContext>();
  if (!button) return;
  if (lastSelectedBtn) lastSelectedBtn->BtnActive = false;
  button->BtnActive = true;
  lastSelectedBtn = button;
  SelectedIndex = button->PositionIndex;
  ShowTabPage(kTabs[SelectedIndex]);
  BtnList.SelectedItem = nullptr;
  if (SelectedIndex == kApplications) button->MarkVisible = false;
}

void FriendPage::RefreshMark() {
  const auto button = BtnList.GetItem(kApplications);
  button->MarkVisible = !button->BtnActive && UIMark::MarkManager::MarkVisible_FriendApply();
}
void FriendPage::RefreshMyFriendCount() {
  MyFriendCnt = LocalNumbers::Format("{0}/{1}", ProfileMgr::Get<FriendSysProfile>()->GetFriendsCount(),
                                     CfgDataCollection::Get<MiscCfgData>()->MaxFriendCount);
}

}  // namespace TarnGUI
