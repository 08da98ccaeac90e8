#pragma once

namespace TarnGUI {

/// The activities, in the order of their tabs. Templates and red dots know them by name.
enum class ActivityType {
  DailyFight = 0,
  SumFight = 1,
  FestivalLogin = 2,
  BigFight = 3,
  DailyCharge = 4,
  SumCharge = 5,
  DailyConsume = 6,
  SumConsume = 7,
  DailyPeriod = 8,
  DailyShare = 9,
  FestivalShare = 10,
  FestivalExchange = 11,
  GiftCode = 12,
  End = 13,
};

}  // namespace TarnGUI
