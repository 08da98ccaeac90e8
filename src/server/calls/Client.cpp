#include "server/calls/Client.h"

#include "core/Guarded.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Caller.h"
#include "server/calls/RPCCode.h"
#include "ui/pages/FailureTip.h"
#include "ui/pages/PageHepler.h"

using TarnGUI::PageHepler;

Future<JsonRPCResult> Client::Request(const std::string& method, const List& values) {
  return Request(JsonRPCParam{method, values});
}
/// Without a sound: callers that know more say so at once, and theirs is the tip that the player sees.
static void TellRefusal(const JsonRPCResult& result) {
  const bool isOwn = result.Code() >= RPCCode::NotAllowed && result.Code() <= RPCCode::SuccessCode;
  if (!isOwn) Guarded("The notice of a refusal", [&] { TellFailure(result, TipsType::None); });
}
Future<JsonRPCResult> Client::Request(const JsonRPCParam& rpcParam) {
  const auto call = Ask(rpcParam);
  PageHepler::SetInputEnabled(false);
  return TellOfDisconnection(call.Finally([](const Future<JsonRPCResult>& ended) {
    PageHepler::SetInputEnabled(true);
    JsonRPCResult result = ended.Result();
    TellRefusal(result);
    return result;
  }));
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

bool Client::IsNetworkError(int code) { return code >= 400 && code <= 505; }

Future<JsonRPCResult> Client::Ask(const JsonRPCParam& rpcParam) {
  return AsyncJsonRPC::Request(rpcParam).Then([caller = Caller()](const JsonRPCResult& result) {
    return caller.IsHere() ? result : JsonRPCResult(RPCCode::PlayerLeft, "The player has left.");
  });
}

Future<JsonRPCResult> Client::TellOfDisconnection(const Future<JsonRPCResult>& call) {
  return call.Then([](const JsonRPCResult& result) {
    if (IsNetworkError(result.Code())) {
      Guarded("The notice of a lost connection", [] { PageHepler::ShowDisconnectPage(); });
    }
    return result;
  });
}
