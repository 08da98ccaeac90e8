#pragma once
#include <string>

#include "engine/type/Value.h"

namespace Tarn {
enum class RewardTaskState;
}

/// How often the player has shared pictures today, and whether he has taken his reward for it.
class ShareRwdProfile : public Object {
 public:
  void LoadProfile(const Dictionary& record);

  Tarn::RewardTaskState GetActivePeriodTaskState() const;
  void ReceiveActivePeriodReward();
  int GetTodaySharedCount() const;
  int GetTotalSharedCount() const { return _total; }
  /// For today: "gold:100". Empty when there is none.
  virtual std::string GetReward() const = 0;

 protected:
  /// How many shares the reward takes; none when there is no reward for this record.
  virtual std::optional<int> GetTarget(int periodId) const = 0;
  virtual const char* GetReceiveCall() const = 0;

 private:
  double _lastShareTime = 0;
  int _periodId = 0;
  int _count = 0;  // on that day
  int _total = 0;
  bool _received = false;
};

class DailyShareProfile : public ShareRwdProfile {
 public:
  std::string GetReward() const override;

 protected:
  std::optional<int> GetTarget(int periodId) const override;
  const char* GetReceiveCall() const override;
};
class FestivalShareProfile : public ShareRwdProfile {
 public:
  std::string GetReward() const override;

 protected:
  std::optional<int> GetTarget(int periodId) const override;
  const char* GetReceiveCall() const override;
};
