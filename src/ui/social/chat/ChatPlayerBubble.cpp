#include "ui/social/chat/ChatPlayerBubble.h"

#include "messaging/FriendSysProfile.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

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
    Client::TellRefusal(result, TipsType::Common);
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
  if (ProfileMgr::Get<FriendSysProfile>()->IsInBlackList(playerId)) {
    TipsMar::Create("AlreadyInBlacklist", TipsType::Warning);
  } else {
    Ask("Friend_Black", "AddBlacklistMsg", [blocked = playerId, alias = Alias.GetValue()] {
      const auto friends = ProfileMgr::Get<FriendSysProfile>();
      friends->RecordAliasForTips(alias);
      friends->AddToBlackList(blocked);
    });
  }
  Close();
}

}  // namespace TarnGUI
