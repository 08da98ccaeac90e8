#include "server/Client.h"

#include "server/AsyncJsonRPC.h"
#include "server/Guarded.h"
#include "ui/pages/PageHepler.h"

using TarnGUI::PageHepler;

int Client::_blocking = 0;

Future<JsonRPCResult> Client::Request(const std::string& method, const List& values) {
  return Request(JsonRPCParam{method, values});
}
Future<JsonRPCResult> Client::Request(const JsonRPCParam& rpcParam) {
  const auto call = AsyncJsonRPC::Request(rpcParam);
  _blocking++;
  PageHepler::SetInputEnabled(false);
  return TellOfDisconnection(call.Finally([](const Future<JsonRPCResult>& ended) {
    if (--_blocking == 0) PageHepler::SetInputEnabled(true);
    return ended.Result();
  }));
}
Future<JsonRPCResult> Client::RequestWithoutMask(const std::string& method, const List& values) {
  return TellOfDisconnection(AsyncJsonRPC::Request(method, values));
}

void Client::Request(const JsonRPCParam& rpcParam, const Action<JsonRPCParam, JsonRPCResult>& callback) {
  AsyncJsonRPC::Request(rpcParam).Then([=](const JsonRPCResult& result) {
    if (IsNetworkError(result.Code())) {
      PageHepler::ShowDisconnectPage(rpcParam, callback);
    } else if (callback) {
      callback(rpcParam, result);
    }
  });
}

bool Client::IsNetworkError(int code) { return code >= 400 && code <= 505; }

Future<JsonRPCResult> Client::TellOfDisconnection(const Future<JsonRPCResult>& call) {
  return call.Then([](const JsonRPCResult& result) {
    if (IsNetworkError(result.Code())) {
      Guarded("The notice of a lost connection", [] { PageHepler::ShowDisconnectPage(); });
    }
    return result;
  });
}
