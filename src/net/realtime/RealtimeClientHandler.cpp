#include "net/realtime/RealtimeClientHandler.h"

#include "net/realtime/RealtimeClient.h"

void RealtimeClientHandler::LateUpdate() {
  if (!SendEventImmediately || _dispatchCount == 0) return;
  _dispatchCount = 0;
  RealtimeClient::Rooms()->SendNow();
}
