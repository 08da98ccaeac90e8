#pragma once
#include "ui/pages/AbstractPage.h"
#include "ui/pages/ResContext.h"

namespace TarnGUI {

/// The chat: to the world, the team, friends, and groups that look for players. Parameters: "BtnId", the tab; "id", the
/// friend to talk to; and where to return to.
class ChatPage : public AbstractPage {
 public:
  Collection<CommonTabBtnContext> BtnList;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void OnTapReturn();

  void BtnSelect(Ref<ItemContext> button);
  /// The red dots of the tabs.
  void RefreshMark();
  static bool HasUnreadMsgFromFriends();
  void OnUserProfileUpdate();

  // ---- its steps
  void SetBtnList();
  static void ReportSendMsgCount();

 private:
  /// False, with a tip, when the player can't open this tab yet.
  bool OpenTab(int tab);

  Ref<CommonTabBtnContext> _last;
  std::string fromBasePage, fromBaseTabPage, fromPopPage;
};

}  // namespace TarnGUI
