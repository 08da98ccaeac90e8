#include "ui/pages/FailureTip.h"

#include "server/calls/Client.h"
#include "text/LocalizeUtils.h"

void TellFailure(const JsonRPCResult& result, TipsType type) {
  if (Client::IsNetworkError(result.Code())) return;
  TipsMar::Create(LocalizeUtils::GetRequestResult(result.Code(), result.ErrorMsg()), type);
}
