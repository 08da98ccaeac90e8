#pragma once
#include <string>

#include "config/ResCost.h"

namespace GA {

/// Reports what players do.
class GameAnalysis {
 public:
  static void SetLevel(int level);
  static void GA_GivePlaneToOther(const ResCost& cost, int planeId);
  static void GA_GiveCoatToOther(const ResCost& cost, int coatId);
  static void GiveData(const std::string& type, int amount, const std::string& rewardSource);
  static void GiveConsumData(const std::string& type, int amount, const std::string& detail);
};

}  // namespace GA
