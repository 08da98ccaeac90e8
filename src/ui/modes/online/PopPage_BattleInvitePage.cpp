#include "ui/modes/online/PopPage_BattleInvitePage.h"

#include "messaging/MessageHandler.h"
#include "net/realtime/RealtimeHelper.h"
#include "net/realtime/group/RealtimeParams.h"
#include "profiles/Sortie.h"
#include "text/LocalizeUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using namespace TarnGUI;

static constexpr const char* kPage = "PopPage_BattleInvitePage";

void PopPage_BattleInvitePage::OnBringIn() {
  _msg = Param["Msg"].As<Ref<BattleInviteMessage>>();
  SenderAlias = _msg->SenderAlias;
  GameModeStr = LocalizeUtils::GetGameModeName(static_cast<GameMode>(_msg->GameMode));
  CallWhileOpen(&PopPage_BattleInvitePage::OnTapRefuse, ExpireTime);
}

void PopPage_BattleInvitePage::Close() const {
  PageMgr::Hide(kPage);
  MessageHandler::Inst()->BattleInviteMessageHandler->DeleteMsg(_msg);
}

void PopPage_BattleInvitePage::OnTapRefuse() {
  Close();
  const auto& waiting = MessageHandler::Inst()->BattleInviteMessageHandler->Msgs();
  if (!waiting.empty()) PageMgr::ShowPopPage(kPage, {{"Msg", waiting.front()}});
}

void PopPage_BattleInvitePage::OnTapClose() { OnTapRefuse(); }

void PopPage_BattleInvitePage::OnTapAgree() {
  Close();
  if (RealtimeHelper::IsInGroup()) return TipsMar::Create("JoinRoomFailedTip3", TipsType::Warning);
  const auto mode = static_cast<GameMode>(_msg->GameMode);
  if (!BattleTips::ExplainLock(Sortie{mode}.Lock())) Join(mode);
}

void PopPage_BattleInvitePage::Join(GameMode mode) const {
  // The player's login is sent to this server, so it has to be one of the game's own.
  const auto& hosts = RealtimeParams::GetParams()->AvailableAddress;
  if (std::ranges::count(hosts, _msg->ServerAddress) == 0) {
    Log::Warning("An invitation names a server that nobody knows.");
    return BattleTips::TellJoinFailure(GroupResultCode::GroupNotExist);
  }
  RealtimeHelper::JoinGroupMatch(_msg->ServerAddress, _msg->GroupId, mode, _msg->Position, _msg->AlternativePositions)
      .Then([](const GroupResult& result) {
        result.Success ? void(PageMgr::ShowBasePage("GroupRoomPage")) : BattleTips::TellJoinFailure(result.Code);
      });
}
