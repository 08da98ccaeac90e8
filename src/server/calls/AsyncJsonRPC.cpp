#include "server/calls/AsyncJsonRPC.h"

#include "app/scenes/AppSettings.h"
#include "core/Identifys.h"
#include "core/content/ABManager.h"
#include "core/crypto/DESEncryption.h"
#include "core/net/Form.h"
#include "engine/asset/Json.h"
#include "engine/net/Threads.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "server/calls/AccountCalls.h"
#include "server/calls/Caller.h"
#include "server/calls/Credential.h"
#include "server/calls/KeyConstants.h"
#include "server/calls/RPCCode.h"
#include "server/calls/ReplyOrder.h"
#include "server/regions/ServerConfig.h"
#include "text/LanguageManager.h"

using AsyncHttp::HttpClient, AsyncHttp::HttpRequest, AsyncHttp::HttpResponse;
using GameFramework::ABManager, GameFramework::GameConfig, GameFramework::ServerRegion;

// A script's function must not end after its script.
[[clang::no_destroy]] std::vector<AsyncJsonRPC::Processer> AsyncJsonRPC::ResultProcesser;
int AsyncJsonRPC::_id = 0;

Future<JsonRPCResult> AsyncJsonRPC::Request(const std::string& method, const List& values) {
  return Request(JsonRPCParam{method, values});
}
Future<JsonRPCResult> AsyncJsonRPC::Request(const JsonRPCParam& rpcParam) {
  const auto process = [caller = Caller(), order = ReplyOrder()](JsonRPCParam param, JsonRPCResult result) {
    if (!caller.IsHere()) return;
    const JsonRPCResult news = order.LeaveOutOld(result);
    const auto all = ResultProcesser;
    for (const Processer& processer : all) processer(param, news);
  };
  return Request(ServerConfig::Url(), GameConfig::Region(), rpcParam, process);
}

Future<JsonRPCResult> AsyncJsonRPC::Request(const std::string& url, ServerRegion region, const JsonRPCParam& rpcParam,
                                            const Processer& resultProcesser) {
  if (IsStray(rpcParam)) return JsonRPCResult(RPCCode::NotAllowed, "Only the player's own pages may call this.");
  HttpRequest request;
  try {
    request.Data = MakeForm(region, rpcParam);
    request.Timeout = ServerConfig::TimeOut();
    request.Uri = url;
  } catch (...) {
    // The request has no address now, so it ends like any call that gets no answer.
    Log::CurrentException("The call \"" + rpcParam.Method + "\" could not be written");
  }
  return HttpClient::ExecuteAsync(std::move(request)).Then([=](const HttpResponse& response) {
    return ReadResponse(response, rpcParam, resultProcesser);
  });
}

void AsyncJsonRPC::OnRequestSuccess(const Future<JsonRPCResult>& task, const Action<JsonRPCResult>& continuation) {
  task.Then([=](const JsonRPCResult& result) {
    if (result.Success()) continuation(result);
  });
}

// ---------------------------------------------------------------- the form and the reply

std::string AsyncJsonRPC::MakeForm(ServerRegion region, const JsonRPCParam& rpcParam) {
  List arguments = rpcParam.Values;
  arguments.push_back(Identifys::UserId());
  arguments.push_back(Identifys::DeviceId());
  const Dictionary call{{"jsonrpc", "2.0"}, {"method", rpcParam.Method}, {"params", arguments}, {"id", ++_id}};

  const DateTime now = Clock::Universal();
  std::vector<std::pair<std::string, std::string>> fields{
      {"RPCData", DESEncryption::Encrypt(Json::Write(call), KeyConstants::Http())},
      {"version", GameConfig::Version()},
      {"platform", EnumName(GameConfig::Platform())},
      {"channel", GameConfig::ChannelId()},
      {"region", EnumName(region)},
      {"language", std::to_string(static_cast<int>(LanguageManager::CurrentLanguage))},
      {"timestamp", std::to_string(std::llround(static_cast<double>(now.Ticks) / 10'000))},
      {"zone", std::to_string(std::llround(Clock::ToLocal(now).SecondsSince(now)))},
  };
  if (const auto& about = AppSettings::About) fields.push_back({"versionCode", std::to_string(about->VersionCode)});
  if (const auto& manifest = ABManager::AssetBundleManifest) {
    fields.push_back({"abVersion", manifest->Version});
    fields.push_back({"abVersionCode", std::to_string(manifest->VersionCode)});
  }
  if (!rpcParam.ReportId.empty()) fields.push_back({"reportId", rpcParam.ReportId});
  return WriteForm(fields);
}

JsonRPCResult AsyncJsonRPC::ReadResponse(const HttpResponse& response, const JsonRPCParam& rpcParam,
                                         const Processer& resultProcesser) {
  const auto process = [&](JsonRPCResult result) {
    if (resultProcesser) resultProcesser(rpcParam, result);
    return result;
  };
  if (response.Status != HttpStatusCode::OK) {
    return process({static_cast<int>(response.Status), EnumName(response.Status) + response.Text});
  }
  try {
    const Value reply = Json::Parse(DESEncryption::Decrypt(response.Text, KeyConstants::Http()));
    if (reply.Kind() == ValueKind::Dictionary) return process(JsonRPCResult(Credential::CloseAll(reply.Entries())));
    Log::Error(Format("Json Parse Result is Null : {0} characters", response.Text.size()));
  } catch (...) {
    Log::CurrentException("The reply to \"" + rpcParam.Method + "\"");
  }
  return process({RPCCode::JsonParseError, "parse json error"});
}
