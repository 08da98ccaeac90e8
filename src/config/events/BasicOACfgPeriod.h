#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/text/DateTime.h"
#include "engine/type/Object.h"

namespace Tarn {

/// The time in which an activity runs, by the clock of the game's zone: `TimeManager::ClientTrustyNowTime`.
class BasicOACfgPeriod : public Object {
 public:
  int id = 0;
  std::string tag;  // chooses title and looks
  DateTime startTime;
  DateTime endTime;

  /// Takes the fields that all rows of activities have.
  void Read(const Value& row);
  /// Whether the activity runs at this time. Its very first and last moment don't count.
  bool Runs(DateTime dateTime) const;
};

/// The first period that runs; none when there is none.
template <class P>
Ref<P> FindActivePeriod(const std::vector<Ref<P>>& periods, DateTime dateTime) {
  const auto period = std::ranges::find_if(periods, [=](const Ref<P>& period) { return period->Runs(dateTime); });
  return period == periods.end() ? nullptr : *period;
}

}  // namespace Tarn
