#pragma once
#include <string>
#include <vector>

#include "config/events/ActivityType.h"
#include "engine/text/DateTime.h"

namespace TarnGUI {

/// What pages show of an activity, as it is now.
struct ActivityInfo {
  explicit ActivityInfo(ActivityType activity);

  ActivityType type;
  int id = 0;  // the id of its present period; 0 when it isn't running
  std::string tag;
  std::string duration;  // see `GetTime`
  std::string title;
  std::string theme;

  /// Updates this when another period has begun, or the last one has ended. True if so.
  bool RefreshStaleIfNeed();
  /// See `LocalNumbers::Dates`.
  static std::string GetTime(DateTime start, DateTime end);
  /// The same for this week.
  static std::string GetWeekTime();

  /// Only the `id`, which is quick to find.
  static int RunningId(ActivityType type, DateTime now);
  /// All activities, in the order of their tabs.
  static std::vector<ActivityType> All();
  /// Whether the activity runs all the time, not just at festivals.
  static bool IsAlwaysThere(ActivityType type);
};

}  // namespace TarnGUI
