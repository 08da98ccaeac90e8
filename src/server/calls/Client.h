#pragma once
#include <string>

#include "engine/object/Promise.h"
#include "server/calls/JsonRPCResult.h"
#include "ui/pages/TipsMar.h"

/// How all of the game asks its server for something:
///   Client::Request("PurchasePushPlane", {planeId, 1}).Then([](const JsonRPCResult& result) { ... });
/// By the time that the callback runs, the player's record is up to date. If the call was refused, the player then
/// reads why, unless the callback has shown a tip of its own. Once the player has left, any answer is the failure
/// `RPCCode::PlayerLeft`: what it tells is not for the next player.
class Client {
 public:
  /// Pages take no input until all of these calls have ended.
  static Future<JsonRPCResult> Request(const std::string& method, const List& values = {});
  static Future<JsonRPCResult> Request(const JsonRPCParam& rpcParam);
  /// The same for what the game asks by itself: the player reads of a lost connection only.
  static Future<JsonRPCResult> RequestQuietly(const std::string& method, const List& values = {});
  /// The same beside what the player does: pages go on taking input.
  static Future<JsonRPCResult> RequestWithoutMask(const std::string& method, const List& values = {});
  /// For what must not get lost: without a connection, the player is asked to try again, and the callback waits until a
  /// call got through.
  static void Request(const JsonRPCParam& rpcParam, const Action<JsonRPCParam, JsonRPCResult>& callback);
  /// For what the player has not asked for: nothing waits for it, and he is told of no failure.
  static void Tell(const std::string& method, const List& values = {});
  /// Shows the player why the server has refused a call. He hears of some failures anyway, like a lost connection: for
  /// these it shows nothing.
  static void TellRefusal(const JsonRPCResult& result, TipsType type = TipsType::Warning);
  /// Whether the server was not reached, or is out of order.
  static bool IsNetworkError(int code);
  /// The same, or its database has failed: what the call was for may have happened or not.
  static bool IsUnanswered(int code);

 private:
  static Future<JsonRPCResult> Ask(const JsonRPCParam& rpcParam);
  static Future<JsonRPCResult> AskBehindMask(const JsonRPCParam& rpcParam);
  static Future<JsonRPCResult> TellOfDisconnection(const Future<JsonRPCResult>& call);
};
