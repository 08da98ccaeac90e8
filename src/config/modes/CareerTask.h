#pragma once
#include <string>
#include <vector>

#include "engine/type/Object.h"

enum class GameMode;

/// What a star of a career mission is given for.
enum class CareerSubtaskType { None = 0, Victory = 1, TimeLimit = 2, HpLimit = 3, KillNum = 4, HitRate = 5, Rank = 6 };

/// The condition of one star.
struct CareerSubtask {
  CareerSubtaskType TaskType = CareerSubtaskType::None;
  /// Seconds, percent, a number or a place, as the type wants it.
  int TaskArg = 0;

  std::string ToString() const;
};

/// A mission of the career.
class CareerTask : public Object {
 public:
  int StageID = 0;
  GameMode MissionMode{};
  int MissionID = 0;   // within its mode
  int NeedStar = 0;    // stars of the whole career that open it
  int Difficulty = 0;  // orders the missions of a stage
  /// A battle earns a star for each condition before the first one that it misses.
  std::vector<CareerSubtask> TaskList;
  int TaskIdx = 0;  // its number in the career, from 1

  std::string ToString() const;
};
