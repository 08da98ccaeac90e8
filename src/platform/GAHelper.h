#pragma once
#include <string>

namespace GA {

/// What things are called in reports, whatever language the player reads.
class GAHelper {
 public:
  static std::string GetPlaneName(int planeId);
  static std::string GetBoxName(int chestId);
  static std::string GetDailyCommonTaskName(int taskId);
};

}  // namespace GA
