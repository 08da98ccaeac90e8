#include "server/calls/ReplyOrder.h"

#include <algorithm>

#include "server/calls/RPCResultProcesser.h"

std::unordered_map<std::string, ReplyOrder::News> ReplyOrder::_told;
int ReplyOrder::_arrivals = 0;

/// Keys that tell what has happened, not how things are: each counts, however late.
static bool Happens(std::string_view key) {
  constexpr std::string_view keys[] = {
      JsonRPCResult::CodeKey, JsonRPCResult::ErrorMsgKey, "#giftMsg", "#friendOpError", "RepositoryTip", "LuaDebug"};
  return std::ranges::count(keys, key) > 0;
}

ReplyOrder::ReplyOrder() : _arrivalsBefore(_arrivals) {}

JsonRPCResult ReplyOrder::LeaveOutOld(JsonRPCResult reply) const {
  const double time = reply.GetDouble("ServerTime");
  if (time <= 0) return reply;
  _arrivals++;
  bool isInDoubt = false;
  const Dictionary all = reply;
  for (const auto& [key, value] : all) {
    if (Happens(key.Text)) continue;
    News& told = _told[key.Text];
    // What was known before the call is older, even if the server's clock has been set back since.
    const bool isBesideOther = told.Arrival > _arrivalsBefore;
    isInDoubt |= isBesideOther && told.ServerTime >= time && key.Text != "ServerTime";
    if (isBesideOther && told.ServerTime > time) {
      reply.Remove(key);
    } else {
      told = {_arrivals, time};
    }
  }
  if (isInDoubt) RPCResultProcesser::CatchUp();
  return reply;
}
