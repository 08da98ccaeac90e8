#include "net/realtime/CachedEventMgr.h"

#include "engine/object/Clock.h"
#include "net/realtime/RealtimeClient.h"

void CachedEventMgr::Construct() { SetEnabled(!RealtimeClient::Rooms()->Offline); }

void CachedEventMgr::Cache(uint8_t eventCode, int uniqueIndex, const DictionaryRef& content) {
  Inst()->_cachedParameters.push_back({eventCode, *content, uniqueIndex, Clock::Real() + 1});
}
void CachedEventMgr::Remove(uint8_t eventCode, int uniqueIndex) {
  if (!Exist()) return;
  auto& events = Inst()->_cachedParameters;
  const bool isNext =
      !events.empty() && events.front().EventCode == eventCode && events.front().UniqueIndex == uniqueIndex;
  if (isNext) events.pop_front();
}
void CachedEventMgr::Clear() {
  if (Exist()) Inst()->_cachedParameters.clear();
}

void CachedEventMgr::Update() {
  const auto rooms = RealtimeClient::Rooms();
  if (!rooms->Current || _cachedParameters.empty()) return;
  CacheEvent& next = _cachedParameters.front();
  if (Clock::Real() <= next.NextSendTime) return;
  next.NextSendTime += 0.2;
  rooms->Raise(next.EventCode, next.Parameters);
}
