#include "ui/social/chat/ChatPlayerBubble.h"

#include "messaging/FriendSysProfile.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void ChatPlayerBubble::OnCreate() {}
void ChatPlayerBubble::OnBringIn() {
  playerId = Param.GetInt("playerId");
  teamId = Param.GetInt("teamId");
  Alias = Param["userAlias"].Text();
  IsFriend = ProfileMgr::FriendSysProfile()->IsFriend(playerId);
  HasTeam = teamId > 0 && teamId != UserProfile::Inst()->TeamId;
}
void ChatPlayerBubble::OnDismiss() { Param.Clear(); }
void ChatPlayerBubble::Close() { BubbleManager::Inst()->Hide("ChatPlayerBubble"); }

void ChatPlayerBubble::OnTapViewProfile() {
  ProfileUtils::ViewPlayerProfile(playerId);
  Close();
}
void ChatPlayerBubble::OnTapViewTeam() {
  ProfileUtils::ViewPlayerTeam(teamId);
  Close();
}

void ChatPlayerBubble::OnTapBeFriend() {
  const auto friends = ProfileMgr::FriendSysProfile();
  if (IsFriend) return;
  if (friends->IsMeApplyFriend(playerId)) return TipsMar::Create("ApplyAlready");
  friends->ApplyForFriend(playerId);
  Close();
}

void ChatPlayerBubble::Ask(const char* title, const char* message, Action<> then) const {
  const std::string name = "<color=#27D7FFFF>" + Alias.GetValue() + "</color>";
  ConfirmPage::Show(title, LanguageManager::GetValue(message, name), "Cancel", nullptr, "OK", std::move(then));
}

static void TellReported(const JsonRPCResult& result, const std::string& alias) {
  if (result.Success()) {
    TipsMar::Create("ReportSuc");
  } else if (result.Code() == RPCCode::AlreadyReportUser) {
    TipsMar::Create(LanguageManager::GetValue("AlreadyReport", alias));
  } else {
    TipsMar::Create(LocalizeUtils::GetRequestResult(result.Code(), result.ErrorMsg()));
  }
}
void ChatPlayerBubble::OnTapReport() {
  Ask("Report", "ReportConfirmMsg", [reported = playerId, alias = Alias.GetValue()] {
    Client::Request("ReportUser", {reported, UserProfile::Inst()->id}).Then([alias](const JsonRPCResult& result) {
      TellReported(result, alias);
    });
  });
  Close();
}

void ChatPlayerBubble::OnTapBlacklist() {
  if (ProfileMgr::FriendSysProfile()->IsInBlackList(playerId)) {
    TipsMar::Create("AlreadyInBlacklist", TipsType::Warning);
  } else {
    Ask("Friend_Black", "AddBlacklistMsg", [blocked = playerId, alias = Alias.GetValue()] {
      const auto friends = ProfileMgr::FriendSysProfile();
      friends->RecordAliasForTips(alias);
      friends->AddToBlackList(blocked);
    });
  }
  Close();
}

}  // namespace TarnGUI
