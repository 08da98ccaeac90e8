#include "server/calls/JsonRPCResult.h"

#include "engine/text/Text.h"

JsonRPCResult::JsonRPCResult(Dictionary reply) : Dictionary(std::move(reply)) {
  _code = ParseNumber<int>((*this)[CodeKey].Text()).value_or(0);
}
JsonRPCResult::JsonRPCResult(int code, const std::string& errorMsg)
    : Dictionary{{CodeKey, code}, {ErrorMsgKey, errorMsg}}, _code(code) {}

std::string JsonRPCResult::ToString() const { return Format("Success : {0} Code : {1}", Success(), Code()); }
