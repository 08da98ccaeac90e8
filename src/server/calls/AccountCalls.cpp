#include "server/calls/AccountCalls.h"

#include "engine/type/During.h"

constexpr std::string_view kCalls[] = {"BindingAccount", "CheckAccount", "CreateSecurityCode", "LinkToOtherDevice",
                                       "ReplaceAccount"};
static bool isNext = false;

Future<JsonRPCResult> RequestOfAccount(const std::string& method, const List& values) {
  const During calling(isNext);
  // "CheckAccount" only looks whether there is something to offer.
  return method == "CheckAccount" ? Client::RequestQuietly(method, values) : Client::Request(method, values);
}
/// The first call that goes out after `RequestOfAccount` is the one that was meant. Nothing that a script may stand in
/// for runs before it.
bool IsStray(const JsonRPCParam& call) {
  return !std::exchange(isNext, false) && std::ranges::count(kCalls, call.Method) > 0;
}
