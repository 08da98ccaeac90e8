#pragma once
#include "server/calls/JsonRPCResult.h"

/// Takes in what the replies of the game server say besides the answer itself: the time, all that has changed for the
/// player, and failures that concern the whole client. `AsyncJsonRPC` runs it before the caller sees the result.
class RPCResultProcesser {
 public:
  /// The steps run in the order of the methods below. Whatever fails in one of them is logged, and the next one runs.
  static void Process(const JsonRPCParam& rpcParam, const JsonRPCResult& result);

  static void ImportServerTime(const JsonRPCResult& result);
  static void ImportUserData(const JsonRPCResult& result);
  static void ImportGameData(const JsonRPCResult& result);
  static void ProcessError(const JsonRPCParam& rpcParam, const JsonRPCResult& result);

  /// What is known here of the player may be wrong: the server is asked what he has, as soon as it can be reached.
  static void CatchUp();
};
