#pragma once
#include <map>

#include "engine/type/Value.h"

/// The event for new players who win medals: each task asks for a number of medal points.
class MedalOfHonorProfile : public Object {
 public:
  /// Without a record the event is over.
  void LoadProfile(const Dictionary& record);

  double RegisterTime = 0;  // of the player, in seconds since 1970
  bool IsOutOfDate() const;

  bool HasAnyReward();
  /// The medal points that count for a task; negative once its reward was taken.
  int GetTaskProgress(int taskId);
  void ReceiveMedalOfHonorReward(int taskId);

 private:
  int GetMedal();

  double _end = 0;
  int _finalMedal = 0;  // what he had when it ended; -1: that has yet to be noted
  std::map<int, int> _amounts;
};
