#include "server/calls/Client.h"

#include "core/Guarded.h"
#include "core/events/Messenger.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Caller.h"
#include "server/calls/RPCCode.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageHepler.h"

using TarnGUI::PageHepler;

Future<JsonRPCResult> Client::Request(const std::string& method, const List& values) {
  return Request(JsonRPCParam{method, values});
}
Future<JsonRPCResult> Client::Request(const JsonRPCParam& rpcParam) {
  Promise<JsonRPCResult> answer;
  AskBehindMask(rpcParam).Finally([answer](const Future<JsonRPCResult>& ended) mutable {
    // The caller hears the answer first: he may tell the player more than the server's code does.
    const int before = TipsMar::Count();
    answer.SetFrom([&] { return ended.Result(); });
    if (ended.Result().Success()) return;
    if (TipsMar::Count() == before) TellRefusal(ended.Result());
    // The caller has taken the change back by now, but pages have shown it already.
    Guarded("What a refusal takes back", [] { Messenger::Broadcast("UserProfileUpdated"); });
  });
  return TellOfDisconnection(answer);
}
Future<JsonRPCResult> Client::RequestQuietly(const std::string& method, const List& values) {
  return TellOfDisconnection(AskBehindMask({method, values}));
}
Future<JsonRPCResult> Client::RequestWithoutMask(const std::string& method, const List& values) {
  return TellOfDisconnection(Ask({method, values}));
}

void Client::Request(const JsonRPCParam& rpcParam, const Action<JsonRPCParam, JsonRPCResult>& callback) {
  Ask(rpcParam).Then([=](const JsonRPCResult& result) {
    if (IsNetworkError(result.Code())) {
      PageHepler::ShowDisconnectPage(rpcParam, callback);
    } else if (callback) {
      callback(rpcParam, result);
    }
  });
}

void Client::Tell(const std::string& method, const List& values) { AsyncJsonRPC::Request(method, values); }

void Client::TellRefusal(const JsonRPCResult& result, TipsType type) {
  const int code = result.Code();
  const bool isOwn = code >= RPCCode::NotAllowed && code <= RPCCode::SuccessCode;  // no server has said these
  if (isOwn || code == RPCCode::TeamFull || IsNetworkError(code)) return;
  Guarded("The notice of a refusal",
          [&] { TipsMar::Create(LocalizeUtils::GetRequestResult(code, result.ErrorMsg()), type); });
}

bool Client::IsNetworkError(int code) { return code >= 400 && code <= 505; }
bool Client::IsUnanswered(int code) { return IsNetworkError(code) || code == RPCCode::SQLExceptionCode; }

Future<JsonRPCResult> Client::Ask(const JsonRPCParam& rpcParam) {
  return AsyncJsonRPC::Request(rpcParam).Then([caller = Caller()](const JsonRPCResult& result) {
    return caller.IsHere() ? result : JsonRPCResult(RPCCode::PlayerLeft, "The player has left.");
  });
}
Future<JsonRPCResult> Client::AskBehindMask(const JsonRPCParam& rpcParam) {
  return TarnGUI::BehindCover(Ask(rpcParam));
}

Future<JsonRPCResult> Client::TellOfDisconnection(const Future<JsonRPCResult>& call) {
  return call.Then([](const JsonRPCResult& result) {
    if (IsNetworkError(result.Code())) {
      Guarded("The notice of a lost connection", [] { PageHepler::ShowDisconnectPage(); });
    }
    return result;
  });
}
