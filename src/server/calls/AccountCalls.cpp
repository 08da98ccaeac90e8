#include "server/calls/AccountCalls.h"

constexpr std::string_view kCalls[] = {"BindingAccount", "CheckAccount", "CreateSecurityCode", "LinkToOtherDevice",
                                       "ReplaceAccount"};
static bool isNext = false;

Future<JsonRPCResult> RequestOfAccount(const std::string& method, const List& values) {
  isNext = true;
  return Client::Request(method, values);
}
bool IsStray(const JsonRPCParam& call) {
  return !std::exchange(isNext, false) && std::ranges::count(kCalls, call.Method) > 0;
}
