#pragma once
#include <map>

#include "activities/NewbieEventProfile.h"

/// The event for new players who win medals: each task asks for a number of medal points.
class MedalOfHonorProfile : public NewbieEventProfile {
 public:
  /// Without a record the event is over.
  void LoadProfile(const Dictionary& record);

  bool HasAnyReward();
  /// The medal points that count for a task; negative once its reward was taken.
  int GetTaskProgress(int taskId);
  void ReceiveMedalOfHonorReward(int taskId);

 private:
  int GetMedal();

  int _finalMedal = 0;  // what he had when the event ended; -1: that has yet to be noted
  std::map<int, int> _amounts;
};
