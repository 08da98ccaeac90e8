#include "server/calls/RPCResultProcesser.h"

#include "activities/SeasonProfile.h"
#include "core/Guarded.h"
#include "core/data/ToStringExt.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/net/GrowingPause.h"
#include "engine/object/Frame.h"
#include "engine/object/Routine.h"
#include "engine/text/Text.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/AV.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/GiftMsgProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/RealtimeClient.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Caller.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/calls/Reports.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"

static int losses = 0;
static std::optional<Caller> asker;  // until the server has told him what he has

static Routine AskWhatHeHas(Caller caller) {
  GrowingPause pause(1);
  int known;
  do {
    co_await RealSeconds(pause.Next());
    if (!caller.IsHere()) co_return;
    known = losses;
    Reports::Send();  // first, or rewards that he has seen already would be gone for a moment
    co_await Until([] { return !Reports::UnderWay(); });
    co_await AsyncJsonRPC::Request("UpdateUserProfile");
    if (!caller.IsHere()) co_return;
  } while (known != losses);  // something got lost again, be it this question
  asker.reset();
}

void RPCResultProcesser::CatchUp() {
  losses++;
  if (!UserProfile::Inst()->id || (asker && asker->IsHere())) return;
  asker.emplace();
  Task::Run(AskWhatHeHas(*asker));
}

/// Whether it is open what the player has now: the server may have done what got no answer, or has done it before; or a
/// login did not tell who the player is.
static bool LeavesOpen(const JsonRPCParam& call, int code) {
  // A report that the server fails at would do so again. It is kept for the next occasion.
  const bool fails = code == static_cast<int>(HttpStatusCode::InternalServerError) || code == RPCCode::SQLExceptionCode;
  if (fails && !call.ReportId.empty()) return false;
  const bool isLost = Client::IsUnanswered(code) || code == RPCCode::AlreadyProcessed;
  const bool isEmpty = call.Method == "Login" && code == RPCCode::SuccessCode && !TutorialMgr::KnowsPlayer();
  return isLost || isEmpty;
}

void RPCResultProcesser::Process(const JsonRPCParam& rpcParam, const JsonRPCResult& result) {
  const std::string reply = "The reply to \"" + rpcParam.Method + "\": ";
  Guarded(reply + "server time", [&] { ImportServerTime(result); });
  ImportUserData(result);
  ImportGameData(result);
  Guarded(reply + "UserProfileUpdated", [] { Messenger::Broadcast("UserProfileUpdated"); });
  Guarded(reply + "error", [&] { ProcessError(rpcParam, result); });
  if (LeavesOpen(rpcParam, result.Code())) CatchUp();
}

void RPCResultProcesser::ImportServerTime(const JsonRPCResult& result) {
  const Value& time = result["ServerTime"];
  if (!time.IsNone()) Tarn::TimeManager::Inst()->ResetServerTime(FromValue<double>(time));
}

void RPCResultProcesser::ImportUserData(const JsonRPCResult& result) {
  const auto profile = UserProfile::Inst();
  for (const UserProfile::Property& property : UserProfile::Properties()) {
    const Value& value = result[property.Key];
    if (value.IsNone()) continue;
    try {
      property.Import(*profile, value);
    } catch (...) {
      Log::CurrentException("ImportUserData");
      Log::Error(Format("ImportUserData : \n{0} excepted type : {1}, realType : {2}, value : {3}", property.Key,
                        NameOf(*property.Type), value.Kind(), ToStringExt(value)));
    }
  }
}

void RPCResultProcesser::ImportGameData(const JsonRPCResult& result) {
  Guarded("AVSetting", [&] { AV::UpdateAVSetting(result); });
  Guarded("Rooms", [&] { RealtimeClient::TakeTicket(result); });
  Guarded("Team", [&] { ProfileMgr::Get<TeamProfile>()->LoadProfile(result); });
  Guarded("Friends", [&] { ProfileMgr::Get<FriendSysProfile>()->LoadProfile(result); });
  Guarded("Gifts", [&] { ProfileMgr::Get<GiftMsgProfile>()->LoadProfile(result); });
  Guarded("SeasonTime", [&] { ProfileMgr::Get<SeasonProfile>()->LoadSeasonTime(result); });
  Guarded("MessageHandler", [&] { MessageHandler::UpdateSetting(result); });
}

void RPCResultProcesser::ProcessError(const JsonRPCParam& rpcParam, const JsonRPCResult& result) {
  switch (result.Code()) {
    case RPCCode::SuccessCode:
    // The feature that called deals with these itself.
    case RPCCode::AlreadyJoinOtherTeam:
    case RPCCode::MoneyNotEnough:
    case RPCCode::AlreadyReportUser:
    case RPCCode::AlreadyInPendingList:
    case RPCCode::NameAlreadyExist:
    case static_cast<int>(HttpStatusCode::BadRequest):  // also stands for no answer
      return;
    case RPCCode::JsonParseError:
      return TarnGUI::ConfirmPage::Show(
          "Error", "ServerError", "Ok", [] { Frame::Quit(); }, false, false);
    case RPCCode::TeamFull:
      return TipsMar::Create("JoinTeamFailed_3", TipsType::Warning);
    default:
      Log::Write(LogType::Error, std::to_string(result.Code()) + " : " + result.ErrorMsg(),
                 "The reply to \"" + rpcParam.Method + "\"");
  }
}
