#pragma once
#include "server/player/JsonProfile.h"

class LevelRaceDiff;
enum class GameMode;
enum class LevelRaceType;

/// What the server draws anew for the player every week.
class WeekInfoProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "WeekInfo";

  int RandomSeed = 0;

  /// How strong the enemies of a level race are this week.
  Ref<LevelRaceDiff> GetAiDifficult(GameMode levelRaceMode, LevelRaceType raceType) const;
  /// Asks for the next draw once its week has begun.
  void CheckoutThisWeek();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::string _firstDay;  // of the week that was drawn for: "2019-05-06"
};
