#pragma once
#include <deque>

#include "core/MonoSingleton.h"

/// Sends events again until the room's server has answered them, in their order.
class CachedEventMgr : public MonoSingletonAC<CachedEventMgr> {
 public:
  /// Keeps an event that has been sent once. The content has its own number, `uniqueIndex`.
  static void Cache(uint8_t eventCode, int uniqueIndex, const DictionaryRef& content);
  /// The server has answered.
  static void Remove(uint8_t eventCode, int uniqueIndex);
  /// Drops all events when the battle is over: they would hold up those of the next one.
  static void Clear();

  void Update() override;

 protected:
  void Construct() override;

 private:
  struct CacheEvent {
    uint8_t EventCode;
    Dictionary Parameters;
    int UniqueIndex;
    double NextSendTime;  // by `Clock::Real`
  };
  std::deque<CacheEvent> _cachedParameters;
};
