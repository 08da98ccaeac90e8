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
  int id = 0;  // of its period; 0 when it does not run
  std::string tag;
  std::string duration;  // see `GetTime`
  std::string title;
  std::string theme;

  /// True when another of its periods has begun, or the last one has ended: then it tells of that.
  bool RefreshStaleIfNeed();
  /// See `LocalNumbers::Dates`.
  static std::string GetTime(DateTime start, DateTime end);
  /// This week.
  static std::string GetWeekTime();

  /// The id alone, which costs little.
  static int RunningId(ActivityType type, DateTime now);
  /// All activities, in the order of their tabs.
  static std::vector<ActivityType> All();
  /// Not bound to festivals.
  static bool IsAlwaysThere(ActivityType type);
};

}  // namespace TarnGUI
