#pragma once
#include <string>
#include <vector>

#include "core/content/GameConfig.h"
#include "engine/object/Promise.h"
#include "server/calls/HttpClient.h"
#include "server/calls/JsonRPCResult.h"

/// Calls the game server: JSON-RPC, enciphered, as one field of a form. Pages use `Client`, which also tells the player
/// when there is no connection.
class AsyncJsonRPC {
 public:
  using Processer = Action<JsonRPCParam, JsonRPCResult>;

  /// These functions see each result of the current region's server before the caller does, in their order. They don't
  /// hear what still arrives for an account that has left, nor what a newer reply has told already.
  static std::vector<Processer> ResultProcesser;

  /// The result arrives in a later frame, whatever happens.
  static Future<JsonRPCResult> Request(const std::string& method, const List& values = {});
  static Future<JsonRPCResult> Request(const JsonRPCParam& rpcParam);
  /// Calls any region's server. The processer may be none.
  static Future<JsonRPCResult> Request(const std::string& url, GameFramework::ServerRegion region,
                                       const JsonRPCParam& rpcParam, const Processer& resultProcesser);
  /// Goes on with `continuation` only after a success.
  static void OnRequestSuccess(const Future<JsonRPCResult>& task, const Action<JsonRPCResult>& continuation);

 private:
  static std::string MakeForm(GameFramework::ServerRegion region, const JsonRPCParam& rpcParam);
  static JsonRPCResult ReadResponse(const AsyncHttp::HttpResponse& response, const JsonRPCParam& rpcParam,
                                    const Processer& resultProcesser);

  static int _id;  // of the last call
};
